/*
 * Checks the start and end times for new events, for events on a calendar day, for voted dates and
 * for events that stop taking whole days. Wherever the current time matters, the case passes its
 * own, so no result hangs on when the tests run. Cases that expect an offset run within `inZone`.
 */
import { inZone } from '../../../test/timeZone';
import { hourOfDay, nextHour, timesOfDay, timesOfVotedDate } from './eventTimes';

const span = ({ startsAt, endsAt }: { startsAt: string; endsAt: string }) => `${startsAt} ${endsAt}`;

// `nextHour` adds an hour before it rounds down: in spring 01:10 becomes 03:10, then 03:00. In
// autumn start and end read the same and differ only by offset.
test.each([
  ['Asia/Tokyo', '2026-05-01T14:37', '2026-05-01T15:00:00+09:00 2026-05-01T16:00:00+09:00'],
  ['Asia/Tokyo', '2026-05-01T23:30', '2026-05-02T00:00:00+09:00 2026-05-02T01:00:00+09:00'],
  ['Asia/Kolkata', '2026-12-31T22:59', '2026-12-31T23:00:00+05:30 2027-01-01T00:00:00+05:30'],
  // The clock goes from 2 to 3 in spring, and from 3 to 2 in autumn.
  ['Europe/Berlin', '2026-03-29T01:10', '2026-03-29T03:00:00+02:00 2026-03-29T04:00:00+02:00'],
  ['Europe/Berlin', '2026-10-25T01:10', '2026-10-25T02:00:00+02:00 2026-10-25T02:00:00+01:00'],
])('%s, %s: a new event takes the next full hour', (zone, now, expected) => {
  inZone(zone, () => expect(span(nextHour(now))).toBe(expected));
});

// Only the hour of the clock counts: 23:10 gives hour 24, which is midnight of the next day.
// Adding 15 hours to midnight instead would give 16:00 on the spring day and 14:00 on the autumn
// one.
test.each([
  ['Asia/Tokyo', '2026-05-09', '14:37', '2026-05-09T15:00:00+09:00 2026-05-09T16:00:00+09:00'],
  ['Asia/Tokyo', '2026-05-09', '23:10', '2026-05-10T00:00:00+09:00 2026-05-10T01:00:00+09:00'],
  ['Europe/Berlin', '2026-03-29', '14:37', '2026-03-29T15:00:00+02:00 2026-03-29T16:00:00+02:00'],
  ['Europe/Berlin', '2026-10-25', '14:37', '2026-10-25T15:00:00+01:00 2026-10-25T16:00:00+01:00'],
])('%s, %s: an event of a calendar day keeps the clock', (zone, day, clock, expected) => {
  inZone(zone, () => expect(span(hourOfDay(day, `2026-01-01T${clock}`))).toBe(expected));
});

// A single missing time is put one hour from the other, even across midnight.
test.each([
  [null, null, true, '2026-05-09T00:00:00+09:00 2026-05-09T00:00:00+09:00'],
  ['2026-05-09T23:30:00+09:00', null, false, '2026-05-09T23:30:00+09:00 2026-05-10T00:30:00+09:00'],
  [null, '2026-05-09T10:00:00+09:00', false, '2026-05-09T09:00:00+09:00 2026-05-09T10:00:00+09:00'],
  ['2026-05-09T10:00:00Z', '2026-05-09T12:00:00Z', false, '2026-05-09T19:00:00+09:00 2026-05-09T21:00:00+09:00'],
])('a voted day from %s to %s', (startsAt, endsAt, allDay, expected) => {
  inZone('Asia/Tokyo', () => {
    const times = timesOfVotedDate({ date: '2026-05-09', startsAt, endsAt });
    expect([times.allDay, span(times)]).toEqual([allDay, expected]);
  });
});

test.each([
  ['its former times', '09T18:00:00', '09T20:30:00', '09T18:00:00', '09T20:30:00'],
  ['two hours in place of no length', '09T00:00:00', '09T00:00:00', '09T15:00:00', '09T17:00:00'],
  ['both its days', '09T00:00:00', '10T23:59:59', '09T15:00:00', '10T17:00:00'],
])('an event that no longer takes whole days gets %s', (_, from, to, ...expected) => {
  // With two hours to fit in, the start is the smaller of 14 + 1 and 23 - 2, so 15.
  const times = timesOfDay(`2026-05-${from}`, `2026-05-${to}`, 2, '2026-01-01T14:37');
  // Cuts out day and clock without the offset, as no zone is set here.
  expect(times.map((time) => time.slice(8, 19))).toEqual(expected);
});

test('an event that loses its whole days shortly before midnight stays on its day', () => {
  // Hour 24 is capped at 23 - 1 = 22.
  const times = timesOfDay('2026-05-09T00:00:00', '2026-05-09T23:59:59', 1, '2026-01-01T23:30');
  expect(times.map((time) => time.slice(8, 19))).toEqual(['09T22:00:00', '09T23:00:00']);
});
