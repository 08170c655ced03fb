import { act, screen, waitFor, within } from '@testing-library/react-native';
import dayjs from 'dayjs';
import type { AgendaItem } from '@/store/calendar/days';
import { clock } from '@/utils/useTimeDependent';
import { mountApp } from '../../../test/app';
import { markGuidesSeen } from '../../../test/markGuidesSeen';
import { renderComponent } from '../../../test/renderComponent';
import { addOffer, joinOffers } from '../../../test/seedOffers';
import { AgendaCard } from './AgendaCard';

const { standIn } = globalThis;
/**
 * A function, so that the team's id is read when a request is made and not while the module loads.
 */
const TEAM = () => `teams/${standIn.store.rows('teams')[0]!.id}`;
const today = dayjs().startOf('day');

/** Opens the events tab, which starts on the calendar. */
async function openCalendar() {
  await markGuidesSeen();
  const app = await mountApp();
  await app.user.press(screen.getByRole('tab', { name: 'Events' }));
  // The collapsed month calendar has the button with `expanded: false`. The tests use it as the
  // sign that the agenda is showing.
  await screen.findByRole('button', { expanded: false });
  return app;
}
const addEvent = async (title: string, start: dayjs.Dayjs, end: dayjs.Dayjs) => {
  // Sent straight to the server rather than through the app's form, so an app that is already open
  // doesn't know of the event.
  const event = (await standIn.as('ann@example.com', 'POST', `${TEAM()}/events`, {
    eventType: 'event',
    title,
    startsAt: start.format(),
    endsAt: end.format(),
    publishLevel: 'private',
  })) as { id: number };
  return event.id;
};

test('what happens today and tomorrow is there at once, and opens with a tap', async () => {
  // From 9:00 today to 15:00 the day after tomorrow touches three days, hence 'Day 1/3' to 'Day
  // 3/3'.
  await addEvent('Winter camp', today.add(9, 'hour'), today.add(2, 'day').add(15, 'hour'));
  const { user } = await openCalendar();
  // `getByRole` doesn't wait: the entry must be there as soon as the calendar is.
  const first = screen.getByRole('button', { name: /Winter camp \(Day 1\/3\)/ });
  // The exact match also shows that the first day gives the start alone, without a dash or an end.
  expect(within(first).getByText('9:00')).toBeOnTheScreen();
  expect(screen.getByRole('button', { name: /Winter camp \(Day 3\/3\)/ })).toBeOnTheScreen();
  await user.press(first);
  await screen.findByRole('heading', { name: 'Winter camp' });
  await screen.findAllByRole('checkbox');
});

test('a day chosen among the months comes to the top of the list, and a new event begins on it', async () => {
  // The first of next month is in another month whatever today is, so the heading has to change.
  const day = today.add(1, 'month').date(1);
  await addEvent('Spring party', day.add(18, 'hour'), day.add(22, 'hour'));
  const { user, getState } = await openCalendar();
  await user.press(screen.getByRole('button', { expanded: false }));
  await user.press(await screen.findByRole('button', { name: new RegExp(`${day.format('MMMM D')}, .*Spring party`) }));
  // Choosing a day folds the months up again.
  await screen.findByRole('button', { expanded: false });
  expect(screen.getByRole('heading', { name: day.format('MMMM YYYY') })).toBeOnTheScreen();
  await user.press(screen.getByRole('button', { name: 'Add Event' }));
  // It takes the next full hour, which late in the evening is on the day after.
  const start = day.add(dayjs().hour() + 1, 'hour');
  // At 14:20 this expects 15:00 on the chosen day. At 23:20 it adds 24 hours, which is midnight of
  // the day after.
  expect(dayjs(getState().event.formData.startsAt).isSame(start)).toBe(true);
});

test('whoever comes back to the calendar after a while sees what others have changed', async () => {
  const { user } = await openCalendar();
  // Added once the calendar has loaded, so it can appear only through another load.
  await addEvent('Surprise visit', today.add(18, 'hour'), today.add(19, 'hour'));
  await user.press(screen.getByRole('tab', { name: 'Home' }));
  // The real function is kept before it is replaced; otherwise the mock would call itself.
  const { now } = Date;
  // Moves the time 90 seconds ahead, so that what was loaded counts as old when the tab is opened
  // again.
  const later = jest.spyOn(Date, 'now').mockImplementation(() => now() + 90_000);
  await user.press(screen.getByRole('tab', { name: 'Events' }));
  await screen.findByRole('button', { name: /^18:00.*Surprise visit/ });
  later.mockRestore();
});

