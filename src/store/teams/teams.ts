/*
 * Searches all teams and loads the result page by page into one growing list. `offset` is where
 * the last page asked for begins, and together with the number of rows it tells whether another
 * page may exist. A reload or refresh sets it anew, and a failed page sets it back.
 */
import type { TeamRecord } from '@/api/records';
import { get } from '@/api/rest';
import { type Failed, type ReloadState, refreshActions, reloadReducers, unlessLoaded } from '../kit/loads';
import { hasRowsOfFilter, type PagedList, withMoreError, withoutOtherRows, withRowsFilter } from '../kit/pagedList';
import { read } from '../kit/read';
import { set, slice } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';

/** A search among all teams, by number or name. */
interface TeamsState extends ReloadState<TeamRecord[]>, PagedList<TeamRecord> {
  query: string;
  limit: number;
  offset: number;
}
const initial = (): TeamsState => ({ loaded: false, refreshing: false, data: [], query: '', limit: 10, offset: 0 });

const { LOAD_SUCCESS, LOAD_FAIL } = reloadReducers<TeamsState>();
const teams = slice('teams', initial, {
  ...reloadReducers<TeamsState>(),
  LOAD: { loading: true, offset: 0, error: undefined },
  // Set so that `offset` plus `limit` is the number of rows: after a refresh of 23 rows it is 13,
  // and the next page begins at 23. Fewer rows than `limit` give 0.
  LOAD_SUCCESS: (s, reply: { data: TeamRecord[] }) =>
    withRowsFilter(set(LOAD_SUCCESS(s, reply), { offset: Math.max(0, reply.data.length - s.limit) })),
  LOAD_FAIL: (s, failed: Failed) => withoutOtherRows(LOAD_FAIL(s, failed)),
  REFRESH: { refreshing: true, offset: 0, error: undefined },
  LOAD_MORE: (s) => set(s, { offset: s.offset + s.limit, error: undefined }),
  LOAD_MORE_SUCCESS: (s, { data }: { data: TeamRecord[] }) =>
    set(s, { loaded: true, updatedAt: Date.now(), data: [...s.data, ...data] }),
  // Goes back to the last page that arrived, so that the next call asks for the failed one again.
  LOAD_MORE_FAIL: (s, failed: Failed) => set(withMoreError(s, failed), { loaded: false, offset: s.offset - s.limit }),
  CLEAR: initial,
});

export { teams as teamsSlice };

const getPage = ({ query, limit, offset }: TeamsState) =>
  get(`teams?q=${encodeURIComponent(query)}&reverse=true&limit=${limit}&offset=${offset}`);
const page = { send: (s: RootState) => getPage(s.teams) };
/** The first page, or all that are loaded. */
const loadedPages = ({ teams: s }: RootState) =>
  getPage({ ...s, offset: 0, limit: hasRowsOfFilter(s) ? Math.max(s.limit, s.data.length) : s.limit });
export const clearTeams = () => teams.CLEAR();
export const fetchTeams = (): Thunk => read(teams, { begin: 'LOAD', ...page, sendAgain: loadedPages });
export const fetchTeamsIfNeeded = () => unlessLoaded((s) => s.teams, fetchTeams);
export const refreshTeams = (): Thunk => read(teams, { ...refreshActions, send: loadedPages });
export const fetchMoreTeams = (): Thunk =>
  read(teams, {
    // With 10 rows at offset 0 another page is due. LOAD_MORE makes the offset 10, and a second
    // call stops, as 10 is less than 20. With 23 rows at offset 20 the list has ended.
    when: ({ teams: s }) => s.data.length >= s.offset + s.limit,
    begin: 'LOAD_MORE',
    ...page,
  });
