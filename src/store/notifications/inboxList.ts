// What the notification list and the to-do list have in common.
import { get } from '@/api/rest';
import { refreshActions, unlessLoaded } from '../kit/loads';
import { type OffsetList, type OffsetSlice, offsetList, pageQuery } from '../kit/offsetList';
import { read } from '../kit/read';
import type { RootState, Thunk } from '../kit/types';
import { currentTeamId, teamPath } from '../shared/paths';

type InboxKey = 'notifications' | 'todos';

export const emptyInbox = <Row>(): OffsetList<Row> => ({ ...offsetList<Row>(), loading: false, limit: 100 });

/** The address of the page at the list's offset, newest first. */
export const inboxPath = (s: RootState, key: InboxKey) => teamPath(s, key + pageQuery(s[key], '&reverse=true'));

export function inboxActionCreators(slice: OffsetSlice, key: InboxKey) {
  const request = { need: currentTeamId, send: (s: RootState) => get(inboxPath(s, key)) };
  const fetch = (): Thunk => read(slice, { begin: 'LOAD', ...request });
  return {
    fetch,
    fetchIfNeeded: (): Thunk => unlessLoaded((s) => s[key], fetch),
    refresh: (): Thunk => read(slice, { ...refreshActions, ...request }),
    more: (): Thunk =>
      read(slice, {
        when: (s) => s[key].data.length >= s[key].offset,
        begin: 'LOAD_MORE',
        follows: 'LOAD_SUCCESS',
        ...request,
      }),
  };
}
