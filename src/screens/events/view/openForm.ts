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

/** The same filled in as that event is, but for its files. */
export function duplicateEvent(walker: Walker, event: EventRecord) {
  walker.actions.clearChoice();
  return openNewEvent(walker, () => hold(walker, event));
}

export function editEvent(walker: Walker, event: EventRecord) {
  const { actions, getState, navigator } = walker;
  hold(walker, event);
  actions.clearFiles();
  actions.readFiles(event.files);
  if (isIndividual(getState().currentTeam)) {
    actions.fetchPlayers();
    actions.fetchOpponentPlayers();
    actions.fetchTeamMembers();
    actions.fetchOpponentMembers();
  }
  void navigator.showModal('editEvent');
}

export function editPrivacy(walker: Walker, event: EventRecord) {
  hold(walker, event);
  void walker.navigator.showBottomModal('EditEventPublishStatusModal');
}

/** The forms change the event on show; on its own page it already is. */
function hold({ actions, getState }: Walker, event: EventRecord) {
  if (getState().event.data !== event) actions.selectEvent(event);
  actions.setEventFormData();
}
