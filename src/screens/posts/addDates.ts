import type { Walker } from '../kit/screen';

/** Opens the calendar to add dates to a schedule vote. */
export function addDates({ actions, navigator }: Pick<Walker, 'actions' | 'navigator'>, postId: number) {
  actions.clearSchedule();
  actions.change('schedule.mode', 'ADD_CHOICE');
  return navigator.showModal('selectScheduleToAdd', { postId });
}
