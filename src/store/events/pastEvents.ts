/*
 * Keeps the list of past events, loaded in pages by offset and in reverse order, and applies
 * deletions and likes to it.
 */
import { offsetActionCreators } from '../kit/offsetList';
import { set, slice } from '../kit/slice';
import { eventListReducers, eventListTypes, eventPage, initialEventList } from './eventLists';

export const pastEventsSlice = slice(
  'pastEvents',
  initialEventList,
  {
    ...eventListReducers,
    /** The offset goes back by all deletions so far, so that the next page may repeat rows but misses none. */
    DELETE: (s, row: { index: number }) => {
      // The shared reducer runs first because its updated count is needed. From offset 20, counts
      // of 1 and then 2 give 19 and then 17.
      const left = eventListReducers.DELETE(s, row);
      return set(left, { offset: s.offset - left.deleteCount });
    },
  },
  { ...eventListTypes('pastEvents'), LIKE: 'kolvne/pastEvents/CHANGE_PAST_EVENT_LIKE_STATE' },
);

export const {
  fetch: fetchPastEvents,
  fetchIfNeeded: fetchPastEventsIfNeeded,
  more: fetchMorePastEvents,
  refresh: refreshPastEvents,
  clear: clearPastEvents,
} = offsetActionCreators(pastEventsSlice, (s) => s.pastEvents, eventPage('pastEvents', '&reverse=true'));
/**
 * The event is named by its index and not its id, so the index must still be current when this is
 * dispatched.
 */
export const deletePastEvent = (index: number) => pastEventsSlice.DELETE({ index });
export const changePastEventLikeState = (id: number, count: number, liked: boolean) =>
  pastEventsSlice.LIKE({ data: { id, liked, count } });
