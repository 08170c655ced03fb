import { ActiveForm } from '@/store/shared/activeForm';
import type { ScreenContext } from '../screen';

type Context = Pick<ScreenContext, 'actions' | 'navigator'>;

/** Opens an empty form for a new event. `fill` sets initial values. */
export function openNewEvent({ actions, navigator }: Context, fill?: () => unknown) {
  actions.clearEventForm();
  actions.clearMatchOfferFormData();
  actions.clearFiles();
  // An abandoned form may have left these behind.
  actions.resetEventRepetitionSettings();
  actions.setSelectedPlayers([]);
  actions.setSelectedOpponentPlayers([]);
  fill?.();
  actions.change('activeForm', ActiveForm.Event);
  return navigator.showModal('addEvent');
}

/** For an "add" button: the event begins at the next full hour, on the given day or today. */
export function addEvent({ actions, navigator }: Context, day?: string) {
  actions.clearTeamMembers();
  actions.clearOpponentMembers();
  actions.clearChoice();
  return openNewEvent({ actions, navigator }, () => day && actions.createEventFromEvents(day));
}
