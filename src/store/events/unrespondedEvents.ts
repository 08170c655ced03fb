/*
 * Sets up the paged list of unresponded events from the reducers, action types and paging that
 * event lists share, and adds its own type for likes.
 */
import { offsetActionCreators } from '../kit/offsetList';
import { slice } from '../kit/slice';
import { eventListReducers, eventListTypes, eventPage, initialEventList } from './eventLists';

/**
 * `LIKE` comes after the spread, so it wins over an entry of that name.
 */
export const unrespondedEventsSlice = slice('unrespondedEvents', initialEventList, eventListReducers, {
  ...eventListTypes('unrespondedEvents'),
  LIKE: 'kolvane/unrespondedEvents/CHANGE_UNRESPONDED_EVENT_LIKE_STATE',
});

export const {
  fetch: fetchUnrespondedEvents,
  fetchIfNeeded: fetchUnrespondedEventsIfNeeded,
  more: fetchMoreUnrespondedEvents,
  refresh: refreshUnrespondedEvents,
  clear: clearUnrespondedEvents,
} = offsetActionCreators(unrespondedEventsSlice, (s) => s.unrespondedEvents, eventPage('unrespondedEvents'));
/**
 * Takes a position in the list, whereas the like below is given the event's id.
 */
export const deleteUnrespondedEvent = (index: number) => unrespondedEventsSlice.DELETE({ index });
export const changeUnrespondedEventsEventLikeState = (id: number, count: number, liked: boolean) =>
  unrespondedEventsSlice.LIKE({ data: { id, liked, count } });
