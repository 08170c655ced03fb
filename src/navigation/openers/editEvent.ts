import type { EventRecord } from '@/api/records';
import { isIndividual } from '@/sports/team';
import { ActiveForm } from '@/store/shared/activeForm';
import type { ScreenContext } from '../screen';

export function editEvent(context: ScreenContext, event: EventRecord) {
  const { actions, getState, navigator } = context;
  copyToForm(context, event);
  actions.change('activeForm', ActiveForm.Event);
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
  return navigator.showModal('editEvent', { eventId: event.id });
}

/** A score has the publish level of its game; `of` only chooses the sheet's texts. */
export function editPrivacy(context: ScreenContext, event: EventRecord, of: 'Event' | 'Score' = 'Event') {
  copyToForm(context, event);
  void context.navigator.showBottomModal(`Edit${of}PublishStatusModal`);
}

export function copyToForm({ actions, getState }: ScreenContext, event: EventRecord) {
  if (getState().event.data !== event) actions.selectEvent(event);
  actions.setEventFormData();
}
