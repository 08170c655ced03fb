/*
 * Keeps the next events for the home screen, together with the flag for its reminder banner. A
 * load and a refresh send the same request but report through separate flags, so either can finish
 * while the other is still running. Both replace the rows with a sorted copy. Deletions and likes
 * are applied to the rows in place of a new request, and clearing drops everything except the
 * banner flag.
 */
import type { EventRecord } from '@/api/records';
import { hint } from '../kit/hint';
import { read } from '../kit/read';
import { cancelsRequests, set, slice, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { type LikeState, withRowLike } from '../shared/likes';
import { teamRequest } from '../shared/paths';

/** The upcoming events on the home screen. */
interface UpcomingsState {
  loading: boolean;
  /**
   * A refresh that succeeds sets this as well, even if no load has.
   */
  loaded: boolean;
  refreshing: boolean;
  /**
   * True from a successful refresh until the next one starts or fails.
   */
  refreshed: boolean;
  data: EventRecord[];
  /** Whether the banner that suggests a first event may be shown. */
  showReminder: boolean;
  error?: unknown;
}
const initial = (): UpcomingsState => ({
  loading: false,
  loaded: false,
  refreshing: false,
  refreshed: false,
  data: [],
  showReminder: false,
});

/** Sorted by start; at the same start an event comes before a game. */
const inOrder = (rows: EventRecord[] = []) =>
  [...rows].sort((a, b) => Date.parse(a.startsAt) - Date.parse(b.startsAt) || a.eventType.localeCompare(b.eventType));

/**
 * Gives the actions longer names than the reducer keys: `LOAD` becomes
 * `kolvane/upcomings/LOAD_UPCOMING_EVENTS`.
 */
const type = (name: string) => `kolvane/upcomings/${name}`;
const upcomings = slice(
  'upcomings',
  initial,
  {
    LOAD: { loading: true, loaded: false },
    // A reply without `data` counts as an empty list, by the default in `inOrder`.
    LOAD_SUCCESS: (s, { data }: { data?: EventRecord[] }) =>
      set(s, { loading: false, loaded: true, data: inOrder(data) }),
    LOAD_FAIL: storeError({ loading: false }), // a refresh may have loaded them meanwhile
    REFRESH: { refreshing: true, refreshed: false },
    // Leaves `loading` alone, since a load may still be on its way.
    REFRESH_SUCCESS: (s, { data }: { data?: EventRecord[] }) =>
      set(s, { loaded: true, refreshing: false, refreshed: true, data: inOrder(data) }),
    REFRESH_FAIL: storeError({ refreshing: false, refreshed: false }),
    // An id that is not in the list removes no row.
    DELETE_UPCOMING_EVENT: (s, { id }: { id: number }) =>
      set(s, { loading: false, loaded: true, data: s.data.filter((row) => row.id !== id) }),
    CHANGE_UPCOMINGS_LIKE_STATE: (s, { data }: { data: LikeState }) => set(s, { data: withRowLike(s.data, data) }),
    SHOWN_REMINDER: { showReminder: true },
    HIDE_REMINDER: { showReminder: false },
    SET_SHOWN_REMINDER: { showReminder: false },
    CLEAR: cancelsRequests((s) => set(initial(), { showReminder: s.showReminder })),
  },
  {
    LOAD: type('LOAD_UPCOMING_EVENTS'),
    LOAD_SUCCESS: type('LOAD_UPCOMING_EVENTS_SUCCESS'),
    LOAD_FAIL: type('LOAD_UPCOMING_EVENTS_FAIL'),
    REFRESH: type('REFRESH_UPCOMING_EVENTS'),
    REFRESH_SUCCESS: type('REFRESH_UPCOMING_EVENTS_SUCCESS'),
    REFRESH_FAIL: type('REFRESH_UPCOMING_EVENTS_FAIL'),
    DELETE_UPCOMING_EVENT: 'kolvne/upcomings/DELETE_UPCOMING_EVENT',
  },
);

export { upcomings as upcomingsSlice };

/**
 * Shared by both reads, so that a refresh can't ask for a different number of events than the
 * load.
 */
const next = { ...teamRequest('upcomingEvents?limit=10'), refuse: null };
export const fetchFeedUpcomingEvents = (): Thunk => read(upcomings, { begin: 'LOAD', ...next });
export const refreshFeedUpcomingEvents = (): Thunk => read(upcomings, { begin: 'REFRESH', ...next });
export const deleteFeedUpcomingEvent = (id: number) => upcomings.DELETE_UPCOMING_EVENT({ id });
/**
 * Takes the count before the flag; the reducer gets them by name.
 */
export const changeUpcomingsLikeState = (id: number, count: number, liked: boolean) =>
  upcomings.CHANGE_UPCOMINGS_LIKE_STATE({ data: { id, liked, count } });
export const clearUpcomings = () => upcomings.CLEAR();

/**
 * Ties the stored hint to the banner flag: `show` raises it, while `hide` and `close` are separate
 * actions that both lower it.
 */
export const [getShowCreateEventReminderWidget, setShowCreateEventReminderWidget] = hint(
  'isShownCreateEventReminderWidget',
  { show: upcomings.SHOWN_REMINDER, hide: upcomings.HIDE_REMINDER, close: upcomings.SET_SHOWN_REMINDER },
);
