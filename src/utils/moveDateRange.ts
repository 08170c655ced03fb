import dayjs from 'dayjs';

type Unit = 'day' | 'minute';

/**
 * Sets the start or the end of a range to `moment`. If the end would then precede the start, the other side moves by
 * the same number of `unit`s. With `wholeDays`, a conflict within one day just sets both sides to `moment`.
 */
export function moveDateRange(from: Date, to: Date, side: 'from' | 'to', moment: Date, unit: Unit, wholeDays = false) {
  const [moved, other] = side === 'from' ? [from, to] : [to, from];
  const isReversed = side === 'from' ? moment > other : moment < other;
  const isSameDay = wholeDays && dayjs(moment).isSame(other, 'day');
  const shifted = isSameDay ? moment : dayjs(other).add(dayjs(moment).diff(moved, unit), unit).toDate();
  const otherSide = isReversed ? shifted : other;
  return side === 'from' ? { from: moment, to: otherSide } : { from: otherSide, to: moment };
}

/**
 * The end after its day was picked, with the time that it had before. If that is too early on the start's day, it becomes the
 * start's, until the user picks another one.
 */
export const endOnDay = (picked: Date, from: Date) =>
  dayjs(picked).isSame(from, 'day') && picked < from ? from : picked;
