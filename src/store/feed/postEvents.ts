import type { EventRecord } from '@/api/records';
import { type ReloadState, reloadActionCreators, reloadReducers } from '../kit/loads';
import { appendRows } from '../kit/pagedList';
import { set, slice } from '../kit/slice';
import { postRequest } from '../shared/paths';

/** The events of the open attendance call, or those picked in its form. */
type PostEventsState = ReloadState<EventRecord[]>;
const initial = (): PostEventsState => ({ loading: false, loaded: false, refreshing: false, data: [] });

const postEvents = slice('postEvents', initial, {
  ...reloadReducers<PostEventsState>(),
  SELECT: (s, { data }: { data: EventRecord[] }) => set(s, { data: appendRows(s.data, data) }),
  DELETE: (s, { index }: { index: number }) => set(s, { data: s.data.filter((_, i) => i !== index) }),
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
export const selectPostEvents = (events: EventRecord[]) => postEvents.SELECT({ data: events });
export const deletePostEvent = (index: number) => postEvents.DELETE({ index });
