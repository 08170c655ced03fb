/*
 * Keeps the scores of one selected tournament in one season, with the paging fields directly in
 * the slice's state. `fetchTournamentScores` has to come first: it stores the selection, from
 * which refreshing and loading further pages build their paths. The reducers for pages, likes and
 * newer scores pass the whole state to the shared helpers, as it is itself a set of pages.
 */
import type { SeasonScoreGroup } from '@/api/records';
import { get } from '@/api/rest';
import { type Failed, type ReloadState, refreshActions } from '../kit/loads';
import { read } from '../kit/read';
import { UPDATE_RECORD, type UpdateRecordAction } from '../kit/rootActions';
import { set, slice, storeError, subjectOf } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { currentTeamId, teamPath } from '../shared/paths';
import {
  firstPages,
  type LikeChange,
  loadedPagesPath,
  PAGE_SIZE,
  type ScorePageReply,
  type ScorePages,
  scorePagePath,
  sendNextPage,
  withLikeChange,
  withNewerScore,
  withPage,
} from './scorePages';

type Tournament = SeasonScoreGroup['tournaments'][number];
interface Selection {
  selectedTournament?: Tournament;
  /** 0 for the games without a season. */
  selectedSeasonId?: number;
}

/** The scores of one tournament in one season. */
interface TournamentScoresState extends Omit<ReloadState<never>, 'data'>, ScorePages, Selection {}
const initial = (): TournamentScoresState => ({ loaded: false, refreshing: false, ...firstPages() });

const tournamentScores = slice(
  'tournamentScores',
  initial,
  {
    // `sendTo` takes the season and tournament from the state, so the selection must be stored by
    // the time the request goes out.
    LOAD: (s, { selectedTournament, selectedSeasonId }: Selection) =>
      set(s, { loading: true, error: undefined, selectedTournament, selectedSeasonId }),
    LOAD_SUCCESS(s, { data }: { data: SeasonScoreGroup[] | null }) {
      // Only the first group of the reply is used. A null or empty reply counts as loaded, without
      // rows.
      const { scores, tournaments } = data?.[0] ?? {};
      // Takes the reply's copy of the tournament, which may have newer details. With 5 selected
      // and 3 and 5 in the reply, the new 5 is stored; if the reply has no 5, the old one stays,
      // because later requests need its id.
      const selectedTournament = tournaments?.find(({ id }) => id === s.selectedTournament?.id) ?? s.selectedTournament;
      return set(s, { ...firstPages(scores), selectedTournament, loading: false, loaded: true, updatedAt: Date.now() });
    },
    LOAD_FAIL: storeError({ loading: false, loaded: false }),
    REFRESH: { refreshing: true, error: undefined },
    REFRESH_DONE: { refreshing: false },
    LOAD_MORE: { error: undefined },
    LOAD_MORE_SUCCESS: (s, page: ScorePageReply) => withPage(s, page),
    // The error of a further page goes into both fields, while `loaded` and the rows stay as they
    // are.
    LOAD_MORE_FAIL: (s, { error }: Failed) => set(s, { error, moreError: error }),
    CHANGE_LIKE_STATE: (s, like: LikeChange) => withLikeChange(s, like),
    UPDATE_RECORD: (s, action: UpdateRecordAction) => withNewerScore(s, action),
    CLEAR: initial,
  },
  { CHANGE_LIKE_STATE: 'kolvne/tournamentScores/CHANGE_LIKE_STATE', UPDATE_RECORD },
);

export { tournamentScores as tournamentScoresSlice };
export const clearTournamentScores = () => tournamentScores.CLEAR();
export const changeTournamentScoresLikeState = (gameId: number, count: number, liked: boolean) =>
  tournamentScores.CHANGE_LIKE_STATE({ data: { gameId, liked, count } });

/**
 * Makes a `send` from a way to build paths. The state is read only when the request is sent, and
 * the slice's state itself is passed as the pages. The `!` relies on a tournament being selected,
 * by `need` or by `LOAD`.
 */
const sendTo = (pathOf: typeof loadedPagesPath) => (s: RootState) => {
  const { selectedSeasonId = 0, selectedTournament } = s.tournamentScores;
  return get(teamPath(s, pathOf(selectedSeasonId, selectedTournament!.id, s.tournamentScores)));
};
/**
 * `need` asks for a team and a selected tournament, which suits a refresh. `fetchTournamentScores`
 * replaces it after the spread, because its selection isn't stored before `LOAD`.
 */
const firstPageRequest = {
  need: (s: RootState) => currentTeamId(s) && s.tournamentScores.selectedTournament,
  send: sendTo((seasonId, tournamentId) => scorePagePath(seasonId, tournamentId, 0)),
  sendAgain: sendTo(loadedPagesPath),
};

/** The slice's subject is "SEASON_ID/TOURNAMENT_ID". */
export const fetchTournamentScores = (seasonId: number, tournament: Tournament): Thunk =>
  read(tournamentScores, {
    // For tournament 12 among the games without a season, this is "0/12".
    subject: () => `${seasonId}/${tournament.id}`,
    begin: 'LOAD',
    with: { selectedSeasonId: seasonId, selectedTournament: tournament },
    ...firstPageRequest,
    need: currentTeamId,
    // The setting decides which wizard "Add Score" opens.
    then: (_, actions) => actions.fetchScoreSettingIfNeeded(),
  });
export const refreshTournamentScores = (): Thunk =>
  read(tournamentScores, {
    ...refreshActions,
    ...firstPageRequest,
    // A refresh has no arguments to build the subject from, so it goes on with the one that the
    // state already has.
    subject: (s) => subjectOf(s.tournamentScores),
    send: firstPageRequest.sendAgain,
  });
export const fetchMoreTournamentScores = (): Thunk => async (dispatch, getState) => {
  const list = getState().tournamentScores;
  const { selectedSeasonId = 0, selectedTournament } = list;
  // Without a further page or a selection, nothing is sent or dispatched.
  if (!list.hasNextPage || !selectedTournament) return;
  const offset = list.offset + PAGE_SIZE;
  // The season and tournament are fixed here, together with `offset` and the rows, so the page
  // that is asked for continues this very list even if the selection changes meanwhile.
  const pathOf = (...range: [number, number]) => scorePagePath(selectedSeasonId, selectedTournament.id, ...range);
  await dispatch(
    read(tournamentScores, {
      begin: 'LOAD_MORE',
      with: { offset },
      need: currentTeamId,
      send: sendNextPage(list.scores, offset, pathOf),
    }),
  );
};
