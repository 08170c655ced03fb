import type { EventRecord } from '@/api/records';
import { openNewEvent } from '@/screens/kit/roads/openNewEvent';
import type { Walker } from '@/screens/kit/screen';
import { isIndividual } from '@/sports/team';

/** Opens the form for a new event: on that day at the next full hour, or at the next full hour of today. */
export function addEvent({ actions, navigator }: Walker, day?: string) {
  actions.clearTeamMembers();
  actions.clearOpponentMembers();
  actions.clearChoice();
  return openNewEvent({ actions, navigator }, () => day && actions.createEventFromEvents(day));
}

/** Opens the form for a new event with a copy of this one, without its files. */
export function duplicateEvent(walker: Walker, event: EventRecord) {
  walker.actions.clearChoice();
  return openNewEvent(walker, () => copyToForm(walker, event));
}

export function editEvent(walker: Walker, event: EventRecord) {
  const { actions, getState, navigator } = walker;
  copyToForm(walker, event);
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

export function editPrivacy(walker: Walker, event: EventRecord) {
  copyToForm(walker, event);
  void walker.navigator.showBottomModal('EditEventPublishStatusModal');
}

function copyToForm({ actions, getState }: Walker, event: EventRecord) {
  if (getState().event.data !== event) actions.selectEvent(event);
  actions.setEventFormData();
}
