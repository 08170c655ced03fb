/*
 * Checks how records are spread over the days of the month calendar, and which range of months is
 * asked for. Most cases build a record, pass it to `groupByDay` with a range from `monthsAround`,
 * and compare the lists by day. Days depend on the device's time zone, so cases whose result would
 * change with it run inside `inZone`.
 */
import type { EventRecord } from '@/api/records';
import { inZone } from '../../../test/timeZone';
import { groupByDay, mergeMonthRanges, monthsAround } from './days';

/**
 * Fields in `more` replace the defaults. The cast lets a record leave out what the grouping
 * doesn't read.
 */
const record = (startsAt: string, endsAt: string, more: object = {}) =>
  ({ id: 1, eventType: 'event', title: 'Camp', startsAt, endsAt, allDay: false, ...more }) as EventRecord;

// In the Berlin row, a month before March 31 is clamped to February 29 and then moved to February
// 1. Its two ends differ in offset because summer time starts between them.
test.each([
  ['Asia/Tokyo', '2024-04-15', 1, 1, '2024-03-01T00:00:00+09:00', '2024-05-31T23:59:59+09:00'],
  ['Asia/Tokyo', '2024-01-10', 2, 3, '2023-11-01T00:00:00+09:00', '2024-04-30T23:59:59+09:00'],
  ['Europe/Berlin', '2024-03-31', 1, 1, '2024-02-01T00:00:00+01:00', '2024-04-30T23:59:59+02:00'],
])('%s: the months around %s', (zone, day, back, forward, from, to) => {
  inZone(zone, () => expect(monthsAround(day, back, forward)).toEqual({ from, to }));
});

test('months that were looked at stay among those that are asked for', () => {
  const [early, late] = [monthsAround('2024-01-10', 0, 0), monthsAround('2024-06-10', 0, 0)];
  const all = { from: early.from, to: late.to };
  // With one argument the range is merged with itself, so it comes back unchanged.
  expect([mergeMonthRanges(early, late), mergeMonthRanges(late, early), mergeMonthRanges(early)]).toEqual([
    all,
    all,
    early,
  ]);
});

test('what lasts several days stands on each of them, and says which it is', () => {
  inZone('Europe/Berlin', () => {
    // The night in which the clock changes is among them.
    const game = { eventType: 'game', opponent: { name: 'Hawks' } };
    const camp = record('2026-03-28T10:00:00+01:00', '2026-03-30T09:00:00+02:00', game);
    const { agendaItems, eventDates } = groupByDay([camp], monthsAround('2026-03-10', 0, 0));
    const shown = (day: string) => agendaItems[day]?.map(({ agendaTitle, from, to }) => [agendaTitle, from, to]);
    // A day of the range without events has an empty list. April 1 is outside the range, so it has
    // none.
    expect(['2026-03-27', '2026-03-28', '2026-03-29', '2026-03-30', '2026-04-01'].map(shown)).toEqual([
      [],
      [['Camp (Day 1/3)', '10:00', '']],
      [['Camp (Day 2/3)', '', '']],
      [['Camp (Day 3/3)', '', '9:00']],
      undefined,
    ]);
    // Unlike `agendaItems`, this has no entry for a day without events.
    expect(Object.keys(eventDates)).toEqual(['2026-03-28', '2026-03-29', '2026-03-30']);
    expect(eventDates['2026-03-29']).toEqual({ dots: [{ key: 'game1', eventType: 'game', title: 'Hawks' }] });
  });
});

test('a day lists its events by time, whole days with their word', () => {
  const evening = record('2026-05-02T18:00:00', '2026-05-02T19:30:00');
  // Passed second but listed first, since it starts at midnight.
  const whole = record('2026-05-02T00:00:00', '2026-05-02T00:00:00', { id: 2, allDay: true });
  const { agendaItems } = groupByDay([evening, whole], monthsAround('2026-05-10', 0, 0));
  expect(agendaItems['2026-05-02']?.map(({ id, from, to }) => [id, from, to])).toEqual([
    [2, 'All Day', ''],
    [1, '18:00', '19:30'],
  ]);
});

test('an event that ends before it starts, or has no time, is on no day', () => {
  // An empty start gives an invalid date, which compares as false, so the loop over the days never
  // begins.
  const events = [record('2026-05-02T10:00:00', '2026-05-01T10:00:00'), record('', '2026-05-01T10:00:00')];
  expect(groupByDay(events, monthsAround('2026-05-01', 0, 0)).eventDates).toEqual({});
});

test.each([
  ['Asia/Tokyo', ['2026-01-31 23:00 ', '2026-02-01  2:30']],
  ['Europe/Berlin', ['2026-01-31 15:00 18:30']],
  ['Pacific/Auckland', ['2026-02-01 3:00 6:30']],
])('%s: a game over a month’s end stands on the days of whoever looks at it', (zone, days) => {
  inZone(zone, () => {
    const game = record('2026-01-31T23:00:00+09:00', '2026-02-01T02:30:00+09:00', { eventType: 'game' });
    // The range reaches into February, as items for days outside it are dropped.
    const { agendaItems } = groupByDay([game], monthsAround('2026-01-10', 0, 1));
    const shown = Object.entries(agendaItems).flatMap(([day, all]) =>
      all.map(({ from, to }) => `${day} ${from} ${to}`),
    );
    expect(shown).toEqual(days);
  });
});
