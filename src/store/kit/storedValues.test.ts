/*
 * Runs hasValues on one stored value per row with two typed ones: the first must count as stored,
 * the second must not.
 */
import { toLocalISOString } from '@/utils/dates';
import { hasValues } from './storedValues';

const at = (time: string) => toLocalISOString(`2027-03-04T${time}`);
// At a day's end only the date counts, so 14:00 matches 23:59:59; other times match to the minute,
// so 20 seconds more still pass.
test.each([
  ['a number', 17, '17', '18'],
  ['a text', { Valid: true, String: 'One\r\nTwo' }, 'One\nTwo ', 'One'],
  ['nothing', { Valid: false, String: '' }, undefined, 'One'],
  ['a place that was picked from a list', { id: 1, name: 'Park' }, { id: 1, name: 'Park', selected: true }, { id: 2 }],
  ['rows', [{ id: 1, count: 3 }], [{ id: 1 }], [{ id: 1 }, { id: 2 }]],
  ['an emptied list', null, [], [{ id: 1 }]],
  ['the end of a day', at('23:59:59'), at('14:00:00'), '2027-03-07T14:00:00Z'],
  ['a time', at('14:00:00'), at('14:00:20'), at('15:00:00')],
])('%s is stored as it was typed', (_, stored, typed, other) => {
  expect([typed, other].map((value) => hasValues({ field: stored }, { field: value }))).toEqual([true, false]);
});
