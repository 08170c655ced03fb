/*
 * Checks the calendar text line by line, mostly after undoing the folding, so that a long value
 * can be compared whole.
 */
import { toICalendar } from './ics';

const entry = {
  uid: 'event-301@example.com',
  title: 'Game; Hawks, away',
  startsAt: '2026-05-31T18:00:00+09:00',
  endsAt: '2026-05-31T20:30:00+09:00',
  allDay: false,
  location: '',
  notes: 'Bring:\nballs \\ bats',
};
const unfolded = (ics: string) => ics.replaceAll('\r\n ', '').split('\r\n');

test('a calendar file says when, and keeps what was written as one text', () => {
  const lines = unfolded(toICalendar(entry));
  expect(lines).toEqual(
    expect.arrayContaining([
      'UID:event-301@example.com',
      'DTSTART:20260531T090000Z',
      'DTEND:20260531T113000Z',
      'SUMMARY:Game\\; Hawks\\, away',
      'DESCRIPTION:Bring:\\nballs \\\\ bats',
    ]),
  );
});

// February 2026 has 28 days, so the added day leads into March.
test('whole days end with the day after the last', () => {
  const whole = { ...entry, allDay: true, startsAt: '2026-02-27T00:00:00', endsAt: '2026-02-28T00:00:00' };
  expect(unfolded(toICalendar(whole))).toEqual(
    expect.arrayContaining(['DTSTART;VALUE=DATE:20260227', 'DTEND;VALUE=DATE:20260301']),
  );
});

test('long lines are folded between letters, by their bytes', () => {
  // A letter here takes three bytes. After the 12 of `DESCRIPTION:`, 21 letters fill the first
  // line to 75; a later line holds its space and up to 24 letters, 73 bytes.
  const notes = '練習'.repeat(60);
  const ics = toICalendar({ ...entry, notes });
  expect(ics.split('\r\n').every((line) => Buffer.byteLength(line) <= 75)).toBe(true);
  expect(unfolded(ics)).toContain(`DESCRIPTION:${notes}`);
});
