import dayjs, { type ConfigType } from 'dayjs';
import { GetMatchOffersWithinPeriodDocument } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import type { EventRecord } from '@/api/records';
import { get } from '@/api/rest';
import { t } from '@/i18n/t';
import { toLocalISOString } from '@/utils/dates';
import { type Failed, refreshActions, unlessLoaded } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice, storeError } from '../kit/slice';
import type { Actions, RootState, Thunk } from '../kit/types';
import { dayInAdjacentMonth } from '../shared/dayInAdjacentMonth';
import { type LikeState, withRowLike } from '../shared/likes';
import { currentTeamId, teamPath } from '../shared/paths';
import {
  type AgendaItem,
  type CalendarDot,
  type CalendarOffer,
  type CalendarRecord,
  dayKey,
  groupByDay,
  type MonthRange,
  mergeMonthRanges,
  monthsAround,
  toCalendarOffers,
} from './days';

/** The events and match offers of the months viewed so far, also grouped by day. */
interface CalendarState {
  loading?: boolean;
  loaded: boolean;
  refreshing: boolean;
  updatedAt?: number;
  error?: unknown;
  data: CalendarRecord[];
  /** Keyed by day, like "2026-12-31". */
  eventDates: Record<string, { dots: CalendarDot[] }>;
  /** Keyed by day. A loaded day without events has an empty list; a day that isn't loaded has no key. */
  agendaItems: Record<string, AgendaItem[]>;
  selectedAgendaDay: string;
  eventsViewMode: 'calendar' | 'list';
  /** The months that are loaded or loading. Each load requests all of them, so that deleted events disappear. */
  months?: MonthRange;
  /** `months` falls back to these when a load fails, so that scrolling asks for the others again. */
  loadedMonths?: MonthRange;
  selectedDate: string;
  today: string;
}
const initial = (): CalendarState => ({
  loaded: false,
  refreshing: false,
  data: [],
  eventDates: {},
  agendaItems: {},
  selectedAgendaDay: dayKey(dayjs()),
  eventsViewMode: 'calendar',
  selectedDate: toLocalISOString(dayjs()),
  today: toLocalISOString(dayjs()),
});

const isOffer = ({ eventType }: CalendarRecord) => eventType === 'matchOffer';
interface LoadAction {
  months: MonthRange;
}
const startLoad =
  (fields: Partial<CalendarState>) =>
  (s: CalendarState, { months }: LoadAction) =>
    set(s, { ...fields, error: undefined, months });
const withRecords = (s: CalendarState, data: CalendarRecord[]) =>
  set(s, { data, updatedAt: Date.now(), ...(s.loadedMonths && groupByDay(data, s.loadedMonths)) });

const calendar = slice('calendar', initial, {
  LOAD: startLoad({ loading: true }),
  LOAD_SUCCESS: (s, { data }: { data: EventRecord[] }) =>
    withRecords(set(s, { loading: false, loaded: true, loadedMonths: s.months }), [...s.data.filter(isOffer), ...data]),
  LOAD_FAIL: (s, { error }: Failed) => set(s, { loading: false, loaded: false, months: s.loadedMonths, error }),
  LOAD_MORE: startLoad({}),
  LOAD_MORE_FAIL: (s) =>
    set(s, { loading: false, months: s.loadedMonths, error: { message: t('fetchMoreEventsFail') } }),
  REFRESH: startLoad({ refreshing: true }),
  REFRESH_DONE: { refreshing: false },
  LOAD_MATCH_OFFER: { error: undefined },
  LOAD_MATCH_OFFER_SUCCESS: (s, { data }: { data: CalendarOffer[] }) =>
    // Most teams have no offers, and working out the days is slow.
    data.length || s.data.some(isOffer)
      ? withRecords(s, [...s.data.filter((record) => !isOffer(record)), ...data])
      : set(s, { updatedAt: Date.now() }),
  LOAD_MATCH_OFFER_FAIL: storeError({}),
  REFRESH_MATCH_OFFER: { refreshing: true, error: undefined },
  REFRESH_MATCH_OFFER_DONE: { refreshing: false },
  SELECT_AGENDA_DAY: (s, { selectedAgendaDay }: { selectedAgendaDay: string }) => set(s, { selectedAgendaDay }),
  /** Whoever was looking at today does so on the next day, too. */
  START_DAY: (s, { today }: { today: string }) => {
    const isToday = s.selectedAgendaDay === dayKey(s.today);
    return set(s, { today, selectedAgendaDay: isToday ? dayKey(today) : s.selectedAgendaDay });
  },
  SET_MODE: (s, { mode }: { mode: CalendarState['eventsViewMode'] }) => set(s, { eventsViewMode: mode }),
  PREV_MONTH: (s) => set(s, { selectedDate: dayInAdjacentMonth(-1, s) }),
  NEXT_MONTH: (s) => set(s, { selectedDate: dayInAdjacentMonth(1, s) }),
  CHANGE_CALENDAR_EVENT_LIKE_STATE: (s, { data }: { data: LikeState }) => set(s, { data: withRowLike(s.data, data) }),
  CLEAR: initial,
});

