/*
 * Loads and keeps statistics: a team's records by season and by tournament, its totals, and the
 * general stats of a single member. Each fetch passes `read` a slice together with a request, and
 * the slice's load or reload reducers take in the result. The season stats can also be refreshed,
 * with the same request and follow-up as the first load. The two member fetches share one slice,
 * so the subject of a read tells whose stats it is about.
 */
import {
  GetTeamMemberGeneralStatsByUserIdDocument,
  GetTeamMemberGeneralStatsDocument,
  type GetTeamMemberGeneralStatsQuery,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import type { BaseballStatsThresholds, StatsSummary } from '@/api/records';
import { sportFamily } from '@/sports/families';
import { type LoadState, loadReducers, type ReloadState, refreshActions, reloadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice } from '../kit/slice';
import type { Actions, Dispatch, RootState, Thunk } from '../kit/types';
import { userSubject } from '../shared/loadedMember';
import { currentTeamId, teamRequest } from '../shared/paths';
import { noopActionCreator } from './noopActionCreator';

/** One record per season. With `playerStats` the stats tab shows the players' stats instead of the team's. */
interface Stats extends ReloadState<StatsSummary[]> {
  playerStats: boolean;
}
/**
 * Used for CLEAR too, so clearing goes back to the players' stats as well as emptying the list.
 */
const initialStats = (): Stats => ({ loaded: false, refreshing: false, data: [], playerStats: true });
const stats = slice('stats', initialStats, {
  ...reloadReducers<Stats>(),
  // Stores the value it is given and doesn't flip the current one: two calls with true leave it
  // true.
  TOGGLE_PLAYER_STATS: (s, { playerStats }: { playerStats: boolean }) => set(s, { playerStats }),
  CLEAR: initialStats,
});

export { stats as statsSlice };

/**
 * Shared by the first load and the refresh, so both run the same follow-up. `then` stands after
 * the spread and would replace one that came with it. A team without a sport id is looked up as
 * sport 0, and for a family without a score setting the `&&` stops before any action runs.
 */
const seasonStatsRequest = {
  ...teamRequest('stats'),
  /** General sports take the names of their stats from the score setting. */
  then: (_: unknown, actions: Actions, _dispatch: Dispatch, { currentTeam: { sportId = 0 } }: RootState) =>
    sportFamily({ sportId }).hasScoreSetting && actions.fetchScoreSettingIfNeeded(),
};
export const clearStats = () => stats.CLEAR();
export const togglePlayerStats = (playerStats: boolean) => stats.TOGGLE_PLAYER_STATS({ playerStats });
export const fetchStats = (): Thunk => read(stats, { begin: 'LOAD', ...seasonStatsRequest });
/**
 * Differs from `fetchStats` only in the actions that report its progress.
 */
export const refreshStats = (): Thunk => read(stats, { ...refreshActions, ...seasonStatsRequest });

interface StatsByTournament extends ReloadState<StatsSummary[]> {
  tournamentIndex?: number;
}
/**
 * Has no `tournamentIndex`, so CLEAR unsets it together with the records.
 */
const initialByTournament = (): StatsByTournament => ({ loaded: false, refreshing: false, data: [] });
const statsByTournament = slice('statsByTournament', initialByTournament, {
  ...reloadReducers<StatsByTournament>(),
  CLEAR: initialByTournament,
});

export { statsByTournament as statsByTournamentSlice };
export const clearStatsByTournament = () => statsByTournament.CLEAR();
export const fetchStatsByTournament = (): Thunk =>
  read(statsByTournament, { begin: 'LOAD', ...teamRequest('statsByTournaments') });

/**
 * The totals are partial because they start as an empty object; a field can be undefined until the
 * load has succeeded.
 */
interface TotalStats extends ReloadState<Partial<StatsSummary>> {
  selected: boolean;
}
const totalStats = slice(
  'totalStats',
  (): TotalStats => ({ loading: false, loaded: false, refreshing: false, data: {}, selected: false }),
  reloadReducers<TotalStats>(),
);

export { totalStats as totalStatsSlice };
export const fetchTotalStats = (): Thunk => read(totalStats, { begin: 'LOAD', ...teamRequest('totalStats') });

export type MemberGeneralStats = Partial<GetTeamMemberGeneralStatsQuery['getTeamMemberGeneralStats']>;
type MemberStats = LoadState<MemberGeneralStats>;
/**
 * Holds one member's stats at a time, whether they were asked for by team member id or by user id.
 */
const memberStats = slice(
  'teamMemberGeneralStats',
  (): MemberStats => ({ loading: false, loaded: false, data: {} }),
  loadReducers<MemberStats>(),
);

export { memberStats as teamMemberGeneralStatsSlice };
export const fetchTeamMemberGeneralStats = (teamMemberId: number): Thunk =>
  read(memberStats, {
    subject: () => teamMemberId,
    begin: 'LOAD',
    need: currentTeamId,
    // The query takes the id as a string, although the subject above stays a number.
    send: async (s) =>
      (await request(GetTeamMemberGeneralStatsDocument, { teamMemberId: String(teamMemberId) }, currentTeamId(s)))
        .getTeamMemberGeneralStats,
  });
export const fetchTeamMemberGeneralStatsByUserId = (userId: number): Thunk =>
  read(memberStats, {
    // A bare user id could be the same number as a team member id, and both reads fill this slice,
    // so the subject goes through `userSubject` first.
    subject: () => userSubject(userId),
    begin: 'LOAD',
    need: currentTeamId,
    // The reply comes under another field name than in the fetch above, but it must have the same
    // shape, as it lands in the same slice.
    send: async (s) =>
      (await request(GetTeamMemberGeneralStatsByUserIdDocument, { userId }, currentTeamId(s)))
        .getTeamMemberGeneralStatsByUserId,
  });

interface BaseballSettings extends LoadState<BaseballStatsThresholds> {
  creating?: boolean;
  created?: boolean;
  updating?: boolean;
  updated?: boolean;
}
/**
 * Gives usable thresholds before any are loaded: minimums of 0, which every player reaches, and
 * games of nine innings, the usual length in baseball.
 */
export const baseballSettingsSlice = slice(
  'baseballSettings',
  (): BaseballSettings => ({
    loaded: false,
    data: { minPlateAppearance: 0, minInningsPitched: 0, inningsPerGame: 9 },
  }),
  {},
);
export const fetchBaseballSettings = noopActionCreator();
