import type { Walker } from '../kit/screen';

/** Opens the calendar to add days to the vote on show. */
export function addDates({ actions, navigator }: Pick<Walker, 'actions' | 'navigator'>) {
  actions.clearSchedule();
  actions.change('schedule.mode', 'ADD_CHOICE');
  return navigator.showModal('selectScheduleToAdd');
}
