import type { ScreenContext } from '@/navigation/screen';

/** Opens the calendar to add dates to a schedule vote. */
export function addDates({ actions, navigator }: Pick<ScreenContext, 'actions' | 'navigator'>, postId: number) {
  actions.clearSchedule();
  return navigator.showModal('selectScheduleToAdd', { postId });
}
