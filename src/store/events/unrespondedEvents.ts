import { offsetCalls } from '../kit/offsetList';
import { slice } from '../kit/slice';
import { eventListRows, eventListTypes, eventPage, initial } from './eventLists';

export const unrespondedEventsSlice = slice('unrespondedEvents', initial, eventListRows, {
  ...eventListTypes('unrespondedEvents'),
  LIKE: 'kolvane/unrespondedEvents/CHANGE_UNRESPONDED_EVENT_LIKE_STATE',
});

export const {
  fetch: fetchUnrespondedEvents,
  fetchIfNeeded: fetchUnrespondedEventsIfNeeded,
  more: fetchMoreUnrespondedEvents,
  refresh: refreshUnrespondedEvents,
  clear: clearUnrespondedEvents,
} = offsetCalls(unrespondedEventsSlice, (s) => s.unrespondedEvents, eventPage('unrespondedEvents'));
export const deleteUnrespondedEvent = (index: number) => unrespondedEventsSlice.DELETE({ index });
export const changeUnrespondedEventsEventLikeState = (id: number, count: number, liked: boolean) =>
  unrespondedEventsSlice.LIKE({ data: { id, liked, count } });
