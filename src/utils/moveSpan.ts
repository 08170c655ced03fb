import dayjs from 'dayjs';

type Unit = 'day' | 'minute';

/**
 * A span whose start or end was set to another moment. The end never lies before the start: where it would, the other
 * side moves along, and the span keeps its length in whole units. Of `wholeDays` the times don't count, though they are
 * kept: on one and the same day nothing lies before anything else.
 */
export function moveSpan(
  from: Date,
  to: Date,
  side: 'from' | 'to',
  moment: Date,
  unit: Unit = 'minute',
  wholeDays = false,
) {
  const isSameDay = wholeDays && dayjs(moment).isSame(side === 'from' ? to : from, 'day');
  const length = isSameDay ? 0 : dayjs(to).diff(from, unit);
  if (side === 'from') return { from: moment, to: moment > to ? dayjs(moment).add(length, unit).toDate() : to };
  return { from: moment < from ? dayjs(moment).subtract(length, unit).toDate() : from, to: moment };
}
