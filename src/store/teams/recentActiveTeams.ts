import type { TeamRecord } from '@/api/records';
import { storage } from '@/api/storage';
import type { LoadState } from '../kit/loads';
import { slice, storeData } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';

type Teams = TeamRecord[];

/** The last three teams that the user worked in, newest first. */
const initial = (): LoadState<Teams> => ({ loaded: false, data: [] });

const recentActiveTeams = slice('recentActiveTeams', initial, {
  LOAD_SUCCESS: storeData({ loaded: true }),
});

export { recentActiveTeams as recentActiveTeamsSlice };

const KEY = 'recentActiveTeams';
/** Changes the stored list, which has the newest last, and puts the result into the slice. */
const change =
  (next: (stored: Teams | undefined, state: RootState) => Teams): Thunk =>
  async (dispatch, getState) => {
    const state = getState();
    const list = await storage.update<Teams>(KEY, (stored) => next(stored, state));
    dispatch(recentActiveTeams.LOAD_SUCCESS({ data: list.slice(-3).reverse() }));
  };

const without = (list: Teams = [], teamId?: number) => list.filter(({ id }) => id !== teamId);

/** The current team is the newest. */
export const updateRecentActiveTeams = () =>
  change((stored, { currentTeam }) => [...without(stored, currentTeam.id), currentTeam as TeamRecord]);
export const deleteRecentActiveTeam = (teamId: number) => change((stored) => without(stored, teamId));
export const deleteAllRecentActiveTeams = (): Thunk => async (dispatch) => {
  await storage.delete(KEY);
  dispatch(recentActiveTeams.LOAD_SUCCESS({ data: [] }));
};

/** Updates the stored teams from `myTeams` and drops those that the user has left. Starts with their first three. */
export const renewRecentActiveTeams = () =>
  change((stored, { myTeams: { data } }) =>
    (stored ?? data.slice(0, 3).reverse()).flatMap(({ id }) => data.find((team) => team.id === id) ?? []),
  );
