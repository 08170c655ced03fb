import { openEvent } from '@/navigation/openers/openEvent';
import type { ScreenContext } from '@/navigation/screen';
import type { AgendaItem } from '@/store/calendar/days';

/** Opens an agenda entry: an event, with the calendar's record, or a match offer. */
export function openAgendaItem(context: ScreenContext, { id, eventType }: AgendaItem) {
  const { actions, getState, navigator } = context;
  if (eventType === 'matchOffer') {
    actions.fetchMatchOffer(String(id));
    return navigator.push('matchOfferDetail');
  }
  const event = getState().calendar.data.find((one) => one.id === id);
  return event && event.eventType !== 'matchOffer' && openEvent(context, event, { from: 'Calendar' });
}
