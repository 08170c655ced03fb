// An all-day event lasts from the start of its first day to the end of its last one, by its team's clock. Everybody sees
// the same days by their own clock.
import dayjs from 'dayjs';
import type { NullBool } from '@/api/records';
import { formatDay, toLocalISOString } from './dates';
import { readTeamClock, toTeamTime } from './teamClock';

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;
/** Added to midnight anywhere from Hawaii to New Zealand, this gives a time of the same date in UTC. */
const HOURS_INTO_UTC_DAY = 13;

/** The whole days from the one of `from` to the one of `to`, as they are stored. */
export const wholeDays = (from: string, to: string): [string, string] => [
  toTeamTime(`${formatDay(from)}T00:00:00`),
  toTeamTime(`${formatDay(to)}T23:59:59`),
];

/** The same days by this phone's clock. Events saved without whole days keep the days on which they begin and end here. */
function localDays(from: string, to: string): [string, string] {
  const isWhole = new Date(to).getSeconds() === 59;
  const first = isWhole ? new Date(Date.parse(from) + HOURS_INTO_UTC_DAY * HOUR_MS).toISOString().slice(0, 10) : from;
  const days = Math.round((Date.parse(to) - Date.parse(from)) / DAY_MS);
  const last = isWhole ? dayjs(first).add(days - 1, 'day') : dayjs(to);
  return [toLocalISOString(dayjs(first).startOf('day')), toLocalISOString(last.endOf('day'))];
}

/**
 * By this phone's clock, a time that stands for a day: it begins or ends a day at the team's home. Results and seasons
 * don't say whether their times do.
 */
function localDayTime(time: string): string {
  const shown = readTeamClock(time);
  return /T(00:00:00|23:59:59)$/.test(shown) ? toLocalISOString(shown) : time;
}

const TIMES = [
  ['startsAt', 'endsAt'],
  ['eventStartsAt', 'eventEndsAt'],
] as const;

const isTime = (value: unknown): value is string => typeof value === 'string' && !Number.isNaN(Date.parse(value));

/** Gives the days in a reply that the whole team shares their dates by this phone's clock. */
export function withLocalDays(value: unknown): void {
  if (!value || typeof value !== 'object') return;
  const record = value as Record<string, unknown>;
  const { allDay, date, startsAt, endsAt } = record;
  if (allDay !== undefined) {
    const isAllDay = typeof allDay === 'object' ? (allDay as NullBool | null)?.Bool : allDay;
    for (const [from, to] of isAllDay ? TIMES : []) {
      const [start, end] = [record[from], record[to]];
      if (isTime(start) && isTime(end)) [record[from], record[to]] = localDays(start, end);
    }
    return; // of an event's season only the name is shown
  }
  // A date to vote for has its time of day, if any, in the other two.
  if (isTime(date) && date.includes('T')) record.date = startsAt || endsAt || toLocalISOString(readTeamClock(date));
  else
    for (const field of ['gameStartsAt', 'startsAt', 'endsAt']) {
      const time = record[field];
      if (isTime(time)) record[field] = localDayTime(time);
    }
  for (const inner of Object.values(record)) withLocalDays(inner);
}
