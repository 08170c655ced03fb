/*
 * Tries out the calendars, the weekday picker and the weather card with sample data. The dates are
 * counted from today, so the marks and entries stay close to the current day whenever the page is
 * opened. Selections live in local state and are lost when the page closes. The agenda is a
 * separate page with its own selected day.
 */
import dayjs from 'dayjs';
import { useState } from 'react';
import { View } from 'react-native';
import { Agenda } from '@/components/calendar/Agenda';
import { MonthCalendar } from '@/components/calendar/MonthCalendar';
import { PeriodCalendar } from '@/components/calendar/PeriodCalendar';
import { showSnackbar } from '@/components/feedback/snackbar';
import { WeekdaysSelect } from '@/components/fields/WeekdaysSelect';
import { Form, Section } from '@/components/layout/Form';
import { ValueRow } from '@/components/rows/Row';
import { WeatherObservationView } from '@/components/weather/WeatherObservationView';
import { formatDay } from '@/utils/dates';

/**
 * Gives day strings in formatDay's default form. They serve as selected days, marks and object
 * keys alike, so these all have to come from the same format.
 */
const inDays = (days: number) => formatDay(dayjs().add(days, 'day'));
const observed = {
  locationName: 'Alder Park',
  temp: 18.4,
  weatherCode: 100,
  humidity: 62,
  windDirection: 4,
  windSpeed: 3.1,
  isForecast: false,
};

/** Calendars and weather. */
export function Days() {
  const [weekdays, setWeekdays] = useState<readonly number[]>([0, 3]);
  const [marked, setMarked] = useState([inDays(1), inDays(8)]);
  const [month, setMonth] = useState(inDays(0));
  const toggle = (day: number, isOn: boolean) =>
    setWeekdays(isOn ? [...weekdays, day] : weekdays.filter((other) => other !== day));
  // Moves by whole months from the selected day. Day.js cuts a day that doesn't exist to the
  // month's end, so 31 January plus 1 gives the last day of February.
  const turn = (months: number) => setMonth(formatDay(dayjs(month).add(months, 'month')));
  return (
    <Form>
      <Section title="event">
        <WeekdaysSelect selected={weekdays} fixed={[0]} onToggle={toggle} />
      </Section>
      <MonthCalendar
        selected={month}
        marked={marked}
        onSelect={(day) => setMarked([...marked, day])}
        onPrev={() => turn(-1)}
        onNext={() => turn(1)}
      />
      <PeriodCalendar handleApply={({ from }) => showSnackbar(from ?? '')} />
      <WeatherObservationView of={observed} isCard />
    </Form>
  );
}

const mark = { key: 'game', eventType: 'game', title: 'League game' } as const;
/**
 * The keys are worked out once, when the module loads. The empty array is a day that is known to
 * have no entries, next to two days with one each.
 */
const items = {
  [inDays(0)]: [{ id: 1, eventType: 'event' }],
  [inDays(1)]: [],
  [inDays(2)]: [{ id: 2, eventType: 'game' }],
};

/** A page of its own, because it scrolls itself. */
export function Agendas() {
  const [day, setDay] = useState(inDays(0));
  return (
    <View style={{ flex: 1 }}>
      <Agenda
        items={items}
        marks={{ [inDays(2)]: { dots: [mark] } }}
        selected={day}
        row={({ eventType }) => <ValueRow label={{ text: eventType }} />}
        onDay={setDay}
        onMonth={() => {}}
        onToday={() => {}}
      />
    </View>
  );
}
