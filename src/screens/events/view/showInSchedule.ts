import type { EventRecord } from '@/api/records';
import type { ScreenContext } from '@/navigation/screen';
import { dayKey } from '@/store/calendar/days';
import { isEventOver } from '@/utils/eventDates';

/** Values of `activeEventTab`: places among the segments of EventsTabs.tsx. */
const [UPCOMING, PAST] = [0, 2];

/** Turns the events tab to the day or the list that holds a new event. Else its user would look for it in vain. */
export function showInSchedule({ actions, getState }: ScreenContext, event: EventRecord) {
  if (getState().calendar.eventsViewMode === 'calendar')
    actions.selectAgendaDay({ dateString: dayKey(event.startsAt) });
  else actions.change('activeEventTab', isEventOver(event) ? PAST : UPCOMING);
}
