/*
 * Holds the state for recording a baseball game play by play: the list of plays, the last play
 * with the situation that follows it, and the recorder's flags. The initial state is put together
 * from the constants `next`, `current` and `recorder`, and the state type is partly derived from
 * them. The slice has no reducers of its own and the fetch creator does nothing, so nothing here
 * changes that state.
 */
import type {
  BaseballBaserunningRecord,
  BaseballBattingRecord,
  BaseballFieldingRecord,
  BaseballLastPlay,
  BaseballPitchingRecord,
  BaseballPlay,
  BaseballSituation,
} from '@/api/records';
import type { LoadState } from '../kit/loads';
import { slice } from '../kit/slice';
import { noopActionCreator } from './noopActionCreator';

/**
 * Id 0 marks a position as empty. The batter, the bases and the fielders all point at this one
 * object, so filling a position means replacing the reference, not changing the object.
 */
const noPlayer = { id: 0 } as const;
/** The start of a game, with nobody in the field. `runnerNum` counts the occupied bases. */
const next: BaseballSituation & { runnerNum: number } = {
  totalRunsUs: 0,
  totalRunsOpponent: 0,
  inning: 1,
  half: true,
  runs: 0,
  out: 0,
  ball: 0,
  strike: 0,
  pitchCount: 0,
  runnerNum: 0,
  batter: noPlayer,
  firstBase: noPlayer,
  secondBase: noPlayer,
  thirdBase: noPlayer,
  pitcher: noPlayer,
  catcher: noPlayer,
  firstBaseman: noPlayer,
  secondBaseman: noPlayer,
  thirdBaseman: noPlayer,
  shortstop: noPlayer,
  leftFielder: noPlayer,
  centerFielder: noPlayer,
  rightFielder: noPlayer,
  designatedHitter: noPlayer,
};
/**
 * Carries the `Valid` flag of a nullable value but no value beside it, so readers have to check
 * `Valid` first.
 */
const nullValue = { Valid: false };
/**
 * Id 0 with invalid links and results means that there is no play yet. The slice casts this to the
 * API type, so the compiler won't report a field that is missing here.
 */
const current = {
  id: 0,
  prevPlay: nullValue,
  nextPlay: nullValue,
  battingResult: nullValue,
  baserunningResult: nullValue,
  fieldingResult: nullValue,
};

interface Point {
  x: number;
  y: number;
}
/** The play being recorded, and the recorder's UI state. */
const recorder = {
  battings: [] as BaseballBattingRecord[],
  pitchings: [] as BaseballPitchingRecord[],
  fieldings: [] as BaseballFieldingRecord[],
  baserunnings: [] as BaseballBaserunningRecord[],
  played: false,
  play: '' as string | number,
  ballType: '',
  drop3rdStrikeType: '',
  sequenceType: '',
  menuVisible: false,
  selectPlayModalVisible: false,
  selectPlayModalClosed: true,
  pitchAnimation: false,
  undoPitchAnimation: false,
  runnerAnimationLayer: false,
  fieldingLayer: false,
  fieldingGuideLayer: false,
  baserunningGuideLayer: false,
  homerunLayer: false,
  baserunningsOptionLayer: false,
  hitMode: false,
  errorMode: false,
  foulBallErrorMode: false,
  throwingErrorMode: false,
  baserunningsOptionMode: false,
  baserunningsAnime: [] as unknown[],
  baserunningsOption: [] as unknown[],
  hitBallPosition: null as Point | null,
  fieldingList: [] as number[],
  selectErrorFielderModalVisible: false,
  errorFielder: null as number | null,
  selectBaserunningsOnSafeModalVisible: false,
  selectBaserunningsOnOutModalVisible: false,
  selectBaserunningsModalClosed: true,
  baserunningsOperation: { runner: null, origin: null, destination: null, safe: null, result: null } as Record<
    'runner' | 'origin' | 'destination' | 'safe' | 'result',
    unknown
  >,
  resetBaserunningsOperation: false,
  baseballFieldingGuide: false,
  baseballBaserunningGuideStorage: false,
  baseballBaserunningGuide: false,
  confirmEndHalfInningModalVisible: false,
  confirmEndHalfInningModalClosed: true,
};

/**
 * Takes the recorder's fields from the constant itself, so a field added there joins the state
 * type without a second edit. This is why `recorder` casts its nulls and empty arrays: their
 * inferred types would be too narrow for the values stored later.
 */
type BaseballPlays = LoadState<BaseballPlay[]> &
  typeof recorder & {
    creating?: boolean;
    created: boolean;
    updating?: boolean;
    updated: boolean;
    loadingLastPlay?: boolean;
    loadedLastPlay: boolean;
    lastPlay: { current: BaseballLastPlay['current']; next: typeof next };
    isBattingTurn: boolean;
  };
/**
 * The outer object and `data` are new for each initial state, but `next`, `current` and the
 * recorder's arrays are shared by reference, so updates must copy them.
 */
export const baseballPlaysSlice = slice(
  'baseballPlays',
  (): BaseballPlays => ({
    loaded: false,
    data: [],
    created: false,
    updated: false,
    loadedLastPlay: false,
    lastPlay: { current: current as BaseballLastPlay['current'], next },
    isBattingTurn: true,
    ...recorder,
  }),
  {},
);
/**
 * The type argument fixes the signature, so callers must already pass a game id, although nothing
 * is requested and `loaded` stays false.
 */
export const fetchBaseballPlaysByGameId = noopActionCreator<[gameId: number]>();
