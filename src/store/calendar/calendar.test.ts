import dayjs from 'dayjs';
import { settled, signedIn } from '../../../test/signedIn';

const { standIn } = globalThis;

test('a month that people turned to stays filled through later loads, and loses what is deleted', async () => {
  const store = await signedIn();
  const { actions, getState } = store;
  // The tenth of a month far enough ahead that the first load hasn't covered it.
  const later = dayjs().add(5, 'month').startOf('month').add(9, 'day').hour(18);
  const day = later.format('YYYY-MM-DD');
  // Undefined means that the day isn't loaded, an empty list that it is loaded without events.
  const entries = () => getState().calendar.agendaItems[day]?.map(({ agendaTitle }) => agendaTitle);
  expect(entries()).toBeUndefined();
  actions.clearEventForm();
  actions.change('event.formData.title', 'Winter camp');
  actions.change('event.formData.startsAt', later.format());
  actions.change('event.formData.endsAt', later.add(1, 'hour').format());
  await actions.createEvent();
  await settled(store);

  // Something else changes the schedule while that month is still on its way.
  standIn.slowNext(/GET .*events$/, 30);
  // Both loads overlap, so the second must request the first one's months too, or the day would be
  // lost.
  await Promise.all([actions.fetchMoreUpcomingEventsOnScroll({ dateString: day }), actions.fetchEvents()]);
  expect(entries()).toEqual(['Winter camp']);
  expect(getState().calendar.eventDates[day]?.dots).toHaveLength(1);
  await actions.fetchCalendarMatchOffers();
  expect(entries()).toEqual(['Winter camp']);
  await actions.deleteEvent(getState().calendar.data.find(({ title }) => title === 'Winter camp') as never);
  await settled(store);
  // Empty rather than undefined: the month still counts as loaded after the deletion.
  expect(entries()).toEqual([]);
});

test('a month that can’t be loaded says so and counts as not loaded, and what is shown stays', async () => {
  const { actions, getState } = await signedIn();
  const { agendaItems, months } = getState().calendar;
  standIn.refuseNext(/GET .*events$/, 503);
  const day = { dateString: '2020-01-01' };
  await Promise.all([actions.fetchMorePastEventsOrRefresh(day), actions.fetchMorePastCalendarMatchOffers(day)]);
  // The failed load had widened `months`; it has to fall back, or scrolling there again would not
  // count as new.
  expect(getState().calendar.months).toEqual(months);
  expect(getState().calendar.agendaItems[day.dateString]).toBeUndefined();
  expect(getState().calendar).toMatchObject({ loaded: true, agendaItems, error: { message: 'Failed to get events' } });
});
