import { inZone } from '../../test/timeZone';
import { wholeDays, withLocalDays } from './wholeDays';

const zones = ['Pacific/Honolulu', 'America/Los_Angeles', 'Europe/London', 'Asia/Tokyo', 'Pacific/Auckland'];

test('an all-day event is on the same days for everybody', () => {
  for (const [first, last] of [
    ['2027-02-14', '2027-02-14'],
    ['2027-03-13', '2027-03-15'], // summer time begins in Los Angeles
  ] as const)
    for (const writer of zones) {
      let event = { allDay: true, startsAt: '', endsAt: '' };
      inZone(writer, () => {
        const [startsAt, endsAt] = wholeDays(`${first}T15:00:00`, `${last}T16:00:00`);
        event = { allDay: true, startsAt: new Date(startsAt).toISOString(), endsAt: new Date(endsAt).toISOString() };
      });
      for (const reader of zones)
        inZone(reader, () => {
          const inPost = { ...event, allDay: { Valid: true, Bool: true } };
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
});

test('one saved with times lasts to the end of its last day; others keep their times', () => {
  const offer = { allDay: true, eventStartsAt: '2027-02-14T08:00:00', eventEndsAt: '2027-02-14T09:00:00' };
  const game = { allDay: false, startsAt: '2027-02-14T08:00:00', endsAt: '2027-02-14T09:00:00' };
  const reply = { offer: { ...offer }, game: { ...game }, open: { allDay: true, eventStartsAt: null } };
  withLocalDays(reply);
  expect(reply.offer.eventStartsAt).toContain('2027-02-14T00:00:00');
  expect(reply.offer.eventEndsAt).toContain('2027-02-14T23:59:59');
  expect([reply.game, reply.open]).toEqual([game, { allDay: true, eventStartsAt: null }]);
});
