// An all-day event lasts from the start of its first day to the end of its last one, by the clock of whoever saved it.
// Everybody else sees the same days by their own clock.
import dayjs from 'dayjs';
import type { NullBool } from '@/api/records';
import { toLocalISOString } from './dates';

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;
/** Added to midnight anywhere from Hawaii to New Zealand, this gives a time of the same date in UTC. */
const HOURS_INTO_UTC_DAY = 13;

/** The whole days from the one of `from` to the one of `to`. */
export const wholeDays = (from: string, to: string): [string, string] => [
  toLocalISOString(dayjs(from).startOf('day')),
  toLocalISOString(dayjs(to).endOf('day')),
];

/** The same days by this phone's clock. Events saved without whole days keep the days on which they begin and end here. */
function localDays(from: string, to: string): [string, string] {
  if (new Date(to).getSeconds() !== 59) return wholeDays(from, to);
  const date = new Date(Date.parse(from) + HOURS_INTO_UTC_DAY * HOUR_MS).toISOString().slice(0, 10);
  const days = Math.round((Date.parse(to) - Date.parse(from)) / DAY_MS);
  return wholeDays(
    date,
    dayjs(date)
      .add(days - 1, 'day')
      .format(),
  );
}

const TIMES = [
  ['startsAt', 'endsAt'],
  ['eventStartsAt', 'eventEndsAt'],
] as const;

/** Gives the all-day events in a reply their days by this phone's clock. */
export function withLocalDays(value: unknown): void {
  if (!value || typeof value !== 'object') return;
  const record = value as Record<string, unknown>;
  const { allDay } = record;
  const isAllDay = typeof allDay === 'object' ? (allDay as NullBool | null)?.Bool : allDay === true;
  for (const [from, to] of isAllDay ? TIMES : [])
    if (record[from] && record[to]) [record[from], record[to]] = localDays(String(record[from]), String(record[to]));
  for (const inner of Object.values(record)) withLocalDays(inner);
}
