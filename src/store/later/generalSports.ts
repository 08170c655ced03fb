/*
 * Holds the state for showing and editing the general statistics of a game's players: the rows,
 * the form's edited copies, and separate flags for updating, deleting and creating goalies. The
 * slice has no reducers of its own and its fetch is a no-op.
 */
import type { GetPlayerGeneralStatsQuery } from '@/api/graphql/operations';
import type { LineupEntry } from '@/api/records';
import type { LoadState } from '../kit/loads';
import { slice } from '../kit/slice';
import { noopActionCreator } from './noopActionCreator';

/**
 * The query's result may be null, so `NonNullable` has to come before `[number]` can pick out the
 * row type. The state itself holds an array, empty before a load.
 */
type PlayerRow = NonNullable<GetPlayerGeneralStatsQuery['getPlayerGeneralStats']>[number];
/**
 * The form keeps just these four fields of a statistic, so other fields of the query's type have
 * no place in the edited data.
 */
type EditedStats = Pick<PlayerRow['stats'][number], 'id' | 'name' | 'type' | 'value'>[];
interface PlayerGeneralStats extends LoadState<PlayerRow[]> {
  updating: boolean;
  updated: boolean;
  deleting: boolean;
  deleted: boolean;
  creatingGoalies: boolean;
  createdGoalies: boolean;
  initialIndex: number;
  initialTab: number;
  formData: { playerId: number; stats: EditedStats; goalieStats: EditedStats }[];
  formGoalieLineupsData: Record<string, LineupEntry[]>;
}
export const playerGeneralStatsSlice = slice(
  'playerGeneralStats',
  (): PlayerGeneralStats => ({
    loading: false,
    loaded: false,
    updating: false,
    updated: false,
    deleting: false,
    deleted: false,
    creatingGoalies: false,
    createdGoalies: false,
    data: [],
    initialIndex: 0,
    initialTab: 0,
    formData: [],
    formGoalieLineupsData: {},
  }),
  {},
);

export const fetchPlayerGeneralStats = noopActionCreator<[gameId: number]>();
