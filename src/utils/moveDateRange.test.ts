/*
 * Checks how a range reacts when one of its sides is set, and how an end behaves whose day was
 * picked before its time. Most cases use local times without an offset, as the results are the
 * same in whatever zone the tests run. Only the change to summer time needs a fixed zone.
 */
import dayjs from 'dayjs';
import { inZone } from '../../test/timeZone';
import { endOnDay, moveDateRange } from './moveDateRange';

const at = (text: string) => new Date(`2026-${text}:00`);

test.each([
  ['an end is moved inside', '01-01T10:00', '01-01T12:00', 'to', '01-01T11:00', 'minute', '01-01T10:00', '01-01T11:00'],
  [
    'a start passes the end',
    '01-01T10:00',
    '01-01T12:00',
    'from',
    '01-01T13:30',
    'minute',
    '01-01T13:30',
    '01-01T15:30',
  ],
  [
    'an end passes the start',
    '01-01T10:00',
    '01-01T12:00',
    'to',
    '01-01T09:00',
    'minute',
    '01-01T07:00',
    '01-01T09:00',
  ],
  [
    'a short event goes to another day',
    '01-01T10:00',
    '01-01T12:00',
    'from',
    '01-03T10:00',
    'day',
    '01-03T10:00',
    '01-03T12:00',
  ],
  [
    'a camp goes to another day',
    '01-01T10:00',
    '01-03T12:00',
    'from',
    '01-05T10:00',
    'day',
    '01-05T10:00',
    '01-07T12:00',
  ],
] as const)('%s', (_, from, to, side, moment, unit, newFrom, newTo) => {
  // In the second row the start goes from 10:00 to 13:30, past the end at 12:00, so the end moves
  // by the same 210 minutes to 15:30.
  expect(moveDateRange(at(from), at(to), side, at(moment), unit)).toEqual({ from: at(newFrom), to: at(newTo) });
});

test('an end on the start’s day waits there for its time', () => {
  expect(endOnDay(at('01-01T01:00'), at('01-01T10:00'))).toEqual(at('01-01T10:00'));
  expect(endOnDay(at('01-01T12:00'), at('01-01T10:00'))).toEqual(at('01-01T12:00'));
  expect(endOnDay(at('01-02T01:00'), at('01-01T10:00'))).toEqual(at('01-02T01:00'));
});

test('whole days end on the day that was picked, whatever the hidden times are', () => {
  // The picked midnight lies before 23:00 of the same day. Without the last argument, the start
  // would move back by three days, as the end does from the 4th to the 1st.
  const moved = moveDateRange(at('01-01T23:00'), at('01-04T00:00'), 'to', at('01-01T00:00'), 'day', true);
  expect(moved).toEqual({ from: at('01-01T00:00'), to: at('01-01T00:00') });
});

test.each([
  // Daylight saving time starts that night: a move by days keeps the clock times, a move by minutes the duration.
  ['day', '2026-03-27T10:00:00+01:00', '2026-03-28T12:00:00+01:00', '2026-03-29T10:00:00+02:00', '2026-03-30T12:00'],
  ['minute', '2026-03-27T22:00:00+01:00', '2026-03-28T02:00:00+01:00', '2026-03-28T22:00:00+01:00', '2026-03-29T03:00'],
] as const)('over the change to summer time, by the %s', (unit, from, to, moment, end) => {
  inZone('Europe/Berlin', () => {
    const moved = moveDateRange(new Date(from), new Date(to), 'from', new Date(moment), unit);
    // Both ends move by one or two days' worth of units. 02:00 plus 1440 minutes reads 03:00, as
    // that night skips an hour; two calendar days keep 12:00.
    expect(dayjs(moved.to).format('YYYY-MM-DDTHH:mm')).toBe(end);
  });
});
