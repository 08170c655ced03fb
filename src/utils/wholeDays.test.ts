/*
 * These tests write days under one time zone, turn them into UTC, and read them under another,
 * where the dates must come out the same. Writing goes through wholeDays or toTeamTime, and
 * reading through withLocalDays, which changes the reply in place. The team's zone is state kept
 * in teamClock, so a test sets it before reading. The last table checks the offsets that
 * toTeamTime finds around clock changes.
 */
import { inZone } from '../../test/timeZone';
import { setTeamTimeZone, toTeamTime } from './teamClock';
import { wholeDays, withLocalDays } from './wholeDays';

/**
 * Honolulu and Auckland test both ends of HOURS_INTO_UTC_DAY: midnight at UTC-10 is 10:00 UTC and
 * becomes 23:00, and midnight at UTC+13 is 11:00 the day before and becomes 0:00, each on the
 * right date.
 */
const zones = ['Pacific/Honolulu', 'America/Los_Angeles', 'Europe/London', 'Asia/Tokyo', 'Pacific/Auckland'];
/**
 * A time without an offset is read by the current zone, so such a string has to be converted
 * inside inZone.
 */
const asUTC = (time: string) => new Date(time).toISOString();

// The zone would otherwise leak into later tests, such as the one on birthdays, which expects no
// team zone.
afterEach(() => setTeamTimeZone(undefined));

test.each([undefined, 'America/Los_Angeles'])(
  'an all-day event is on the same days for everybody (team: %s)',
  (home) => {
    setTeamTimeZone(home);
    // Where the clock changes, the second span is an hour short of three days: about 71 / 24 =
    // 2.96, which must round to 3 for the last day to be right.
    for (const [first, last] of [
      ['2027-02-14', '2027-02-14'],
      ['2027-03-13', '2027-03-15'], // summer time begins in Los Angeles
    ] as const)
      for (const writer of zones) {
        let event = { allDay: true, startsAt: '', endsAt: '' };
        inZone(writer, () => {
          // Only the dates count here; the hours are replaced by the day's start and end.
          const [startsAt, endsAt] = wholeDays(`${first}T15:00:00`, `${last}T16:00:00`, home);
          event = { allDay: true, startsAt: asUTC(startsAt), endsAt: asUTC(endsAt) };
        });
        for (const reader of zones)
          inZone(reader, () => {
            // A reply may carry allDay as a plain boolean or as an object with Bool, and both must
            // lead to the same days.
            const inPost = { ...event, allDay: { Valid: true, Bool: true } };
            // Each reader gets copies, since the records are overwritten and the next reader needs
            // the stored times.
            const reply = { events: [{ ...event }, inPost] };
            withLocalDays(reply);
            for (const { startsAt, endsAt } of reply.events)
              expect([writer, reader, startsAt.slice(0, 19), endsAt.slice(0, 19)]).toEqual([
                writer,
                reader,
                `${first}T00:00:00`,
                `${last}T23:59:59`,
              ]);
          });
      }
  },
);

test('so are its result, a season and a date to vote for, which don’t say that they last whole days', () => {
  for (const home of ['America/New_York', 'Asia/Tokyo'])
    for (const writer of zones) {
      setTeamTimeZone(home);
      let [from, to, date] = ['', '', ''];
      inZone(writer, () => {
        [from, to] = wholeDays('2027-02-14T15:00:00', '2027-02-14T16:00:00', home).map(asUTC) as [string, string];
        date = asUTC(toTeamTime('2027-02-14T10:00:00', home));
      });
      for (const reader of zones)
        inZone(reader, () => {
          // Without allDay, the fields present decide: a lone start is moved if it is midnight at
          // the team's home, a start with an end is taken as a span, and a date without times
          // takes the day on the team's clock.
          const reply = [
            { gameStartsAt: from },
            { gameId: 1, startsAt: from },
            { name: '2027', startsAt: from, endsAt: to },
            { date, startsAt: null, endsAt: null },
          ];
          withLocalDays(reply);
          // The season's name is a string too, so "2027" shows up among the expected values and
          // must stay untouched.
          const days = reply.flatMap((record) => Object.values(record).filter((value) => typeof value === 'string'));
          expect([home, writer, reader, ...days.map((day) => day.slice(0, 10))]).toEqual([
            home,
            writer,
            reader,
            ...['2027-02-14', '2027-02-14', '2027', '2027-02-14', '2027-02-14', '2027-02-14'],
          ]);
        });
    }
});

