/*
 * Keeps a paged search for events, together with the one event that is picked from it. INIT stores
 * the filter and any earlier pick, `searchEvents` and `loadMoreEventsSearchResult` then request
 * pages with the filter found in the state, and the reducers keep the picked event on top of the
 * rows. So INIT has to come before the first request.
 */
import { type EventSearchFilter, SearchEventDocument, type SearchEventQuery } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import {
  type CursorList,
  cursorActionCreators,
  cursorReducers,
  type PageReply,
  pageParam,
  toPage,
} from '../kit/cursorList';
import { set, slice } from '../kit/slice';
import { currentTeamId } from '../shared/paths';

export type EventSearchResult = SearchEventQuery['searchEvent']['edges'][number]['node'];

/** The search for an event to link pictures and videos to. */
interface SearchEventsState extends CursorList<EventSearchResult> {
  filter: EventSearchFilter;
  /** What is picked in the open calendar, and not applied yet. */
  pickedPeriod?: Pick<EventSearchFilter, 'from' | 'to'>;
  /** Listed first, even if the filter excludes it. */
  selectedEvent?: EventSearchResult;
}
const initial = (): SearchEventsState => ({ filter: {}, loading: false, loaded: false, data: [], pageInfo: {} });

/**
 * Taken out of the rest because the slice wraps both, to treat the selected event in each page
 * before the rows are stored.
 */
const { LOAD_SUCCESS, LOAD_MORE_SUCCESS, ...rows } = cursorReducers<EventSearchResult, SearchEventsState>();
type Reply = PageReply<EventSearchResult>;
/** A page without the selected event, or with it in first place. */
const withSelected = ({ data }: Reply, first: EventSearchResult[], selected?: EventSearchResult): Reply => ({
  data: { ...data, rows: [...first, ...data.rows.filter(({ id }) => id !== selected?.id)] },
});

const search = slice('searchEvents', initial, {
  ...rows,
  INIT: (s, { filter, selectedEvent }: Pick<SearchEventsState, 'filter' | 'selectedEvent'>) =>
    set(s, { filter, selectedEvent }),
  // With event 7 selected, a first page of 3, 7, 9 is stored as 7, 3, 9.
  LOAD_SUCCESS: (s, reply: Reply) =>
    LOAD_SUCCESS(s, withSelected(reply, s.selectedEvent ? [s.selectedEvent] : [], s.selectedEvent)),
  // On a later page the event is only left out, since the first page has put it on top already.
  LOAD_MORE_SUCCESS: (s, reply: Reply) => LOAD_MORE_SUCCESS(s, withSelected(reply, [], s.selectedEvent)),
  // A second tap on the same event unselects it, and an id that isn't among the loaded rows leaves
  // nothing selected.
  SELECT_EVENT: (s, { id }: { id: number }) =>
    set(s, { selectedEvent: s.selectedEvent?.id === id ? undefined : s.data.find((row) => row.id === id) }),
  CLEAR_EVENT: { selectedEvent: undefined },
  CLEAR_EVENTS: initial,
});

export { search as searchEventsSlice };

export const initSearchEvents = (filter: EventSearchFilter, selectedEvent?: EventSearchResult) =>
  search.INIT({ filter, selectedEvent });
export const selectEventSearchResult = (id: number) => search.SELECT_EVENT({ id });
export const clearSelectedEventSearchResult = () => search.CLEAR_EVENT();
export const clearSearchEvents = () => search.CLEAR_EVENTS();

export const { fetch: searchEvents, fetchMore: loadMoreEventsSearchResult } = cursorActionCreators<EventSearchResult>(
  search,
  (s) => s.searchEvents,
  async (s, after) => {
    const variables = { filter: s.searchEvents.filter, pageParam: pageParam(after, 20) };
    return toPage((await request(SearchEventDocument, variables, currentTeamId(s))).searchEvent, (row) => row);
  },
);
