/*
 * Runs the whole app against a simulated server and checks what a user sees of events: rights,
 * export, editing, deleting, searching and adding. Most tests start with openEvents, which signs
 * in, opens the list and waits until a known game is there. Many then change the server's store
 * directly, behind the app's back, so that the app holds an outdated copy when the next press
 * comes. The order of such a change and the press after it is what these tests are about.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import dayjs from 'dayjs';
import { appConstants } from '@/config/appConstants';
import { mountApp } from '../../../../test/app';
import { markGuidesSeen } from '../../../../test/markGuidesSeen';
import { scrollList } from '../../../../test/scrollList';

/**
 * Plays the server: its store holds the records, and its other methods cut, refuse or slow down
 * requests.
 */
const { standIn } = globalThis;
/**
 * Both titles must match events in the server's data, since buttons and headings are found by
 * them.
 */
const GAME = 'Rose Cup, second round: Harbor Hawks';
const PICNIC = 'Season picnic';

/**
 * Without an argument, mountApp chooses who is signed in. The guides are marked as seen before the
 * app mounts, so that they can't come up over the screens under test.
 */
async function openEvents(as?: string) {
  await markGuidesSeen();
  const app = await mountApp({ as });
  await app.user.press(screen.getByRole('tab', { name: 'Events' }));
  await app.user.press(await screen.findByRole('tab', { name: 'List' }));
  // Once the game is there, the list has loaded. Whatever a test changes in the store afterwards
  // is unknown to the app until it asks again.
  await screen.findByRole('button', { name: GAME });
  const openEvent = async (title: string) => {
    await app.user.press(screen.getByRole('button', { name: title }));
    // The heading tells the event's page from the list, where the same title is a button.
    await screen.findByRole('heading', { name: title });
  };
  return { ...app, openEvent };
}

test('whoever made an event or leads the team may change it, everybody may copy it', async () => {
  const { user, openEvent } = await openEvents('bob@example.com');
  await openEvent(GAME);
  await user.press(screen.getByRole('button', { name: 'More actions' }));
  // Found first, this shows that the menu is open, so the two missing entries below are really
  // left out and not just late.
  expect(screen.getByRole('button', { name: 'Duplicate' })).toBeOnTheScreen();
  expect(screen.queryByRole('button', { name: 'Edit' })).toBeNull();
  expect(screen.queryByRole('button', { name: 'Delete' })).toBeNull();
});

test('whoever exports an event that has just been moved reads its new time', async () => {
  const { press, openEvent, getState } = await openEvents();
  await openEvent(GAME);
  const event = standIn.store.find('events', { title: GAME })!;
  const endsAt = dayjs(event.endsAt).add(1, 'hour');
  // Changes the server's record alone. The page opened before, so the app still has the old end,
  // one hour earlier.
  standIn.store.update('events', event, { endsAt: endsAt.toISOString() });
  await press('More actions');
  await press('Export');
  await screen.findByText(`The time of “${GAME}” has changed.`);
  expect(dayjs(getState().event.data.endsAt).valueOf()).toBe(endsAt.valueOf()); // for the next export
});

test('an event that was opened on a dead line is complete after one "Retry"', async () => {
  const { user, openEvent } = await openEvents();
  // The line is cut after the list has loaded but before the page opens, so the title is known and
  // the page's own requests fail.
  const reconnect = standIn.cutLine();
  await openEvent('League game: River Foxes');
  // Several parts of the page may offer a retry. Just the first is pressed, and the last line of
  // the test expects that to have been enough for all.
  const [retry] = await screen.findAllByRole('button', { name: 'Retry' });
  // Has to come before the press, or the retry would fail as well.
  reconnect();
  await user.press(retry!);
  await screen.findByText('+8'); // the last of those who come
  await screen.findByText('Humidity');
  expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
});

