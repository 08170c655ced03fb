import type { EventRecord } from '@/api/records';
import type { ScreenContext } from '@/navigation/screen';
import { revealEvent } from '@/screens/shared/events/useEventList';
import { dayKey } from '@/store/calendar/days';
import { isEventOver } from '@/utils/eventDates';

/** Values of `activeEventTab`: places among the segments of EventsTabs.tsx. */
const [UPCOMING, PAST] = [0, 2];

/** Turns the events tab to the day or the list that holds a new event. Else its user would look for it in vain. */
export function showInSchedule(context: ScreenContext, event: EventRecord) {
  const { actions, getState } = context;
  if (getState().calendar.eventsViewMode === 'calendar')
    return void actions.selectAgendaDay({ dateString: dayKey(event.startsAt) });
  const isOver = isEventOver(event);
  actions.change('activeEventTab', isOver ? PAST : UPCOMING);
  revealEvent(event, isOver ? 'pastEvents' : 'upcomingEvents', context);
}
