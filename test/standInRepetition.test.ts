/** The dates that the stand-in gives a repeating event. */
import { getRecurrences } from '../standin/events/repetition.ts';

const HOUR = 3_600_000;
test.each([
  // The clocks change on 29 March, and the training stays at half past six.
  ['Europe/Berlin', '2026-03-18T18:30:00+01:00', 'repetitionWeek', [], '25 Mar 18:30, 1 Apr 18:30, 8 Apr 18:30'],
  ['Europe/Berlin', '2026-03-27T18:30:00+01:00', 'repetitionDay', [], '28 Mar 18:30, 29 Mar 18:30, 30 Mar 18:30'],
  // Thursday and Saturday morning where it is planned; at the team's home it is still the day before.
  [
    'America/New_York',
    '2026-06-04T08:00:00+09:00',
    'repetitionWeek',
    [4, 6],
    '5 Jun 19:00, 10 Jun 19:00, 12 Jun 19:00',
  ],
])('%s: from %s on, %s %j', (timeZone, startsAt, repetitionType, weekDays, expected) => {
  const start = Date.parse(startsAt);
  const event = { startsAt: new Date(start).toISOString(), endsAt: new Date(start + HOUR).toISOString() };
  const body = { startsAt, repetitionType, period: 1, weekDays: JSON.stringify(weekDays) };
  const days = getRecurrences(event, body, timeZone).map(({ startsAt: at, endsAt }) => {
    expect(Date.parse(endsAt) - Date.parse(at)).toBe(HOUR);
    const text = new Date(at).toLocaleString('en-GB', {
      timeZone,
      day: 'numeric',
      month: 'short',
      hour: '2-digit',
      minute: '2-digit',
    });
    return text.replace(',', '').replace(' at', '');
  });
  expect(days.slice(0, 3).join(', ')).toBe(expected);
});
