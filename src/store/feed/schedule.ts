/*
 * Collects the dates that a schedule poll will offer and tracks the month its calendar shows.
 * Picking a day or copying a stored choice appends a candidate, which holds raw values for sending
 * next to formatted ones for display. `describeDate` reduces a date to a comparable text, so that
 * picked dates can be matched with stored choices.
 */
import dayjs from 'dayjs';
import type { ChoiceRecord } from '@/api/records';
import { formatDay, formatTimeOfDay, toLocalISOString } from '@/utils/dates';
import { set, slice } from '../kit/slice';
import { dayInAdjacentMonth } from '../shared/dayInAdjacentMonth';

/** A date to vote for. */
export interface ScheduleDate {
  date: string;
  dateFormat: string;
  startsAt: string;
  /** "10:30", or empty for no time, whatever `startsAt` holds. */
  startsAtFormat: string;
  endsAt: string;
  endsAtFormat: string;
}

interface ScheduleState {
  dates: ScheduleDate[];
  /** The calendar shows this date's month. */
  selectedDate?: string;
  today?: string;
}
const initial = (): ScheduleState => ({ dates: [] });

/**
 * Without a time the raw field falls back to the day itself, and only the empty format tells the
 * two apart. A candidate for 3 May without times has that day in `startsAt` and '' in
 * `startsAtFormat`.
 */
const candidate = (date: string, format: string, startsAt?: string | null, endsAt?: string | null): ScheduleDate => ({
  date,
  dateFormat: dayjs(date).format(format),
  startsAt: startsAt ?? date,
  startsAtFormat: startsAt ? formatTimeOfDay(startsAt) : '',
  endsAt: endsAt ?? date,
  endsAtFormat: endsAt ? formatTimeOfDay(endsAt) : '',
});

type StoredDate = Pick<ChoiceRecord, 'date' | 'startsAt' | 'endsAt'>;

/** A vote can have several times of one day. */
export const describeDate = ({ date, startsAt, endsAt }: StoredDate) =>
  [formatDay(date), ...[startsAt, endsAt].map((time) => time && formatTimeOfDay(time))].join();

const schedule = slice('schedule', initial, {
  // Reads the clock at each call. Until the first clear, both days are undefined.
  CLEAR: () => ({ ...initial(), selectedDate: toLocalISOString(dayjs()), today: toLocalISOString(dayjs()) }),
  /** A day can be picked twice, for different times. */
  SELECT_DATE: (s, { selectedDate }: { selectedDate: string }) =>
    set(s, {
      selectedDate,
      dates: dayjs(selectedDate).isBefore(dayjs(), 'day')
        ? s.dates
        : [...s.dates, candidate(selectedDate, 'MM/DD (dd)')],
    }),
  // Goes by position, because the same day may be listed twice. An index outside the list removes
  // nothing.
  DELETE_DATE: (s, { index }: { index: number }) => set(s, { dates: s.dates.filter((_, i) => i !== index) }),
  // Moves the calendar only; the picked dates stay.
  PREV_MONTH: (s) => set(s, { selectedDate: dayInAdjacentMonth(-1, s) }),
  NEXT_MONTH: (s) => set(s, { selectedDate: dayInAdjacentMonth(1, s) }),
  // Appends a copy with the choice's times and, unlike a picked day, takes past days too.
  SELECT_EDIT_CHOICE: (s, { choice: { date = '', startsAt, endsAt } }: { choice: StoredDate }) =>
    set(s, { selectedDate: date, dates: [...s.dates, candidate(date, 'YYYY/MM/DD(dd)', startsAt, endsAt)] }),
});

export { schedule as scheduleSlice };

export const clearSchedule = () => schedule.CLEAR();
export const selectScheduleDate = (selectedDate: string) => schedule.SELECT_DATE({ selectedDate });
export const deleteScheduleDate = (index: number) => schedule.DELETE_DATE({ index });
export const prevScheduleMonth = () => schedule.PREV_MONTH();
export const nextScheduleMonth = () => schedule.NEXT_MONTH();
export const selectEditChoiceSchedule = (choice: StoredDate) => schedule.SELECT_EDIT_CHOICE({ choice });
