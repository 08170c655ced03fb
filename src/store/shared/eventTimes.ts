// The start and end of a new event, and of one that no longer takes whole days.
import dayjs, { type ConfigType } from 'dayjs';
import { toLocalISOString } from '@/utils/dates';

export interface Times {
  startsAt: string;
  endsAt: string;
  allDay: boolean;
}

/** One hour, starting at the next full hour. */
export const nextHour = (now?: ConfigType): Times => hourFrom(dayjs(now).add(1, 'hour').startOf('hour'));

/** The same times on another day, given as "2026-12-31": by the clock, also where that day has 23 or 25 hours. */
export const hourOfDay = (day: string, now?: ConfigType): Times => hourFrom(dayjs(day).hour(dayjs(now).hour() + 1));

/** The times of an event that no longer takes whole days: those that it had before, or else from the next full hour. */
export function timesOfDay(from: string, to: string, hours = 1, now?: ConfigType): [string, string] {
  const hadTimes = !dayjs(from).isSame(to) && dayjs(to).second() !== 59;
  if (hadTimes) return [from, to];
  const start = Math.min(dayjs(now).hour() + 1, 23 - hours); // still on the same day
  const at = (day: string, hour: number) => toLocalISOString(dayjs(day).startOf('day').hour(hour));
  return [at(from, start), at(to, start + hours)];
}

/** A date that the team voted on. Either time may be missing. */
export interface VotedDate {
  date: ConfigType;
  startsAt: ConfigType | null;
  endsAt: ConfigType | null;
}
export function timesOfVotedDate({ date, startsAt, endsAt }: VotedDate): Times {
  if (startsAt)
    return {
      startsAt: toLocalISOString(startsAt),
      endsAt: toLocalISOString(endsAt ?? later(startsAt, 1)),
      allDay: false,
    };
  if (endsAt) return { startsAt: toLocalISOString(later(endsAt, -1)), endsAt: toLocalISOString(endsAt), allDay: false };
  return { startsAt: toLocalISOString(date), endsAt: toLocalISOString(date), allDay: true };
}

const hourFrom = (start: dayjs.Dayjs): Times => ({
  startsAt: toLocalISOString(start),
  endsAt: toLocalISOString(later(start, 1)),
  allDay: false,
});
const later = (time: ConfigType, hours: number) => dayjs(time).add(hours, 'hour');