test('“Past Results” follows when a game gets another opponent', async () => {
  // Loaded before the app mounts, so that its first requests already get this data.
  standIn.loadDemo();
  const { openEvent, press } = await openEvents();
  await openEvent(GAME);
  await screen.findByText('League game: Harbor Hawks');
  // The presses lead from the page's menu to the form and on to the choice of an opponent. The
  // pattern matches the start of the name, as the current opponent may follow it.
  for (const name of ['More actions', 'Edit', /^Opponent/]) await press(name);
  await screen.findByText('River Foxes');
  await press(/River Foxes/);
  await press('SAVE');
  // Waits for the form to close, so that the checks below look at the page under it.
  await waitFor(() => expect(screen.queryByRole('heading', { name: 'Edit Event' })).toBeNull());
  await screen.findByText('Past Results');
  // The heading alone would prove nothing, as it also stood there for the old opponent. The old
  // opponent's game has to go.
  await waitFor(() => expect(screen.queryByText('League game: Harbor Hawks')).toBeNull());
});

test('a deleted event leaves its page and the list', async () => {
  const { user, openEvent } = await openEvents();
  await openEvent(GAME);
  await user.press(screen.getByRole('button', { name: 'More actions' }));
  await user.press(screen.getByRole('button', { name: 'Delete' }));
  await user.press(await screen.findByRole('button', { name: 'OK' }));
  // First the server must have lost the event, then the screen. A screen that merely hid it would
  // fail here.
  await waitFor(() => expect(standIn.store.find('events', { title: GAME })).toBeUndefined());
  await waitFor(() => expect(screen.queryByText(GAME)).toBeNull());
  // The tab belongs to the list, so the page has closed by itself.
  expect(screen.getByRole('tab', { name: 'Upcoming' })).toBeOnTheScreen();
});

test('an event that somebody else has deleted leaves the list once it is liked', async () => {
  const { press } = await openEvents();
  // Removed after the list has loaded, so the event still shows and can be liked.
  standIn.store.remove('events', { title: GAME });
  await press(new RegExp(`^Like: ${GAME}`), 'switch');
  await screen.findByText(/Your like of .* was not changed/);
  await waitFor(() => expect(screen.queryByRole('button', { name: GAME })).toBeNull());
});

test('a form over an event that somebody else has deleted says so before anything is typed', async () => {
  const { openEvent, press } = await openEvents();
  await openEvent(GAME);
  await press('More actions');
  // Falls between opening the menu and pressing the entry: the menu needs the event, while the
  // form must find it gone.
  standIn.store.remove('events', { title: GAME });
  await press('Edit');
  await screen.findByRole('heading', { name: 'Edit Event' });
  await screen.findByText('The requested resource is not available.');
  // The message replaces the fields, so nobody can type into a form that can't be saved.
  expect(screen.queryByLabelText('Title')).toBeNull();
});

test('an event that could not be deleted isn’t deleted later under the form in which its user changes it', async () => {
  // The constant's type is the literal 4000, hence the cast. The shorter delay lets repeats fall
  // within the test.
  const delay = jest.replaceProperty(appConstants, 'REPEAT_DELAY', 20 as 4000);
  const { user, actions, getState, openEvent } = await openEvents();
  await openEvent(GAME);
  await user.press(screen.getByRole('button', { name: 'More actions' }));
  await user.press(screen.getByRole('button', { name: 'Edit' }));
  await screen.findByDisplayValue(GAME);
  // Set twice, so that a second attempt at the deletion is refused like the first.
  for (let i = 0; i < 2; i++) standIn.refuseNext(/DELETE/, 503);
  await act(async () => {
    await actions.deleteEvent(getState().event.data);
    await actions.fetchMyTeams();
    // Ten times the shortened delay of 20 ms, which leaves a wrongly repeated deletion time to
    // reach the store before the check below.
    await new Promise((done) => setTimeout(done, 200));
  });
  expect(standIn.store.find('events', { title: GAME })).toBeDefined();
  delay.restore();
});

test('a list is searched, and all three show games alone', async () => {
  const { user, getState } = await openEvents();
  await scrollList(screen.getByRole('button', { name: GAME }), 150);
  await user.type(screen.getByLabelText('Search'), 'picnic');
  await waitFor(() => expect(screen.queryByText(GAME)).toBeNull());
  expect(screen.getByRole('button', { name: PICNIC })).toBeOnTheScreen();
  // Ends the search before the filter is set, so that each is tested alone.
  await user.press(screen.getByRole('button', { name: 'Clear' }));
  await screen.findByRole('button', { name: GAME });
  await user.press(screen.getByRole('button', { name: 'Filter' }));
  await user.press(screen.getByRole('button', { name: 'Games' }));
  await waitFor(() => expect(screen.queryByText(PICNIC)).toBeNull());
  // The filter was pressed in one list, so the past events are checked in the state.
  expect(getState().pastEvents.data.every(({ eventType }) => eventType === 'game')).toBe(true);
});

