/*
 * Taps days in sequence, starting from an empty period, and compares the two resulting ends as ISO
 * strings with their UTC offsets.
 */
import { inZone } from '../../../test/timeZone';
import { applyDayTap, type Period } from './period';

const tap = (...days: string[]) => days.reduce<Period>(applyDayTap, {});

test.each([
  ['one day', ['2026-03-05'], undefined, '2026-03-05T23:59:59+01:00'],
  // The clock changes within it.
  ['two days', ['2026-03-05', '2026-03-30'], '2026-03-05T00:00:00+01:00', '2026-03-30T23:59:59+02:00'],
  ['the other way round', ['2026-03-05', '2026-02-28'], '2026-02-28T00:00:00+01:00', '2026-03-05T23:59:59+01:00'],
  ['the same day twice', ['2026-03-05', '2026-03-05'], '2026-03-05T00:00:00+01:00', '2026-03-05T23:59:59+01:00'],
  ['a third tap begins anew', ['2026-03-05', '2026-03-06', '2026-03-09'], undefined, '2026-03-09T23:59:59+01:00'],
])('%s', (_, days, from, to) => {
  // `toEqual` treats an undefined `from` like a missing one, which is what a first or third tap
  // returns.
  inZone('Europe/Berlin', () => expect(tap(...days)).toEqual({ from, to }));
});
