import type { StatsSummary } from '@/api/records';
import { useAppStore, useStore } from '../kit/hooks';
import type { Actions, RootState } from '../kit/types';

/** A season, a tournament, or with neither the whole time. It can be given to a route as its parameters. */
export interface StatsPeriod {
  seasonId?: number;
  tournamentId?: number;
}

const refreshSeasons = (actions: Actions) => actions.refreshStats();
const refreshTournaments = (actions: Actions) => actions.refreshStatsByTournament();
const refreshTotal = (actions: Actions) => actions.refreshTotalStats();

function selectPeriod({ stats, statsByTournament, totalStats }: RootState, { seasonId, tournamentId }: StatsPeriod) {
  if (seasonId)
    return { slice: stats, record: stats.data.find((row) => row.seasonId === seasonId), refresh: refreshSeasons };
  if (tournamentId) {
    const record = statsByTournament.data.find((row) => row.tournamentId === tournamentId);
    return { slice: statsByTournament, record, refresh: refreshTournaments };
  }
  const { data } = totalStats;
  return { slice: totalStats, record: data.sportId ? (data as StatsSummary) : undefined, refresh: refreshTotal };
}

/** The current team's stats in a period, and how their load stands. */
export function useTeamStats(period: StatsPeriod) {
  const { actions } = useAppStore();
  const { slice, record, refresh } = useStore((state) => selectPeriod(state, period));
  const { loading, loaded, refreshing, error } = slice;
  return { record, loading, loaded, refreshing, error, refresh: () => void refresh(actions) };
}
