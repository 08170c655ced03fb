import type { EventRecord } from '@/api/records';
import { openNewEvent } from '@/navigation/openers/openNewEvent';
import type { ScreenContext } from '@/navigation/screen';
import { isIndividual } from '@/sports/team';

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

export function editEvent(context: ScreenContext, event: EventRecord) {
  const { actions, getState, navigator } = context;
  copyToForm(context, event);
  actions.clearFiles();
  actions.readFiles(event.files);
  if (isIndividual(getState().currentTeam)) {
    actions.setSelectedPlayers([]);
    actions.setSelectedOpponentPlayers([]);
    actions.fetchPlayers();
    actions.fetchOpponentPlayers();
    actions.fetchTeamMembers();
    actions.fetchOpponentMembers();
  }
  void navigator.showModal('editEvent', { eventId: event.id });
}

export function editPrivacy(context: ScreenContext, event: EventRecord) {
  copyToForm(context, event);
  void context.navigator.showBottomModal('EditEventPublishStatusModal');
}

function copyToForm({ actions, getState }: ScreenContext, event: EventRecord) {
  if (getState().event.data !== event) actions.selectEvent(event);
  actions.setEventFormData();
}
