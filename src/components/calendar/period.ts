import dayjs from 'dayjs';
import { formatDay, toLocalISOString } from '@/utils/dates';

/** A date range. Either end may be open. */
export interface Period {
  from?: string | null;
  to?: string | null;
}

/** Applies a tap on a day: the first selects it, the second completes the range, the third starts over. */
export function applyDayTap({ from, to }: Period, day: string): Period {
  if (from || !to) return { to: toLocalISOString(dayjs(day).endOf('day')) };
  const [first, last] = [formatDay(to), day].sort();
  return { from: toLocalISOString(dayjs(first).startOf('day')), to: toLocalISOString(dayjs(last).endOf('day')) };
}

/** The first and last day. With only one end set, both are that day. */
export const periodBounds = ({ from, to }: Period) =>
  [from ?? to, to ?? from].map((end) => (end ? formatDay(end) : undefined));
