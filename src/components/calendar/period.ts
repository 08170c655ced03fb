import dayjs from 'dayjs';
import { dayText, local } from '@/utils/dates';

/** From when to when; either may be open. */
export interface Period {
  from?: string | null;
  to?: string | null;
}

/** What a tap on a day makes of it: the first names a day, the second completes the period, a third begins anew. */
export function withDay({ from, to }: Period, day: string): Period {
  if (from || !to) return { to: local(dayjs(day).startOf('day')) };
  const [first, last] = [dayText(to), day].sort();
  return { from: local(dayjs(first).startOf('day')), to: local(dayjs(last).endOf('day')) };
}

/** Its first and last day; of a period with one end that day alone. */
export const endsOf = ({ from, to }: Period) => [from ?? to, to ?? from].map((end) => (end ? dayText(end) : undefined));
