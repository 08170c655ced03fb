// The stats of the current team: by season, by tournament, and of all time.
import type { StatsSummary } from '@/api/records';
import { sportFamily } from '@/sports/families';
import { type ReloadState, refreshActions, reloadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { teamRequest } from '../shared/paths';

/**
 * Wraps an empty value in the flags of a load that hasn't begun. The caller picks the value: a
 * list where there is a row per season or tournament, an object for the total.
 */
const initial = <Data>(data: Data): ReloadState<Data> => ({ loaded: false, loading: false, refreshing: false, data });

/** With `playerStats` the stats tab shows the leaders, otherwise the team's totals. */
type SeasonStats = ReloadState<StatsSummary[]> & { playerStats: boolean };
/**
 * CLEAR runs this too, so clearing the rows also sets `playerStats` back to true.
 */
const initialStats = (): SeasonStats => ({ ...initial([]), playerStats: true });
const stats = slice('stats', initialStats, {
  ...reloadReducers<SeasonStats>(),
  TOGGLE_PLAYER_STATS: (s, { playerStats }: { playerStats: boolean }) => set(s, { playerStats }),
  CLEAR: initialStats,
});
const initialByTournament = (): ReloadState<StatsSummary[]> => initial([]);
const statsByTournament = slice('statsByTournament', initialByTournament, {
  ...reloadReducers<ReloadState<StatsSummary[]>>(),
  CLEAR: initialByTournament,
});
/**
 * The total is one record, not a list of rows. Until it has come, `data` has no sportId, and
 * useTeamStats takes that as no record.
 */
const initialTotal = (): ReloadState<Partial<StatsSummary>> => initial({});
const totalStats = slice('totalStats', initialTotal, {
  ...reloadReducers<ReloadState<Partial<StatsSummary>>>(),
  CLEAR: initialTotal,
});

export { stats as statsSlice, statsByTournament as statsByTournamentSlice, totalStats as totalStatsSlice };

/**
 * Sets the flag to the given value rather than flipping it: calling it twice with true leaves it
 * true.
 */
export const togglePlayerStats = (playerStats: boolean) => stats.TOGGLE_PLAYER_STATS({ playerStats });

/** General sports take the names of their stats from the score setting. */
const withScoreSetting =
  (load: Thunk): Thunk =>
  async (dispatch, getState, actions) => {
    // Not awaited, so the stats don't wait for the score setting. The team is read when the thunk
    // runs, not when it is created.
    if (sportFamily(getState().currentTeam).hasScoreSetting) void actions.fetchScoreSettingIfNeeded();
    await dispatch(load);
  };
/**
 * Each request is built once and spread into both its fetch and its refresh, so the two ask for
 * the same thing and differ only in the actions that report the load.
 */
const seasonRequest = teamRequest('stats');
const tournamentRequest = teamRequest('statsByTournaments');
const totalRequest = teamRequest('totalStats');

export const fetchStats = () => withScoreSetting(read(stats, { begin: 'LOAD', ...seasonRequest }));
export const refreshStats = () => withScoreSetting(read(stats, { ...refreshActions, ...seasonRequest }));
export const clearStats = () => stats.CLEAR();

/**
 * Neither this nor the total is wrapped in withScoreSetting; only the season's stats ask for the
 * score setting along the way.
 */
export const fetchStatsByTournament = (): Thunk => read(statsByTournament, { begin: 'LOAD', ...tournamentRequest });
export const refreshStatsByTournament = (): Thunk =>
  read(statsByTournament, { ...refreshActions, ...tournamentRequest });
export const clearStatsByTournament = () => statsByTournament.CLEAR();

export const fetchTotalStats = (): Thunk => read(totalStats, { begin: 'LOAD', ...totalRequest });
export const refreshTotalStats = (): Thunk => read(totalStats, { ...refreshActions, ...totalRequest });
export const clearTotalStats = () => totalStats.CLEAR();
