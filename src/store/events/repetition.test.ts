/*
 * Checks the sentence that describes a repetition and the fields that are sent for it.
 */
import { eventRepetitionSettingValue, repetitionFields } from './repetition';

// The days 4 and 0 must come out as "Mon, Fri", so they are sorted; a single day isn't named.
test.each([
  [false, 'repetitionWeek', [0, 2], 2, 'Does not repeat'],
  [true, 'repetitionDay', [], 1, 'Every day'],
  [true, 'repetitionDay', [], 3, 'Every 3 days'],
  [true, 'repetitionWeek', [], 1, 'Every week'],
  [true, 'repetitionWeek', [4, 0], 1, 'Every week on Mon, Fri'],
  [true, 'repetitionWeek', [2], 2, 'Every 2 weeks'],
  [true, 'repetitionWeek', [6, 0], 2, 'Every 2 weeks on Mon, Sun'],
] as const)('%s %s %j %i is "%s"', (isRepetition, type, days, period, text) => {
  expect(eventRepetitionSettingValue(isRepetition, type, days, period)).toBe(text);
});

test('the server’s week begins with Sunday', () => {
  // Each day moves up by one, modulo 7: 0 becomes 1, 2 becomes 3, and Sunday's 6 becomes 0.
  const settings = { isRepetition: true, repetitionType: 'repetitionWeek', weekdays: [0, 2, 6], period: 1 } as const;
  expect(repetitionFields({ ...settings, weekdays: [...settings.weekdays] })).toEqual({
    repetition: true,
    repetitionType: 'repetitionWeek',
    period: 1,
    weekDays: '[1,3,0]',
  });
  expect(repetitionFields({ ...settings, weekdays: [], isRepetition: false })).toEqual({});
});
