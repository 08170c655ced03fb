import { openEvent } from '@/navigation/openers/openEvent';
import { openMatchOffer } from '@/navigation/openers/openMatchOffer';
import type { ScreenContext } from '@/navigation/screen';
import type { AgendaItem } from '@/store/calendar/days';

/** Opens an agenda entry: an event, with the calendar's record, or a match offer. */
export function openAgendaItem(context: ScreenContext, { id, eventType }: AgendaItem) {
  if (eventType === 'matchOffer') return openMatchOffer(context, String(id));
  const event = context.getState().calendar.data.find((one) => one.id === id);
  return event && event.eventType !== 'matchOffer' && openEvent(context, event, { from: 'Calendar' });
}
