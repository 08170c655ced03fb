import dayjs from 'dayjs';
import type { ScheduleDate } from '@/store/feed/schedule';
import { formatTimeOfDay, toLocalISOString } from '@/utils/dates';

export type Bound = 'startsAt' | 'endsAt';

/** The default gap between start and end, in minutes. */
const DEFAULT_DURATION_MINUTES = 60;

/** Sets a date's start or end time, or removes it. If they would cross, the other one moves too. */
export function withTime(entry: ScheduleDate, bound: Bound, picked: Date | undefined): ScheduleDate {
  if (!picked) return { ...entry, [`${bound}Format`]: '' };
  const other = bound === 'startsAt' ? 'endsAt' : 'startsAt';
  const isSet = (one: Bound) => entry[`${one}Format`] !== '';
  const next = { ...entry, [bound]: toLocalISOString(picked), [`${bound}Format`]: formatTimeOfDay(picked) };
  const isCrossed = dayjs(next.endsAt).isBefore(next.startsAt);
  if (!isSet(other) || !isCrossed) return next;
  const length = isSet(bound) ? dayjs(entry.endsAt).diff(entry.startsAt, 'minute') : DEFAULT_DURATION_MINUTES;
  const moved = dayjs(picked).add(bound === 'startsAt' ? length : -length, 'minute');
  return { ...next, [other]: toLocalISOString(moved), [`${other}Format`]: formatTimeOfDay(moved) };
}
