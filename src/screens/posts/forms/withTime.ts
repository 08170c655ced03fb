import dayjs from 'dayjs';
import type { ScheduleDate } from '@/store/feed/schedule';
import { formatDay, formatTimeOfDay, toLocalISOString } from '@/utils/dates';

export type Bound = 'startsAt' | 'endsAt';

/** The default gap between start and end, in minutes. */
const DEFAULT_DURATION_MINUTES = 60;

/**
 * Sets a date's start or end time, or removes it. If they would cross, the other one moves too. The start stays on its day,
 * and an end after midnight is on the next one.
 */
export function withTime(entry: ScheduleDate, bound: Bound, picked: Date | undefined): ScheduleDate {
  const onDay = (time: string) => dayjs(`${formatDay(entry.startsAt)}T${time}`);
  // Without a start, the end is on the date itself.
  if (!picked)
    return { ...entry, [`${bound}Format`]: '', endsAt: toLocalISOString(onDay(formatTimeOfDay(entry.endsAt))) };
  const other = bound === 'startsAt' ? 'endsAt' : 'startsAt';
  const isSet = (one: Bound) => entry[`${one}Format`] !== '';
  const next = { ...entry, [bound]: toLocalISOString(picked), [`${bound}Format`]: formatTimeOfDay(picked) };
  if (!isSet(other)) return { ...next, [bound]: toLocalISOString(onDay(next[`${bound}Format`])) };
  if (dayjs(next.endsAt).isBefore(next.startsAt)) {
    const length = isSet(bound) ? dayjs(entry.endsAt).diff(entry.startsAt, 'minute') : DEFAULT_DURATION_MINUTES;
    const moved = dayjs(picked).add(bound === 'startsAt' ? length : -length, 'minute');
    next[`${other}Format`] = formatTimeOfDay(moved);
  }
  const { startsAtFormat: start, endsAtFormat: end } = next;
  const endsAt = onDay(end).add(end < start ? 1 : 0, 'day');
  return { ...next, startsAt: toLocalISOString(onDay(start)), endsAt: toLocalISOString(endsAt) };
}