test('what has a time of day keeps it', () => {
  setTeamTimeZone('Asia/Tokyo');
  // This start is midnight in Tokyo, yet it must not move, because allDay is false.
  const game = { allDay: false, startsAt: '2027-02-13T15:00:00Z', endsAt: '2027-02-13T16:00:00Z' };
  const choice = { date: '2027-02-14T01:00:00Z', startsAt: '2027-02-14T09:00:00Z', endsAt: null };
  const reply = {
    game,
    result: { gameStartsAt: '2027-02-14T01:00:00Z' },
    choice,
    undated: { date: '', startsAt: null },
  };
  const before = structuredClone(reply);
  withLocalDays(reply);
  // The one change is that the date takes over its startsAt, which holds the actual time of day.
  expect(reply).toEqual({ ...before, choice: { ...choice, date: choice.startsAt } });
});

test('a birthday, a founding date and a season entered elsewhere are on the same days everywhere', () => {
  const day = (zone: string, time: string) => {
    let stored = '';
    inZone(zone, () => {
      stored = asUTC(time);
    });
    return stored;
  };
  for (const writer of zones) {
    // From July to January the offset may change: London's span is an hour over 215 days, which
    // rounding has to absorb.
    const [from, to] = [day(writer, '2027-07-01T00:00:00'), day(writer, '2028-01-31T23:59:59')];
    for (const reader of zones)
      inZone(reader, () => {
        const reply = { user: { birthday: from }, team: { foundedAt: from }, season: { startsAt: from, endsAt: to } };
        withLocalDays(reply);
        const { user, team, season } = reply;
        const days = [user.birthday, team.foundedAt, season.startsAt, season.endsAt].map((it) => it.slice(0, 10));
        expect([writer, reader, ...days]).toEqual([
          writer,
          reader,
          ...['2027-07-01', '2027-07-01', '2027-07-01', '2028-01-31'],
        ]);
      });
  }
});

test('what was saved without whole days keeps its days at the team’s home', () => {
  setTeamTimeZone('America/Los_Angeles');
  inZone('Asia/Tokyo', () => {
    // On a phone in Tokyo these times already fall on the 15th. No end has 59 seconds and 19:12:34
    // is not on a quarter hour, so the days are read from the team's clock instead.
    const reply = {
      event: { allDay: true, startsAt: '2027-02-14T15:00:00-08:00', endsAt: '2027-02-14T16:00:00-08:00' },
      season: { startsAt: '2027-02-14T19:12:34-08:00', endsAt: '2027-02-14T19:12:34-08:00' },
      team: { foundedAt: '2027-02-14T19:12:34-08:00' },
    };
    withLocalDays(reply);
    const days = Object.values(reply)
      .flatMap(Object.values<unknown>)
      .filter((it) => it !== true);
    expect(days.map((day) => String(day).slice(0, 10))).toEqual(Array(5).fill('2027-02-14'));
  });
});

test('an all-day event saved with times lasts to the end of its last day', () => {
  const offer = { allDay: true, eventStartsAt: '2027-02-14T08:00:00', eventEndsAt: '2027-02-14T09:00:00' };
  // The open offer has no times to convert, and no end may be added to it.
  const reply = { offer, open: { allDay: true, eventStartsAt: null } };
  withLocalDays(reply);
  expect(reply.offer.eventStartsAt).toContain('2027-02-14T00:00:00');
  expect(reply.offer.eventEndsAt).toContain('2027-02-14T23:59:59');
  expect(reply.open).toEqual({ allDay: true, eventStartsAt: null });
});

// For Los Angeles, the offsets a day before and after are -8 and -7 hours; -8 would show 01:00, so
// -7 is taken. Havana has no such midnight, so neither fits and the earlier one serves. An unknown
// zone falls back to the phone's own offset.
test.each([
  ['America/Los_Angeles', '2027-03-15T00:00:00', '-07:00'], // the day after summer time began
  ['Australia/Sydney', '2027-04-04T00:00:00', '+11:00'], // it ends three hours later
  ['America/Havana', '2027-03-14T00:00:00', '-05:00'], // the clock jumps from midnight to one
  ['Asia/Kolkata', '2027-02-14T18:30:00', '+05:30'],
  ['Mars/Olympus', '2027-02-14T18:30:00', '+09:00'],
])('by a clock in %s, %s has the offset %s', (home, time, offset) => {
  // Tokyo has no summer time, so the phone's clock can show every time in the table.
  inZone('Asia/Tokyo', () => expect(toTeamTime(time, home)).toBe(time + offset));
});
