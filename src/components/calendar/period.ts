import dayjs from 'dayjs';
import { dayText, local } from '@/utils/dates';

/** A date range. Either end may be open. */
export interface Period {
  from?: string | null;
  to?: string | null;
}

/** Applies a tap on a day: the first selects it, the second completes the range, the third starts over. */
export function withDay({ from, to }: Period, day: string): Period {
  if (from || !to) return { to: local(dayjs(day).startOf('day')) };
  const [first, last] = [dayText(to), day].sort();
  return { from: local(dayjs(first).startOf('day')), to: local(dayjs(last).endOf('day')) };
}

/** The first and last day. With only one end set, both are that day. */
export const endsOf = ({ from, to }: Period) => [from ?? to, to ?? from].map((end) => (end ? dayText(end) : undefined));
