import type { EventRecord } from '@/api/records';
import { openNewEvent } from '@/navigation/openers/openNewEvent';
import type { ScreenContext } from '@/navigation/screen';

/** Opens the form for a new event with a copy of this one, without its files. */
export function duplicateEvent({ actions, navigator }: ScreenContext, event: EventRecord) {
  actions.clearChoice();
  return openNewEvent({ actions, navigator }, () => actions.change('event.formData', event));
}
