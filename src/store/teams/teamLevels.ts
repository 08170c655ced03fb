/*
 * Loads the team levels by GraphQL and keeps them with their loading state. The reply is an object
 * with the list under `getTeamLevels`, which the success action unpacks into `data`. A new load
 * resets `loaded` at once but leaves the old list in place until a reply replaces it.
 */
import { GetTeamLevelsDocument, type GetTeamLevelsQuery } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { type LoadState, unlessLoaded } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';

type TeamLevel = Pick<GetTeamLevelsQuery['getTeamLevels'][number], 'id' | 'name'>;

const initial = (): LoadState<TeamLevel[]> => ({ loaded: false, loading: false, data: [] });

/**
 * `fetchTeamLevels` names just the first action, so the names of the next two have to stay that
 * name with its suffix.
 */
const teamLevels = slice('teamLevels', initial, {
  LOAD_TEAM_LEVELS: { loading: true, loaded: false },
  LOAD_TEAM_LEVELS_SUCCESS: (s, { data }: { data: GetTeamLevelsQuery }) =>
    set(s, { loading: false, loaded: true, data: data.getTeamLevels }),
  LOAD_TEAM_LEVELS_FAIL: storeError({ loading: false, loaded: false }),
  CLEAR_TEAM_LEVELS: initial,
});

export { teamLevels as teamLevelsSlice };

export const clearTeamLevels = () => teamLevels.CLEAR_TEAM_LEVELS();
export const fetchTeamLevels = (): Thunk =>
  read(teamLevels, { begin: 'LOAD_TEAM_LEVELS', send: () => request(GetTeamLevelsDocument, {}) });
export const fetchTeamLevelsIfNeeded = () => unlessLoaded((s) => s.teamLevels, fetchTeamLevels);
