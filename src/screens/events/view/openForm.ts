import type { EventRecord } from '@/api/records';
import { copyToForm } from '@/navigation/openers/editEvent';
import { openNewEvent } from '@/navigation/openers/openNewEvent';
import type { ScreenContext } from '@/navigation/screen';

/** Opens the form for a new event: on that day at the next full hour, or at the next full hour of today. */
export function addEvent({ actions, navigator }: ScreenContext, day?: string) {
  actions.clearTeamMembers();
  actions.clearOpponentMembers();
  actions.clearChoice();
  return openNewEvent({ actions, navigator }, () => day && actions.createEventFromEvents(day));
}

/** Opens the form for a new event with a copy of this one, without its files. */
export function duplicateEvent(context: ScreenContext, event: EventRecord) {
  context.actions.clearChoice();
  return openNewEvent(context, () => copyToForm(context, event));
}
