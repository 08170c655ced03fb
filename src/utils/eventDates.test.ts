/*
 * Checks the texts shown for an event's dates and the moment from which an event counts as over.
 * The formatters read the zone of the running process, so the cases whose input has an offset fix
 * it with `inZone` instead of relying on the machine. Language and team zone are shared state: a
 * test that changes one sets it back at its end, since later tests would read it too.
 */
import { loadTranslations } from '@/i18n/t';
import { inZone } from '../../test/timeZone';
import { formatEventDate, formatEventDateWithoutEnd, formatEventDay, isEventOver } from './eventDates';
import { setTeamTimeZone } from './teamClock';

const tokyo = '+09:00';
test.each([
  ['one day', '2024-05-01T18:00', '2024-05-01T20:00', '2024/05/01 (Wed) 18:00 - 20:00', '2024/05/01 (Wed)'],
  [
    'over midnight',
    '2024-05-30T18:00',
    '2024-05-31T02:00',
    '2024/05/30 (Thu) 18:00 - 31 (Fri) 02:00',
    '2024/05/30 (Thu) - 31 (Fri)',
  ],
  [
    'into June',
    '2024-05-31T18:00',
    '2024-06-01T02:00',
    '2024/05/31 (Fri) 18:00 - 06/01 (Sat) 02:00',
    '2024/05/31 (Fri) - 06/01 (Sat)',
  ],
  [
    'into a new year',
    '2024-12-30T10:00',
    '2025-01-02T09:00',
    '2024/12/30 (Mon) 10:00 - 2025/01/02 (Thu) 09:00',
    '2024/12/30 (Mon) - 2025/01/02 (Thu)',
  ],
])('%s', (_, from, to, timed, days) => {
  inZone('Asia/Tokyo', () => {
    const event = { startsAt: `${from}:00${tokyo}`, endsAt: `${to}:00${tokyo}` };
    expect(formatEventDate({ ...event, allDay: false })).toBe(timed);
    expect(formatEventDate({ ...event, allDay: true })).toBe(days);
    expect(formatEventDay({ ...event, allDay: false })).toBe(days);
    expect(timed.startsWith(formatEventDateWithoutEnd({ ...event, allDay: false }))).toBe(true);
  });
});

// In Tokyo both times lie on May 1. Los Angeles is 16 hours behind, so there they fall on two days
// in two months, and the end keeps its month.
test('a phone abroad shows its own time', () =>
  inZone('America/Los_Angeles', () =>
    expect(formatEventDate({ startsAt: '2024-05-01T09:00:00+09:00', endsAt: '2024-05-01T18:00:00+09:00' })).toBe(
      '2024/04/30 (Tue) 17:00 - 05/01 (Wed) 02:00',
    ),
  ));

// An open side drops the time as well, though `allDay` isn't set: 10:00 appears in neither text.
test('a side that is missing stays open', () => {
  const day = '2024-05-03T10:00:00';
  expect([{}, { startsAt: day }, { endsAt: day }].map(formatEventDate)).toEqual([
    '',
    '2024/05/03 (Fri) - ',
    ' - 2024/05/03 (Fri)',
  ]);
});

test('days are named in the language of the app', async () => {
  await loadTranslations('ja-JP');
  expect(formatEventDay({ startsAt: '2024-05-01T10:00:00', endsAt: '2024-05-01T11:00:00' })).toBe('2024/05/01 (水)');
  await loadTranslations('en');
});

test('an all-day event is over with its day at home, also for a member abroad', () => {
  setTeamTimeZone('America/Los_Angeles');
  const event = { allDay: true, endsAt: '2027-02-14T23:59:59' }; // by the phone's clock: see `withLocalDays`
  const isOverAt = (now: string) => {
    jest.useFakeTimers({ now: new Date(now) });
    return isEventOver(event);
  };
  // At 23:59 in Los Angeles it is already the 15th in Auckland, and at 00:01 still the 14th in
  // Honolulu. The phone's own date would give one wrong answer in each zone.
  for (const zone of ['Pacific/Auckland', 'Pacific/Honolulu'])
    inZone(zone, () =>
      expect(['2027-02-14T23:59:00-08:00', '2027-02-15T00:01:00-08:00'].map(isOverAt)).toEqual([false, true]),
    );
  jest.useRealTimers();
  setTeamTimeZone(undefined);
});
