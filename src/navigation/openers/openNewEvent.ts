import { ActiveForm } from '@/store/shared/activeForm';
import type { ScreenContext } from '../screen';

/** Opens an empty form for a new event. `fill` sets initial values. */
export function openNewEvent(
  { actions, navigator }: Pick<ScreenContext, 'actions' | 'navigator'>,
  fill?: () => unknown,
) {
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
