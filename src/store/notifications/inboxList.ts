// What the notification list and the to-do list have in common.
import { get } from '@/api/rest';
import { type OffsetList, type OffsetSlice, offsetActionCreators, offsetList, pageQuery } from '../kit/offsetList';
import type { RootState } from '../kit/types';
import { currentTeamId, teamPath } from '../shared/paths';

type InboxKey = 'notifications' | 'todos';

export const emptyInbox = <Row>(): OffsetList<Row> => ({ ...offsetList<Row>(), loading: false, limit: 100 });

/** The address of the page at the list's offset, newest first. */
export const inboxPath = (s: RootState, key: InboxKey) => teamPath(s, key + pageQuery(s[key], '&reverse=true'));

export const inboxActionCreators = (slice: OffsetSlice, key: InboxKey) =>
  offsetActionCreators(slice, (s) => s[key], { need: currentTeamId, send: (s) => get(inboxPath(s, key)) });
