/*
 * Keeps the events of one post and builds their fetch, refresh and clear actions from the shared
 * reload kit. The post's id goes into the request path, and the records are stored without a
 * conversion of their own. Clearing restores `initial`.
 */
import type { EventRecord } from '@/api/records';
import { type ReloadState, reloadActionCreators, reloadReducers } from '../kit/loads';
import { slice } from '../kit/slice';
import { postRequest } from '../shared/paths';

/** The events of the open attendance call. */
type PostEventsState = ReloadState<EventRecord[]>;
const initial = (): PostEventsState => ({ loading: false, loaded: false, refreshing: false, data: [] });

const postEvents = slice('postEvents', initial, {
  ...reloadReducers<PostEventsState>(),
  CLEAR: initial,
});

export { postEvents as postEventsSlice };

export const {
  fetch: fetchPostEvents,
  fetchIfNeeded: fetchPostEventsIfNeeded,
  refresh: refreshPostEvents,
  clear: clearPostEvents,
} = reloadActionCreators(
  postEvents,
  (s) => s.postEvents,
  (id) => postRequest('/events', id),
);
