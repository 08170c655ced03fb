import { openEvent } from '@/screens/kit/roads/openEvent';
import type { Walker } from '@/screens/kit/screen';
import type { AgendaItem } from '@/store/calendar/days';

/** Opens an agenda entry: an event, with the calendar's record, or a match offer. */
export function open(walker: Walker, { id, eventType }: AgendaItem) {
  const { actions, getState, navigator } = walker;
  if (eventType === 'matchOffer') {
    actions.fetchMatchOffer(String(id));
    return navigator.push('matchOfferDetail');
  }
  const event = getState().calendar.data.find((one) => one.id === id);
  return event && event.eventType !== 'matchOffer' && openEvent(walker, event, { from: 'Calendar' });
}
