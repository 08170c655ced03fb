import type { TeamRecord } from '@/api/records';
import { get } from '@/api/rest';
import { type Failed, type Reloads, reload, reloads, unlessLoaded } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';

/** A search among all teams, by number or name. */
interface TeamsState extends Reloads<TeamRecord[]> {
  query: string;
  limit: number;
  offset: number;
}
const initial = (): TeamsState => ({ loaded: false, refreshing: false, data: [], query: '', limit: 10, offset: 0 });

const teams = slice('teams', initial, {
  ...reloads<TeamsState>(),
  LOAD: { loading: true, offset: 0, error: undefined },
  REFRESH: { refreshing: true, offset: 0, error: undefined },
  LOAD_MORE: (s) => set(s, { offset: s.offset + s.limit, error: undefined }),
  LOAD_MORE_SUCCESS: (s, { data }: { data: TeamRecord[] }) =>
    set(s, { loaded: true, updatedAt: Date.now(), data: [...s.data, ...data] }),
  LOAD_MORE_FAIL: (s, { error }: Failed) => set(s, { loaded: false, offset: s.offset - s.limit, error }),
  CLEAR: initial,
});

export { teams as teamsSlice };

const page = {
  send: ({ teams: { query, limit, offset } }: RootState) =>
    get(`teams?q=${encodeURIComponent(query)}&reverse=true&limit=${limit}&offset=${offset}`),
};
export const clearTeams = () => teams.CLEAR();
export const fetchTeams = (): Thunk => read(teams, { begin: 'LOAD', ...page });
export const fetchTeamsIfNeeded = () => unlessLoaded((s) => s.teams, fetchTeams);
export const refreshTeams = (): Thunk => read(teams, { ...reload, ...page });
/** Not while a page is on its way, nor past the end. */
export const fetchMoreTeams = (): Thunk =>
  read(teams, {
    when: ({ teams: s }) => s.data.length >= s.offset + s.limit,
    begin: 'LOAD_MORE',
    follows: 'LOAD_SUCCESS',
    ...page,
  });
