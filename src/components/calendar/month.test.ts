import { inZone } from '../../../test/timeZone';
import { daysOfWeek, monthOf, weekCount, weekIndex } from './month';

test.each([
  // A month of four weeks, one of six, and the week in which the clock changes.
  ['Asia/Tokyo', '2026-02-28', 4, 3, '2026-02-22', '2026-02-28'],
  ['Asia/Tokyo', '2026-08-31', 6, 5, '2026-08-30', '2026-09-05'],
  ['America/Los_Angeles', '2026-11-01', 5, 0, '2026-11-01', '2026-11-07'],
  ['America/Los_Angeles', '2027-01-01', 6, 0, '2026-12-27', '2027-01-02'],
])('%s: the week of %s', (zone, day, count, index, first, last) => {
  inZone(zone, () => {
    const month = monthOf(day);
    const week = daysOfWeek(month, weekIndex(day));
    expect([weekCount(month), weekIndex(day), week[0], week[6]]).toEqual([count, index, first, last]);
    expect(week).toContain(day);
  });
});
