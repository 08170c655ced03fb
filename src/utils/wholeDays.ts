// An all-day event lasts from the start of its first day to the end of its last one, by its team's clock. Everybody sees
// the same days by their own clock.
import dayjs from 'dayjs';
import type { NullBool } from '@/api/records';
import { formatDay, toLocalISOString } from './dates';
import { readTeamClock, toTeamTime } from './teamClock';

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;
const QUARTER_MS = HOUR_MS / 4;
/** Added to midnight anywhere from Hawaii to New Zealand, this gives a time of the same date in UTC. */
const HOURS_INTO_UTC_DAY = 13;

/** The whole days from the one of `from` to the one of `to`, as a team in this time zone stores them. */
export const wholeDays = (from: string, to: string, timeZone: string | undefined): [string, string] => [
  toTeamTime(`${formatDay(from)}T00:00:00`, timeZone),
  toTeamTime(`${formatDay(to)}T23:59:59`, timeZone),
];

/** The date of a time that is midnight somewhere. */
const dayOfMidnight = (time: string) =>
  new Date(Date.parse(time) + HOURS_INTO_UTC_DAY * HOUR_MS).toISOString().slice(0, 10);
const dayAtHome = (time: string) => readTeamClock(time).slice(0, 10);

/** The same days by this phone's clock. What was saved without whole days keeps the days on which it begins and ends. */
function localDays(from: string, to: string): [string, string] {
  const isWhole = new Date(to).getSeconds() === 59;
  const first = dayjs(isWhole ? dayOfMidnight(from) : dayAtHome(from));
  const days = Math.round((Date.parse(to) - Date.parse(from)) / DAY_MS);
  const last = isWhole ? first.add(days - 1, 'day') : dayjs(dayAtHome(to));
  return [toLocalISOString(first.startOf('day')), toLocalISOString(last.endOf('day'))];
}

/**
 * By this phone's clock, a time that stands for a day: it begins a day at the team's home. Results don't say whether their
 * times do.
 */
function localDayTime(time: string): string {
  const shown = readTeamClock(time);
  return shown.endsWith('T00:00:00') ? toLocalISOString(shown) : time;
}

/** By this phone's clock, the start of a birthday or founding date, which is midnight where it was entered. */
function localDate(time: string): string {
  const isMidnight = Date.parse(time) % QUARTER_MS === 0;
  return toLocalISOString(dayjs(isMidnight ? dayOfMidnight(time) : dayAtHome(time)));
}

const TIMES = [
  ['startsAt', 'endsAt'],
  ['eventStartsAt', 'eventEndsAt'],
] as const;

const isTime = (value: unknown): value is string => typeof value === 'string' && !Number.isNaN(Date.parse(value));

function change(record: Record<string, unknown>, fields: readonly string[], toLocal: (time: string) => string) {
  for (const field of fields) {
    const time = record[field];
    if (isTime(time)) record[field] = toLocal(time);
  }
}

/** Gives the days in a reply that everybody shares their dates by this phone's clock. */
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
  else if (isTime(startsAt) && isTime(endsAt)) [record.startsAt, record.endsAt] = localDays(startsAt, endsAt);
  else change(record, ['gameStartsAt', 'startsAt'], localDayTime);
  change(record, ['birthday', 'foundedAt'], localDate);
  for (const inner of Object.values(record)) withLocalDays(inner);
}
