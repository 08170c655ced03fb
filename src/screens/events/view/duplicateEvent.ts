import type { EventRecord } from '@/api/records';
import { copyToForm } from '@/navigation/openers/editEvent';
import { openNewEvent } from '@/navigation/openers/openNewEvent';
import type { ScreenContext } from '@/navigation/screen';

/** Opens the form for a new event with a copy of this one, without its files. */
export function duplicateEvent(context: ScreenContext, event: EventRecord) {
  context.actions.clearChoice();
  return openNewEvent(context, () => copyToForm(context, event));
}
