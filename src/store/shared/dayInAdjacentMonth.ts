import dayjs from 'dayjs';
import { toLocalISOString } from '@/utils/dates';

/** The day to select when a calendar moves to the previous or next month: today if it is in it, else the 1st. */
export function dayInAdjacentMonth(by: 1 | -1, shown: { selectedDate?: string; today?: string }): string {
  const first = dayjs(shown.selectedDate).add(by, 'month').startOf('month');
  return shown.today && first.isSame(shown.today, 'month') ? shown.today : toLocalISOString(first);
}
