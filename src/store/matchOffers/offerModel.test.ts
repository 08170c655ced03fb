/*
 * Checks the offer model's date text, its text for the time left and its two role checks as pure
 * functions, with no store or network. Most cases are rows of a table. The time zone case runs
 * under a fixed zone, and the time-left cases count from the real clock.
 */
import dayjs from 'dayjs';
import { inZone } from '../../../test/timeZone';
import { formatMatchOfferDate, hasApplicantRole, hasHostRole, untilMatchOfferEndsAt } from './offerModel';

test.each([
  ['all day', '2024-05-03T00:00', '2024-05-03T00:00', '2024/05/03 (Fri)'],
  ['all day', '2024-05-03T00:00', '2024-05-05T00:00', '2024/05/03 (Fri) - 05 (Sun)'],
  ['all day', '2024-05-31T00:00', '2024-06-01T00:00', '2024/05/31 (Fri) - 06/01 (Sat)'],
  ['all day', '2024-12-30T00:00', '2025-01-02T00:00', '2024/12/30 (Mon) - 2025/01/02 (Thu)'],
  ['', '2024-05-03T10:00', '2024-05-03T12:00', '2024/05/03 (Fri) 10:00 - 12:00'],
  ['', '2024-05-03T22:00', '2024-05-04T01:00', '2024/05/03 (Fri) 22:00 - 04 (Sat) 01:00'],
  ['', '2024-04-30T22:00', '2024-05-01T01:00', '2024/04/30 (Tue) 22:00 - 05/01 (Wed) 01:00'],
  ['', '2024-12-30T18:00', '2025-01-02T10:00', '2024/12/30 (Mon) 18:00 - 2025/01/02 (Thu) 10:00'],
  ['', null, null, 'TBD'],
])('the date of a game %s from %s to %s', (allDay, eventStartsAt, eventEndsAt, text) => {
  // The first column is both a word in the test's title and the flag: 'all day' becomes true and
  // the empty text false.
  expect(formatMatchOfferDate({ allDay: !!allDay, eventStartsAt, eventEndsAt })).toBe(text);
});

// In UTC the game runs from 13:00 to 16:00 on 3 May, so the end shows no day, although in +09:00
// it falls on 4 May.
test('whether a game ends on its day is seen in the phone’s time zone', () => {
  const game = { allDay: false, eventStartsAt: '2024-05-03T22:00:00+09:00', eventEndsAt: '2024-05-04T01:00:00+09:00' };
  inZone('UTC', () => expect(formatMatchOfferDate(game)).toBe('2024/05/03 (Fri) 13:00 - 16:00'));
});

// Hours are cut towards zero: 30 minutes either side of the due date give 0, shown as 1, while -90
// minutes give -1 and no text. 47 hours are still 1 day.
test.each([
  [30, '1hour left'],
  [23 * 60 + 59, '23hours left'],
  [24 * 60 + 1, '1day left'],
  [47 * 60, '1day left'],
  [49 * 60, '2days left'],
  [-30, '1hour left'],
  [-90, ''],
])('%i minutes until the due date: “%s”', (minutes, text) => {
  // The extra second covers the time until the function reads the clock itself. Without it, 49
  // hours would be counted as 48.
  const offerEndsAt = dayjs().add(minutes, 'minute').add(1, 'second').toISOString();
  expect(untilMatchOfferEndsAt({ offerEndsAt })).toBe(text);
});

test.each([
  ['the author', { user: 1, team: 1, role: 'member' }, true],
  ['an administrator', { user: 2, team: 1, role: 'administrator' }, true],
  ['another member', { user: 2, team: 1, role: 'member' }, false],
  ['the author, in another of their teams', { user: 1, team: 2, role: 'administrator' }, false],
])('%s decides about an offer or an application: %s', (_, { user, team, role }, expected) => {
  const state = { auth: { user: { id: user } }, currentTeam: { id: team, role } } as never;
  // One object serves as the offer and as the application, since both checks compare the same team
  // and user ids.
  const byOne = { team: { id: 1 }, user: { id: 1 } } as never;
  expect(hasHostRole(byOne, state)).toBe(expected);
  expect(hasApplicantRole({ application: byOne }, state)).toBe(expected);
  expect(hasApplicantRole({ application: null }, state)).toBe(false);
});
