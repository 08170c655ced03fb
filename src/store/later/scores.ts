/*
 * Sets up the state around a game's score: the score itself, the form for entering it, its likes
 * and comments, and the most valuable players. Each slice gets a function that builds its starting
 * state, which is what a screen sees before anything is loaded. The score slice uses that function
 * a second time, as its CLEAR reducer. The action creators take their argument lists from a type
 * parameter, so the compiler checks their callers.
 */
import type { GetGameMostValuablePlayersQuery, GetScoreLikesQuery } from '@/api/graphql/operations';
import type { EventRecord, NullInt64, NullString, Pair, ScoreRecord } from '@/api/records';
import type { CursorList } from '../kit/cursorList';
import { slice } from '../kit/slice';
import type { Comment } from '../shared/comments';
import { noopActionCreator } from './noopActionCreator';

interface ScoreState {
  loading?: boolean;
  loaded: boolean;
  refreshing?: boolean;
  error?: unknown;
  updatedAt?: number;
  /**
   * Absent until there is a score, so readers must check for it even when they only want one
   * field.
   */
  data?: ScoreRecord;
  showingMatchup: boolean;
  showingLineups: boolean;
  showingFormations: boolean;
  shareModalVisible: boolean;
  modalVisible: boolean;
  confirmChangeModalVisible: boolean;
  baseballScoreMode: 'PlayByPlay' | 'BoxScore' | null;
  menuVisible: boolean;
  baseballPlayByPlayModal: boolean;
  fromScoreTop: boolean;
  isEditedBoxScore: boolean;
  detailRowDataType?: 'scoreMethods' | 'cardTypes' | 'statsCriteria';
  detailRowDataLabel?: string;
}
/**
 * Starts with the matchup showing and the other views and modals closed. As CLEAR returns this
 * too, clearing removes `data`, `error` and the other optional fields and doesn't just reset the
 * flags.
 */
const initialScore = (): ScoreState => ({
  loaded: false,
  showingMatchup: true,
  showingLineups: false,
  showingFormations: false,
  shareModalVisible: false,
  modalVisible: false,
  confirmChangeModalVisible: false,
  baseballScoreMode: null,
  menuVisible: false,
  baseballPlayByPlayModal: false,
  fromScoreTop: false,
  isEditedBoxScore: false,
});
const score = slice('score', initialScore, { CLEAR: initialScore });

export { score as scoreSlice };
export const clearScore = () => score.CLEAR();
/**
 * All three arguments are optional, so a call without an id compiles too.
 */
export const fetchScore =
  noopActionCreator<[id?: number, then?: (score: ScoreRecord) => unknown, onlyExisting?: boolean]>();
export const fetchScoreById = noopActionCreator<[id: number]>();
export const deleteScore = noopActionCreator<[event: Pick<EventRecord, 'id'>]>();
export const toggleMenuVisible = noopActionCreator<[visible: boolean]>();

/**
 * `Valid` tells a missing number from a real 0, so check it before using `Int64`.
 */
type ResultPlayer = NullInt64 & { playerName?: string; playerProfileImage?: NullString };
interface ScoreForm {
  /**
   * Any field of the record may be missing here except the two score lists, which form code can
   * index without a check.
   */
  data: Partial<ScoreRecord> & { scores: Pair[]; boxScores: Pair[] };
  forcusingInning: number;
  forcusingSet: number;
  baseballResultPlayer: {
    result: 'win' | 'loss' | 'draw' | '';
    model: 'win' | 'loss' | 'save' | 'gameWinningRBI' | '';
    win: ResultPlayer;
    loss: ResultPlayer;
    save: ResultPlayer;
    gameWinningRBI: ResultPlayer;
  };
}
/**
 * The four roles in the form's starting state share this one object. Give a role a new object
 * instead of changing this one in place, or the other three would change with it.
 */
const noPlayer: ResultPlayer = { Valid: false, Int64: 0 };
/**
 * A function, so that `scores` and `boxScores` get arrays of their own and an edit to one can't
 * show up in the other.
 */
const zeroScores = (): Pair[] => [
  [0, 0],
  [0, 0],
];
export const scoreFormSlice = slice(
  'scoreForm',
  (): ScoreForm => ({
    data: { scores: zeroScores(), boxScores: zeroScores() },
    forcusingInning: 1,
    forcusingSet: 1,
    baseballResultPlayer: {
      result: '',
      model: '',
      win: noPlayer,
      loss: noPlayer,
      save: noPlayer,
      gameWinningRBI: noPlayer,
    },
  }),
  {},
);
export const setScoreFormData = noopActionCreator<[score: ScoreRecord]>();

interface ScoreLikes extends CursorList<GetScoreLikesQuery['getScoreLikes']['edges'][number]['node']> {
  /**
   * The type also allows a string, so narrow it before using it as a number. The comments slice
   * below has a plain number that starts at 0.
   */
  eventId: number | '';
  total: number;
  updating: boolean;
  updated: boolean;
}
export const scoreLikesSlice = slice(
  'scoreLikes',
  (): ScoreLikes => ({
    loading: false,
    loaded: false,
    updating: false,
    updated: false,
    eventId: '',
    total: 0,
    data: [],
    pageInfo: {},
  }),
  {},
);

export const scoreCommentsSlice = slice(
  'scoreComments',
  (): CursorList<Comment> & { eventId: number } => ({
    loading: false,
    loaded: false,
    eventId: 0,
    data: [],
    pageInfo: {},
  }),
  {},
);

type Mvp = GetGameMostValuablePlayersQuery['getGameMostValuablePlayers'][number];
/**
 * Only `player` is required, so a row can exist before the rest is filled in. A complete `Mvp`
 * fits this type as well and can go into the form unchanged.
 */
type MvpRow = Pick<Mvp, 'player'> & Partial<Mvp>;
interface GameMvp {
  loaded: boolean;
  loading: boolean;
  data: Mvp[];
  formData: MvpRow[];
  menuVisible: boolean;
  selectedFormDataIndex?: number;
  selectMvpTeamMemberId?: number;
  error?: unknown;
}
/**
 * The form starts with one blank row whose ids are 0, while `data` starts empty. The length of
 * `formData` therefore doesn't tell how many players have been chosen.
 */
export const gameMvpSlice = slice(
  'gameMvp',
  (): GameMvp => ({
    loaded: false,
    loading: false,
    data: [],
    formData: [{ player: { __typename: 'GamePlayer', id: 0, teamMemberId: 0, name: '', profileImage: '' } }],
    menuVisible: false,
  }),
  {},
);
