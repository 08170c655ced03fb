/*
 * Checks `withTime` with a table of single changes, then with changes in sequence around midnight.
 * `entry` builds a date from two time texts, and the results are compared as texts and as dates.
 */
import dayjs from 'dayjs';
import { toLocalISOString } from '@/utils/dates';
import { type Bound, withTime } from './withTime';

const at = (time: string) => dayjs(`2030-06-02T${time}`);
/**
 * An empty time still gets 10:00 as its date, with an empty text to mark it as unset.
 */
const entry = (from: string, to: string) => ({
  date: toLocalISOString(at('10:00')),
  dateFormat: '06/02 (Su)',
  startsAt: toLocalISOString(at(from || '10:00')),
  startsAtFormat: from,
  endsAt: toLocalISOString(at(to || '10:00')),
  endsAtFormat: to,
});

// Columns are start, end, changed bound, picked time and result. In the second row 10:00 - 12:00
// lasts 120 minutes, so a start at 13:00 moves the end to 15:00.
test.each<[string, string, Bound, string, string]>([
  ['10:00', '12:00', 'endsAt', '13:30', '10:00 - 13:30'],
  ['10:00', '12:00', 'startsAt', '13:00', '13:00 - 15:00'],
  ['10:00', '12:00', 'endsAt', '09:00', '07:00 - 09:00'],
  ['23:00', '23:30', 'startsAt', '23:45', '23:45 - 00:15'],
  ['22:00', '', 'endsAt', '00:30', '23:30 - 00:30'],
  ['', '', 'startsAt', '18:00', '18:00 - '],
  ['18:00', '', 'startsAt', '19:00', '19:00 - '],
  ['18:00', '', 'endsAt', '17:00', '16:00 - 17:00'],
  ['', '09:00', 'startsAt', '11:00', '11:00 - 12:00'],
])('%s - %s with %s at %s is %s', (from, to, bound, picked, expected) => {
  const next = withTime(entry(from, to), bound, at(picked).toDate());
  expect(`${next.startsAtFormat} - ${next.endsAtFormat}`).toBe(expected);
  // Compares the dates, as the texts can't tell: 00:15 sorts before 23:45 but is on the next day.
  if (next.startsAtFormat && next.endsAtFormat) expect(dayjs(next.endsAt).isAfter(next.startsAt)).toBe(true);
  expect(dayjs(next.startsAt).isSame(next.date, 'day')).toBe(true);
});

test('an end after midnight is back on the date once it is moved to before that, or has no start', () => {
  const late = withTime(entry('23:00', '23:30'), 'startsAt', at('23:45').toDate());
  // `late` ends at 00:15 on the next day, so this picks 23:50 on that day too. The end must come
  // back to the first day, 5 minutes after 23:45.
  const next = withTime(late, 'endsAt', dayjs(late.endsAt).hour(23).minute(50).toDate());
  expect(dayjs(next.endsAt).diff(next.startsAt, 'minute')).toBe(5);
  const withoutStart = withTime(late, 'startsAt', undefined);
  expect(dayjs(withoutStart.endsAt).isSame(late.date, 'day')).toBe(true);
});
