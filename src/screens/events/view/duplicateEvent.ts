import type { EventRecord } from '@/api/records';
import type { ScreenContext } from '@/navigation/screen';
import { showInSchedule } from './showInSchedule';

/** Opens the form for a new event with a copy of this one, without its files. */
export function duplicateEvent(context: ScreenContext, event: EventRecord) {
  return context.navigator.showModal('addEvent', {
    fill() {
      context.actions.change('event.formData', { ...event, id: 0 });
      context.actions.change('event.equipment', event.equipment);
    },
    onSaved: (copy) => showInSchedule(context, copy),
  });
}
