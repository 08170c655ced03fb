/*
 * Checks which hours are marked for an event and at which index the strip begins, using 48 hourly
 * forecasts and room for 8 columns. The forecasts start at midnight, so an hour's number is also
 * its index and the expected values can be read as either.
 */
import type { HourForecast } from '@/api/records';
import { highlightEventHours } from './highlightEventHours';

/**
 * Local time, because the code under test finds an all-day event's midnight in local time too.
 */
const midnight = new Date(2026, 4, 1).getTime();
const at = (hour: number) => new Date(midnight + hour * 3_600_000).toISOString();
const forecasts = Array.from({ length: 48 }, (_, hour): HourForecast => {
  return { forecastTime: at(hour), temp: 10, weatherCode: 1, probPrecip: 0 };
});

// Columns: name, start, end, expected `first`, marked indexes. For 12 to 14, `first` is 12 -
// floor((8 - 2) / 2) = 9. An expected 48 lies past the last index, 47, and means the end of the
// strip.
test.each([
  ['two hours stand in the middle', 12, 14, 9, [12, 13]],
  ['half past: the hour that it begins in counts', 10.5, 11.5, 8, [10, 11]],
  ['an hour sharp', 10, 11, 7, [10]],
  ['three hours are marked', 12, 15, 10, [12, 13, 14]],
  ['longer ones are not', 12, 15.1, 10, []],
  ['early in the forecast it begins at its start', 3, 5, 0, [3, 4]],
  ['late in it, it runs to its end', 46, 47, 48, [46]],
  ['not within the forecast', 70, 71, 0, []],
])('%s', (_, from, to, first, marked) => {
  const shown = highlightEventHours({ startsAt: at(from), endsAt: at(to), allDay: false }, forecasts, 8);
  expect(shown.first).toBe(first);
  expect(shown.hours.flatMap(({ highLight }, i) => (highLight ? [i] : []))).toEqual(marked);
});

test('a whole day begins with its midnight, and no hour is marked', () => {
  // Hour 33 is 9:00 on the second day, whose midnight has index 24.
  const shown = highlightEventHours({ startsAt: at(33), endsAt: at(33), allDay: true }, forecasts, 8);
  expect(shown.first).toBe(24);
  expect(shown.hours.some(({ highLight }) => highLight)).toBe(false);
});
