import dayjs from 'dayjs';
import { local } from '@/utils/dates';

/** The day that a month calendar selects as it turns its page: today in its own month, else the first. */
export function neighbouringMonth(by: 1 | -1, shown: { selectedDate?: string; today?: string }): string {
  const first = dayjs(shown.selectedDate).add(by, 'month').startOf('month');
  return shown.today && first.isSame(shown.today, 'month') ? shown.today : local(first);
}
