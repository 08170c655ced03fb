/*
 * Sets one side of a span per row and compares both resulting ends. The rows name the side, the
 * new moment and the unit in which the other side would follow.
 */
import { moveSpan } from './moveSpan';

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
    '01-03T10:00',
  ],
  [
    'a camp goes to another day',
    '01-01T10:00',
    '01-03T12:00',
    'from',
    '01-05T10:00',
    'day',
    '01-05T10:00',
    '01-07T10:00',
  ],
] as const)('%s', (_, from, to, side, moment, unit, newFrom, newTo) => {
  // An end set from 12:00 to 09:00 passes the start at 10:00, so the start goes back by the same
  // 180 minutes, to 07:00.
  expect(moveSpan(at(from), at(to), side, at(moment), unit)).toEqual({ from: at(newFrom), to: at(newTo) });
});
