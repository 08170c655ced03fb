import dayjs from 'dayjs';
import type { ScheduleDate } from '@/store/feed/schedule';
import { local, timeText } from '@/utils/dates';

export type Bound = 'startsAt' | 'endsAt';

/** The default gap between start and end, in minutes. */
const USUAL = 60;

/** Sets a date's start or end time. If they would cross, the other one moves too. */
export function withTime(entry: ScheduleDate, bound: Bound, picked: Date): ScheduleDate {
  const other = bound === 'startsAt' ? 'endsAt' : 'startsAt';
  const isSet = (one: Bound) => entry[`${one}Format`] !== '';
  const next = { ...entry, [bound]: local(picked), [`${bound}Format`]: timeText(picked) };
  const isCrossed = dayjs(next.endsAt).isBefore(next.startsAt);
  if (!isSet(other) || !isCrossed) return next;
  const length = isSet(bound) ? dayjs(entry.endsAt).diff(entry.startsAt, 'minute') : USUAL;
  const moved = dayjs(picked).add(bound === 'startsAt' ? length : -length, 'minute');
  return { ...next, [other]: local(moved), [`${other}Format`]: timeText(moved) };
}