test('a new event is in view once it is saved, whichever list or month was', async () => {
  const { user, actions } = await openEvents();
  const add = async (title: string, start: dayjs.Dayjs) => {
    await user.press(screen.getByRole('button', { name: 'Add Event' }));
    await user.type(await screen.findByLabelText('Title'), title);
    // The times are set through the store instead of the pickers. That happens outside the user's
    // presses, so it needs act for the form to render the change.
    await act(async () => {
      actions.change('event.formData.startsAt', start.format());
      actions.change('event.formData.endsAt', start.add(1, 'hour').format());
    });
    await user.press(screen.getByRole('button', { name: 'SAVE' }));
  };
  // Each event is added from the list it doesn't belong to: tomorrow's from the past, then
  // yesterday's from the upcoming list that the first one turned to.
  await user.press(screen.getByRole('tab', { name: 'Past' }));
  await add('Tomorrow', dayjs().add(1, 'day'));
  await screen.findByRole('button', { name: 'Tomorrow' });
  await add('Yesterday', dayjs().subtract(1, 'day'));
  await screen.findByRole('button', { name: 'Yesterday' });

  await user.press(screen.getByRole('tab', { name: 'Calendar' }));
  // Three months ahead lies outside the month in view, so the calendar has to turn its page for
  // this heading to appear.
  const later = dayjs().add(3, 'month');
  await add('Next season', later);
  await screen.findByRole('heading', { name: later.format('MMMM YYYY') });
});

test.each(['filter', 'search'])('a new event that its list’s %s would hide ends that', async (by) => {
  const { user } = await openEvents();
  await scrollList(screen.getByRole('button', { name: GAME }), 150);
  if (by === 'search') await user.type(screen.getByLabelText('Search'), 'Rose');
  else for (const name of ['Filter', 'Games']) await user.press(screen.getByRole('button', { name }));
  // Proves that the filter or the search is at work before the event is added.
  await waitFor(() => expect(screen.queryByText(PICNIC)).toBeNull());
  await user.press(screen.getByRole('button', { name: 'Add Event' }));
  await user.type(await screen.findByLabelText('Title'), 'Barbecue');
  await user.press(screen.getByRole('button', { name: 'SAVE' }));
  await screen.findByRole('button', { name: 'Barbecue' });
  // The picnic was hidden by either of the two, so its return shows that the restriction has ended
  // and not just let the new event through.
  expect(screen.getByRole('button', { name: PICNIC })).toBeOnTheScreen();
});

test('an event that is opened before the forecasts have come shows its own', async () => {
  // Slows two requests by 3000 ms each, set before the app mounts because the forecasts are asked
  // for early.
  for (let page = 0; page < 2; page++) standIn.slowNext(/dayWeathers/, 3000);
  const { getState, openEvent } = await openEvents();
  await openEvent('League game: River Foxes');
  await waitFor(() => expect(getState().eventDayWeather.data?.maxTemp).toEqual(expect.any(Number)));
  // Still unloaded, so the temperature above can't have come from the list of forecasts.
  expect(getState().eventDayWeathers.loaded).toBe(false);
});

test('a page shows its own event again after a push message opened another over it', async () => {
  const { openEvent, actions, open, back } = await openEvents();
  await openEvent(GAME);
  const other = standIn.store.find('events', { title: PICNIC })!;
  // Puts another event into the store while the first page is still open below, which is the state
  // that this page must recover from on the way back.
  await act(() => actions.fetchEvent(other.id));
  await open('event', { eventId: other.id });
  await screen.findByRole('heading', { name: PICNIC });
  await back();
  await screen.findByRole('heading', { name: GAME });
});

test('an event that somebody has changed since its list loaded is opened as it is now', async () => {
  const { openEvent } = await openEvents();
  // The list's copy lacks this text, so it can only appear if opening the page fetches the event
  // anew.
  standIn.store.update('events', standIn.store.find('events', { title: GAME })!, { content: 'Moved to field 3' });
  await openEvent(GAME);
  expect(await screen.findByText('Moved to field 3')).toBeOnTheScreen();
});
