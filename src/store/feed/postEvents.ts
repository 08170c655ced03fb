import type { EventRecord } from '@/api/records';
import { type Reloads, reloadCalls, reloads } from '../kit/loads';
import { merge } from '../kit/pagedList';
import { set, slice } from '../kit/slice';
import { ofPost } from '../shared/subjects';

/** The events of the open attendance call, or those picked in its form. */
export type PostEventsState = Reloads<EventRecord[]>;
const initial = (): PostEventsState => ({ loading: false, loaded: false, refreshing: false, data: [] });

const postEvents = slice('postEvents', initial, {
  ...reloads<PostEventsState>(),
  SELECT: (s, { data }: { data: EventRecord[] }) => set(s, { data: merge(s.data, data) }),
  DELETE: (s, { index }: { index: number }) => set(s, { data: s.data.filter((_, i) => i !== index) }),
  CLEAR: initial,
});

export { postEvents as postEventsSlice };

export const {
  fetch: fetchPostEvents,
  fetchIfNeeded: fetchPostEventsIfNeeded,
  refresh: refreshPostEvents,
  clear: clearPostEvents,
} = reloadCalls(
  postEvents,
  (s) => s.postEvents,
  (id) => ofPost('/events', id),
);
export const selectPostEvents = (events: EventRecord[]) => postEvents.SELECT({ data: events });
export const deletePostEvent = (index: number) => postEvents.DELETE({ index });
