import dayjs from 'dayjs';

type Unit = 'day' | 'minute';

/**
 * A span whose start or end was set to another moment. The end never lies before the start: where it would, the other
 * side moves along, by as many days where another day was picked, else so that the span keeps its length. Of `wholeDays`
 * the times don't count, though they are kept: on one and the same day nothing lies before anything else.
 */
export function moveSpan(
  from: Date,
  to: Date,
  side: 'from' | 'to',
  moment: Date,
  unit: Unit = 'minute',
  wholeDays = false,
) {
  const [moved, other] = side === 'from' ? [from, to] : [to, from];
  const isWrong = side === 'from' ? moment > other : moment < other;
  const isSameDay = wholeDays && dayjs(moment).isSame(other, 'day');
  const along = isSameDay ? moment : dayjs(other).add(dayjs(moment).diff(moved, unit), unit).toDate();
  const rest = isWrong ? along : other;
  return side === 'from' ? { from: moment, to: rest } : { from: rest, to: moment };
}
