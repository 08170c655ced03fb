/*
 * Shows the all-day switch above the start and end pickers, which offer times only while the
 * switch is off. A tap on the switch replaces both ends in the form.
 */
import { SwitchRow } from '@/components/fields';
import { DateRangeRows } from '@/screens/shared/dates/DateRow';
import { useAllDaySwitch } from '@/screens/shared/dates/useAllDaySwitch';
import { useAppStore, useStore } from '@/store/kit/hooks';

/** The rows for the start and the end of the event in the form. */
export function EventTimeRows() {
  const { actions } = useAppStore();
  const { allDay, startsAt, endsAt } = useStore(({ event }) => event.formData);
  const timesAfterSwitch = useAllDaySwitch();
  const followAllDay = (isAllDay: boolean) => {
    // Starts from the times now in the form. Switching off and on again brings back the earlier
    // days, unless the times were changed in between.
    const [from, to] = timesAfterSwitch(isAllDay, [startsAt, endsAt]);
    actions.change('event.formData.startsAt', from);
    actions.change('event.formData.endsAt', to);
  };
  return (
    <>
      <SwitchRow model="event.formData.allDay" label="allDay" onChanged={followAllDay} />
      <DateRangeRows from="event.formData.startsAt" to="event.formData.endsAt" time={!allDay} />
    </>
  );
}