test('the morning after, an open calendar shows the new day, and a new event begins on it', async () => {
  const { user, actions, getState } = await openCalendar();
  const isOn = (days: number) => dayjs(getState().event.formData.startsAt).isSame(today.add(days, 'day'), 'day');
  const wakeUp = async (days: number) => {
    // Sets the clock to 8:00 on the given day. `advanceTimers` lets the fake time run on with the
    // real one, so that waiting still works.
    jest.useFakeTimers({ now: today.add(days, 'day').add(8, 'hour').toDate(), advanceTimers: true });
    // Setting the clock tells nobody by itself; `emit` makes whatever depends on the time look
    // again.
    await act(async () => clock.emit());
  };
  await wakeUp(1);
  // The calendar has moved on to the new day, so there is no need for a way back to today.
  expect(screen.queryByRole('button', { name: 'Today' })).toBeNull();
  await user.press(screen.getByRole('button', { name: 'Add Event' }));
  expect(isOn(1)).toBe(true);
  await user.press(screen.getByRole('button', { name: 'Close' }));

  // With a day a week ahead chosen, the next morning must not take the user away from it. The
  // Today button shows that the choice was kept.
  await act(async () => actions.selectAgendaDay({ dateString: today.add(7, 'day').format('YYYY-MM-DD') }));
  await wakeUp(2);
  expect(screen.getByRole('button', { name: 'Today' })).toBeOnTheScreen();
  jest.useRealTimers();
});

test('match offers that failed to load with the app are there once the calendar is opened', async () => {
  const own = { teamId: joinOffers().id, userId: standIn.store.find('users', { email: 'ann@example.com' })!.id };
  const startsAt = today.add(18, 'hour').toISOString();
  // The offer belongs to the user's own team and starts and ends at the same moment, 18:00 today.
  addOffer('Friendly wanted', {}, { ...own, eventStartsAt: startsAt, eventEndsAt: startsAt });
  // Arranged before the app starts, so that it is the first load that fails.
  standIn.failNext(/getMatchOffersWithinPeriod/, 'offline');
  await openCalendar();
  expect(await screen.findAllByRole('button', { name: /Friendly wanted/ })).not.toHaveLength(0);
});

test('a month that can’t be loaded is told, and can be asked for again, as can all of them', async () => {
  const { user, actions, getState } = await openCalendar();
  standIn.refuseNext(/GET .*events$/, 503);
  // A month far from those already loaded, so it takes a request of its own, which is refused.
  await act(() => actions.fetchMorePastEventsOrRefresh({ dateString: '2020-01-01' }));
  await screen.findByText('Failed to get events');
  // The agenda stays open, because the other months are still there to show.
  expect(screen.getByRole('button', { expanded: false })).toBeOnTheScreen();
  await user.press(screen.getByRole('button', { name: 'Retry' }));
  await waitFor(() => expect(getState().calendar.error).toBeUndefined());
  // Empties the calendar, so that the next failure leaves nothing to show and the error view
  // replaces the agenda.
  await act(async () => void actions.clearEvents());
  standIn.refuseNext(/GET .*events$/, 503, { message: 'Back in a minute' });
  await act(() => actions.fetchEvents());
  expect(screen.queryByRole('button', { expanded: false })).toBeNull();
  await user.press(screen.getByRole('button', { name: 'Retry' }));
  await screen.findByRole('button', { expanded: false });
});

test('an offer to play says how many teams want to, and that its place is open', async () => {
  // Has the fields the card reads for an offer. The missing location leads to the 'TBD' text, and
  // the empty `to` leaves the start time without a dash.
  const offer = {
    id: '7',
    eventType: 'matchOffer',
    agendaTitle: 'Friendly wanted',
    from: '13:00',
    to: '',
    appliedTeamsCount: 3,
    unapprovedTeamsCount: 2,
    approvedTeamsCount: 1,
  } as AgendaItem;
  await renderComponent(<AgendaCard item={offer} forecasts={{ loaded: true, data: [] }} onPress={() => {}} />);
  // The texts of the separate lines are joined without a space, while the two spaces between the
  // counts come from the card itself.
  expect(screen.getByRole('button')).toHaveTextContent(
    '13:00Friendly wantedLocation: TBDApplied: 3  Unconfirmed: 2  Approved: 1',
  );
});
