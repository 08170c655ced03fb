// The stats of the current team: by season, by tournament, and of all time.
import type { StatsSummary } from '@/api/records';
import { sportFamily } from '@/sports/families';
import { isOtherSport } from '@/sports/sports';
import { type ReloadState, refreshActions, reloadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice } from '../kit/slice';
import type { Actions, Dispatch, RootState, Thunk } from '../kit/types';
import { teamRequest } from '../shared/paths';

interface TeamStats<Data> extends ReloadState<Data> {
  /** A write has changed the figures since they were read. */
  isOutdated: boolean;
}
const initial = <Data>(data: Data) => ({ loaded: false, loading: false, refreshing: false, isOutdated: false, data });
function statsReducers<S extends TeamStats<unknown>>() {
  const { LOAD, REFRESH, ...others } = reloadReducers<S>();
  return {
    ...others,
    LOAD: (s: S): S => ({ ...LOAD(s), isOutdated: false }),
    REFRESH: (s: S): S => ({ ...REFRESH(s), isOutdated: false }),
    SET_OUTDATED: (s: S): S => ({ ...s, isOutdated: true }),
  };
}

/** With `playerStats` the stats tab shows the leaders, otherwise the team's totals. */
type SeasonStats = TeamStats<StatsSummary[]> & { playerStats: boolean };
const initialStats = (): SeasonStats => ({ ...initial([]), playerStats: true });
const stats = slice('stats', initialStats, {
  ...statsReducers<SeasonStats>(),
  TOGGLE_PLAYER_STATS: (s, { playerStats }: { playerStats: boolean }) => set(s, { playerStats }),
  CLEAR: initialStats,
});
const initialByTournament = (): TeamStats<StatsSummary[]> => initial([]);
const statsByTournament = slice('statsByTournament', initialByTournament, {
  ...statsReducers<TeamStats<StatsSummary[]>>(),
  CLEAR: initialByTournament,
});
const initialTotal = (): TeamStats<Partial<StatsSummary>> => initial({});
const totalStats = slice('totalStats', initialTotal, {
  ...statsReducers<TeamStats<Partial<StatsSummary>>>(),
  CLEAR: initialTotal,
});

export { stats as statsSlice, statsByTournament as statsByTournamentSlice, totalStats as totalStatsSlice };

export const togglePlayerStats = (playerStats: boolean) => stats.TOGGLE_PLAYER_STATS({ playerStats });

const seasonRequest = {
  ...teamRequest('stats'),
  /** General sports take the names of their stats from the score setting. */
  then: (_: unknown, actions: Actions, _dispatch: Dispatch, { currentTeam: { sportId = 0 } }: RootState) =>
    sportFamily({ sportId }).hasScoreSetting && actions.fetchScoreSettingIfNeeded(),
};
const tournamentRequest = teamRequest('statsByTournaments');
const totalRequest = teamRequest('totalStats');

export const fetchStats = (): Thunk => read(stats, { begin: 'LOAD', ...seasonRequest });
export const refreshStats = (): Thunk => read(stats, { ...refreshActions, ...seasonRequest });
export const clearStats = () => stats.CLEAR();

export const fetchStatsByTournament = (): Thunk => read(statsByTournament, { begin: 'LOAD', ...tournamentRequest });
export const refreshStatsByTournament = (): Thunk =>
  read(statsByTournament, { ...refreshActions, ...tournamentRequest });
export const clearStatsByTournament = () => statsByTournament.CLEAR();

export const fetchTotalStats = (): Thunk => read(totalStats, { begin: 'LOAD', ...totalRequest });
export const refreshTotalStats = (): Thunk => read(totalStats, { ...refreshActions, ...totalRequest });
export const clearTotalStats = () => totalStats.CLEAR();

/** After a write that changes figures: `useTeamStats` reads those that it shows again. */
export const setStatsOutdated = (): Thunk<void> => (dispatch) => {
  for (const slice of [stats, statsByTournament, totalStats]) dispatch(slice.SET_OUTDATED());
};

/** After a write that only the stats of teams without scores count, such as a post. */
export const setActivityOutdated = (): Thunk<void> => (_, getState, actions) => {
  if (isOtherSport(getState().currentTeam.sportId ?? 0)) actions.setStatsOutdated();
};

/** After a write that changes the seasons or their results: reads them at once, because the feed shows them. */
export const reloadStats = (): Thunk => (_, _getState, actions) => {
  actions.setStatsOutdated();
  return actions.refreshStats();
};
