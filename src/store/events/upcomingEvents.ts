/*
 * Holds the paged list of upcoming events, whose rows can also be picked. A pick is a `selected`
 * flag on the row itself, which the rows of a new reply don't bring along, so LOAD_SUCCESS carries
 * it over by id. Loading also leads to a request for the weather of the event days.
 */
import type { EventRecord } from '@/api/records';
import { offsetActionCreators } from '../kit/offsetList';
import { set, slice } from '../kit/slice';
import { eventListReducers, eventListTypes, eventPage, initialEventList } from './eventLists';

export const upcomingEventsSlice = slice(
  'upcomingEvents',
  initialEventList,
  {
    ...eventListReducers,
    /** What is picked stays so, unless the picker has been opened anew. */
    LOAD_SUCCESS: (s, reply: { data: EventRecord[] }) => {
      const next = eventListReducers.LOAD_SUCCESS(s, reply);
      // Read from `s`, the state before this reply. If 4 and 9 were picked and a refresh brings 9
      // and 12, only 9 is picked afterwards; if `loading` was set, nothing is carried over.
      const picked = s.loading ? [] : s.data.filter(({ selected }) => selected).map(({ id }) => id);
      return set(next, { data: next.data.map((row) => (picked.includes(row.id) ? { ...row, selected: true } : row)) });
    },
    /** For picking the events of an attendance call. */
    SELECT: (s, { rowIndex }: { rowIndex: number }) =>
      set(s, { data: s.data.map((row, i) => (i === rowIndex ? { ...row, selected: !row.selected } : row)) }),
  },
  { ...eventListTypes('upcomingEvents'), LIKE: 'kolvane/upcomingEvents/CHANGE_UPCOMING_EVENT_LIKE_STATE' },
);

export const {
  fetch: fetchUpcomingEvents,
  fetchIfNeeded: fetchUpcomingEventsIfNeeded,
  more: fetchMoreUpcomingEvents,
  refresh: refreshUpcomingEvents,
  clear: clearUpcomingEvents,
} = offsetActionCreators(upcomingEventsSlice, (s) => s.upcomingEvents, {
  ...eventPage('upcomingEvents'),
  then: (_, actions) => actions.fetchEventDayWeathers(),
});
/**
 * Takes a position, not an id; a second call for the same row unpicks it.
 */
export const selectUpcomingEvent = (rowIndex: number) => upcomingEventsSlice.SELECT({ rowIndex });
export const deleteUpcomingEvent = (index: number) => upcomingEventsSlice.DELETE({ index });
export const changeUpcomingEventLikeState = (id: number, count: number, liked: boolean) =>
  upcomingEventsSlice.LIKE({ data: { id, liked, count } });