export { calendar as calendarSlice };

/** The argument of the calendar component's callbacks. */
interface Day {
  dateString: string;
}
export const selectAgendaDay = ({ dateString }: Day) => calendar.SELECT_AGENDA_DAY({ selectedAgendaDay: dateString });
/** Tells the calendar the time, as phones keep the app in memory for days. */
export const updateToday = (): Thunk<void> => (dispatch, getState) => {
  const today = toLocalISOString(dayjs());
  if (dayKey(today) !== dayKey(getState().calendar.today)) dispatch(calendar.START_DAY({ today }));
};
export const setEventsViewMode = (mode: CalendarState['eventsViewMode']) => calendar.SET_MODE({ mode });
export const clearEvents = () => calendar.CLEAR();
export const prevMonth = () => calendar.PREV_MONTH();
export const nextMonth = () => calendar.NEXT_MONTH();
export const changeCalendarEventLikeState = (id: number, count: number, liked: boolean) =>
  calendar.CHANGE_CALENDAR_EVENT_LIKE_STATE({ data: { id, liked, count } });

/** The months to request: those around this day, and all that were requested before. */
const monthsToLoad = (s: RootState, around: ConfigType, back = 1, forward = 1) =>
  mergeMonthRanges(monthsAround(around, back, forward), s.calendar.months);

/** The offers of these months are loaded after the events. */
const eventsRequest = (months: MonthRange) => ({
  with: { months },
  need: currentTeamId,
  refuse: null,
  send: (s: RootState) => {
    const from = encodeURIComponent(months.from);
    const to = encodeURIComponent(months.to);
    const all = `limit=${Number.MAX_SAFE_INTEGER}&offset=0`;
    return get(teamPath(s, `events?q=&${all}&eventType=&from=${from}&to=${to}`));
  },
  then: (_: unknown, actions: Actions): unknown => actions.fetchCalendarMatchOffers(),
});
export const fetchEvents = (): Thunk => (dispatch, getState) =>
  dispatch(read(calendar, { begin: 'LOAD', ...eventsRequest(monthsToLoad(getState(), dayjs())) }));
export const fetchEventsIfNeeded = () => unlessLoaded((s) => s.calendar, fetchEvents);
export const refreshEvents = (): Thunk => (dispatch, getState) =>
  dispatch(
    read(calendar, {
      ...refreshActions,
      ...eventsRequest(monthsToLoad(getState(), getState().calendar.selectedAgendaDay)),
      then: (_, actions) => Promise.all([actions.fetchCalendarMatchOffers(), actions.fetchEventDayWeathers()]),
    }),
  );
/** Loads more when the user moves to another month, in either direction. */
export const fetchMorePastEventsOrRefresh =
  ({ dateString }: Day): Thunk =>
  (dispatch, getState) =>
    dispatch(
      read(calendar, {
        begin: 'LOAD_MORE',
        ...eventsRequest(monthsToLoad(getState(), dateString, 2, 3)),
        ok: 'LOAD_SUCCESS',
      }),
    );
export const fetchMoreUpcomingEventsOnScroll = fetchMorePastEventsOrRefresh;

const offersRequest = (months: MonthRange) =>
  ({
    need: currentTeamId,
    send: async (s: RootState) => {
      const variables = {
        fromDate: dayjs(months.from).toISOString(),
        toDate: dayjs(months.to).toISOString(),
        size: 999,
      };
      const reply = await request(GetMatchOffersWithinPeriodDocument, variables, currentTeamId(s));
      return reply.getMatchOffersWithinPeriod.flatMap(toCalendarOffers);
    },
    ok: 'LOAD_MATCH_OFFER_SUCCESS',
    fail: 'LOAD_MATCH_OFFER_FAIL',
  }) as const;
export const fetchCalendarMatchOffers = (): Thunk => (dispatch, getState) =>
  dispatch(read(calendar, { begin: 'LOAD_MATCH_OFFER', ...offersRequest(monthsToLoad(getState(), dayjs())) }));
export const refreshCalendarMatchOffers = (): Thunk => (dispatch, getState) =>
  dispatch(
    read(calendar, {
      begin: 'REFRESH_MATCH_OFFER',
      ...offersRequest(monthsToLoad(getState(), getState().calendar.selectedAgendaDay)),
      end: 'REFRESH_MATCH_OFFER_DONE',
    }),
  );
export const fetchMorePastCalendarMatchOffers =
  ({ dateString }: Day): Thunk =>
  (dispatch, getState) =>
    dispatch(
      read(calendar, { begin: 'LOAD_MATCH_OFFER', ...offersRequest(monthsToLoad(getState(), dateString, 2, 3)) }),
    );
export const fetchMoreUpcomingCalendarMatchOffers = fetchMorePastCalendarMatchOffers;
