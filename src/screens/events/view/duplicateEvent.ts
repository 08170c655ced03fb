import type { EventRecord } from '@/api/records';
import type { ScreenContext } from '@/navigation/screen';

/** Opens the form for a new event with a copy of this one, without its files. */
export function duplicateEvent({ actions, navigator }: ScreenContext, event: EventRecord) {
  return navigator.showModal('addEvent', { fill: () => actions.change('event.formData', event) });
}
