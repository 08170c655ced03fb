import { act, screen, waitFor } from '@testing-library/react-native';
import dayjs from 'dayjs';
import { storage } from '@/api/storage';
import { mountApp } from '../../../../test/app';
import { openLink } from '../../../../test/pushAndLinkMocks';

const { standIn } = globalThis;
const { store } = standIn;

/**
 * Jest hoists `jest.mock` above the other statements and lets its factory use outer variables only
 * if their names begin with `mock`, so the prefix has to stay. The object is first touched when
 * the picker renders, by which time it has been initialised.
 */
const mockPicker: { onValueChange?: (event: object, date: Date) => void } = {};
jest.mock('@react-native-community/datetimepicker', () => (props: typeof mockPicker) => {
  // Every render copies its props here, so `onValueChange` belongs to the picker that was rendered
  // last.
  Object.assign(mockPicker, props);
  return null;
});

async function openSchedule(as?: string) {
  // Both values are saved before the app is mounted, so they are in place whenever it first reads
  // them.
  await storage.save('isShownEventCoachMarks', 'ALL_SHOWN');
  await storage.save('WELCOME_EVENTS', 1);
  const app = await mountApp({ as });
  const { press } = app;
  const type = async (label: string, text: string) => {
    const field = await screen.findByLabelText(label);
    // Clearing first makes the text replace what the field holds; in an edit form it would
    // otherwise be added to the old title.
    await app.user.clear(field);
    await app.user.type(field, text);
  };
  const flip = async (name: string) => app.user.press(await screen.findByRole('switch', { name }));
  /** Sets the date picker that the row opens. */
  const set = async (row: RegExp, date: dayjs.Dayjs) => {
    await press(row);
    // The handler is called directly rather than by a user event, so `act` has to wrap it for the
    // resulting state change to be rendered before "OK" is pressed.
    await act(async () => mockPicker.onValueChange?.({}, date.toDate()));
    await press('OK');
    // Waits until this picker is gone. Otherwise the next `set` could find the old "OK" button and
    // confirm the wrong date.
    await waitFor(() => expect(screen.queryByRole('button', { name: 'OK' })).toBeNull());
  };
  const isClosed = (form: string) =>
    waitFor(() => expect(screen.queryByRole('heading', { name: form })).toBeNull(), { timeout: 5000 });
  const openEvent = async (title: string) => {
    // The id is looked up at the time of the call, so events that were created earlier in the same
    // test can be opened too.
    await app.open('event', { eventId: eventCalled(title)!.id });
    await screen.findByRole('heading', { name: title });
  };
  await app.user.press(screen.getByRole('tab', { name: 'Events' }));
  return { ...app, type, flip, set, isClosed, openEvent };
}
const eventCalled = (title: string) => store.find('events', { title });

test('a coach plans a season: weekly trainings, a game at a new place, one moved, one cancelled', async () => {
  const { press, type, flip, set, isClosed, getState, openEvent } = await openSchedule('lee@example.com');
  // The week starts on Sunday here, so ten days on is Wednesday of next week: 7 leads to the next
  // Sunday, 3 more to Wednesday. That is at least four days ahead, whatever day the test runs on.
  const wednesday = dayjs().startOf('week').add(10, 'day').hour(18).minute(30).second(0).millisecond(0);

  await press('Add Event');
  await type('Title', 'Batting cages');
  await set(/^From: /, wednesday);
  // Ninety minutes after 18:30 is 20:00, the length that is checked for each training below.
  await set(/^To, Time/, wednesday.add(90, 'minute'));
  await press(/^Repeat/);
  await press('Every week');
  await screen.findByText('Every week');
  await press(/^Location/);
  await press(/Eastbank Sports Hall/);
  await screen.findByText('Eastbank Sports Hall');
  await press('SAVE');
  // The first event for followers asks for confirmation.
  await press('Save and Publish');
  await isClosed('Add Event');
  const trainings = store.where('events', { title: 'Batting cages' }).map(({ startsAt, endsAt }) => ({
    start: dayjs(startsAt).format('ddd HH:mm'),
    minutes: dayjs(endsAt).diff(startsAt, 'minute'),
  }));
  // The weekly repetition is stored as five separate events, which share weekday, time and length.
  expect(trainings).toEqual(Array(5).fill({ start: 'Wed 18:30', minutes: 90 }));

  await press('Add Event');
  await type('Title', 'Away game');
  // The opponent row belongs to games only, so it must be absent until the switch is flipped.
  expect(screen.queryByText('Opponent')).toBeNull();
  await flip('Game');
  await press(/^Opponent/);
  await press('Add');
  await type('Name', 'Lake Otters');
  await press('SAVE');
  await screen.findByText('Opponent successfully created');
  await isClosed('Select Opponent');
  // Nobody pressed "Lake Otters" in the list: an opponent created from the picker is selected for
  // the event by itself.
  await screen.findByText('Lake Otters');
  await press(/^Tournament/);
  await press('Rose Cup');
  // The switch starts on, so a single flip gives the `equipment: false` that is expected below.
  await flip('Equipments required?');
  // This event is for followers too, but the question was answered for the trainings, so SAVE now
  // sends it straight away.
  await press('SAVE');
  await isClosed('Add Event');
  expect(eventCalled('Away game')).toMatchObject({
    eventType: 'game',
    opponentId: store.find('opponents', { name: 'Lake Otters' })!.id,
    tournamentId: store.find('tournaments', { name: 'Rose Cup' })!.id,
    equipment: false,
    publishLevel: 'fan',
  });
  // The weekly repetition that was chosen for the trainings must not linger in the store once the
  // game has been saved.
  expect(getState().eventRepetitionSettings.data.isRepetition).toBe(false);

  // The game is moved by two days, and the first training is deleted.
  const { startsAt, endsAt } = eventCalled('Away game')!;
  await openEvent('Away game');
  await press('More actions');
  await press('Edit');
  // Only the start is set, yet the end is expected two days later as well: moving the start keeps
  // the length of the event.
  await set(/^From: /, dayjs(startsAt).add(2, 'day'));
  expect(screen.queryByRole('switch', { name: 'Game' })).toBeNull();
  await press('SAVE');
  await isClosed('Edit Event');
  expect(eventCalled('Away game')).toMatchObject({
    startsAt: dayjs(startsAt).add(2, 'day').toISOString(),
    endsAt: dayjs(endsAt).add(2, 'day').toISOString(),
    opponentId: store.find('opponents', { name: 'Lake Otters' })!.id,
  });
  await press('Back');
  const [first] = store.where('events', { title: 'Batting cages' });
  await openEvent('Batting cages');
  await press('More actions');
  await press('Delete');
  await press('OK');
  // One of five is deleted, which leaves four; the next line makes sure that it was the opened one
  // and that the rest of the series stayed.
  await waitFor(() => expect(store.where('events', { title: 'Batting cages' })).toHaveLength(4));
  expect(store.get('events', first!.id)).toBeUndefined();
});

test('a weekly training whose reply was lost can be moved without touching one that was added since', async () => {
  // Marks the question about publishing as already shown, so that SAVE sends the event without a
  // dialog in between.
  await storage.save('isShowedEventPublishSettingPop', true);
  const { press, type, set, isClosed, back } = await openSchedule();
  // Sixteen days after Sunday is Tuesday of the week after next (14 + 2). Five days earlier is
  // Thursday of next week (7 + 4), and one day later is a Wednesday.
  const tuesday = dayjs().startOf('week').add(16, 'day').hour(18).minute(30);
  const fill = async (start: dayjs.Dayjs) => {
    await press('Add Event');
    await type('Title', 'Batting cages');
    await set(/^From: /, start);
    await press(/^Repeat/);
    await press('Every week');
    await screen.findByText('Every week');
  };
  const days = () => store.where('events', { title: 'Batting cages' }).map(({ startsAt }) => dayjs(startsAt).day());
  await fill(tuesday);
  standIn.failNext(/POST .*events/, 'replyLost', /GET .*events/);
  await press('SAVE');
  await screen.findByText('The event “Batting cages” was not saved.');
  await back();
  await fill(tuesday.subtract(5, 'day')); // it begins before
  await press('SAVE');
  await isClosed('Add Event');
  // Returns to the unsaved Tuesday training, although another form has been filled in and saved
  // since.
  await press('Continue');
  await set(/^From: /, tuesday.add(1, 'day'));
  await press('SAVE');
  await isClosed('Add Event');
  // `day()` counts from Sunday as 0, so 4 is Thursday and 3 is Wednesday. The five Thursdays added
  // in between are untouched, the moved series stands on Wednesdays, and no Tuesday (2) is left
  // over from the attempt whose reply was lost.
  expect(days()).toEqual([...Array(5).fill(4), ...Array(5).fill(3)]);
});

test('what the server refuses stands at its field, and a form that was closed too early can be sent again', async () => {
  await storage.save('isShowedEventPublishSettingPop', true);
  const { press, type, isClosed } = await openSchedule();
  await press('Add Event');
  await type('Content', 'Bring a friend');
  // The title is still empty, so this attempt ends in a message at the field, and the content that
  // was typed must survive it.
  await press('SAVE');
  expect(await screen.findByRole('alert')).toHaveTextContent('Please fill this in.');
  expect(screen.getByLabelText('Content')).toHaveDisplayValue('Bring a friend');

  await type('Title', 'Open day');
  standIn.refuseNext(/POST .*events/, 503, { message: 'Back in a minute' });
  await press('SAVE');
  await screen.findByText('Back in a minute');
  // The delay keeps the request under way while the form is being closed, so the refusal queued
  // next arrives when no form is left to show it.
  standIn.slowNext(/POST .*events/, 800);
  standIn.refuseNext(/POST .*events/, 503, { message: 'Still not back' });
  await press('SAVE');
  await press('Close');
  await isClosed('Add Event');
  await screen.findByText('Still not back');
  expect(eventCalled('Open day')).toBeUndefined();
  // The message outlives the form and still holds all that was entered: the event it sends has the
  // content typed at the start.
  await press('Retry');
  await waitFor(() => expect(eventCalled('Open day')).toMatchObject({ content: 'Bring a friend' }));
});

test('a copy of a game is a new game; who may see it is chosen, and it tells nobody', async () => {
  const { press, isClosed, getState, openEvent, user } = await openSchedule();
  const GAME = 'Rose Cup, second round: Harbor Hawks';
  await openEvent(GAME);
  await press('More actions');
  await press('Duplicate');
  expect(await screen.findByRole('switch', { name: 'Game' })).toBeChecked();
  await press(/^Privacy/);
  await user.press(await screen.findByRole('radio', { name: /Only your team members/ }));
  // Choosing the team-only privacy switches the notification off without a press on its switch.
  await waitFor(() => expect(screen.getByRole('switch', { name: 'Notify Team' })).not.toBeChecked());
  expect(getState().event.formData.title).toBe(GAME);
  // No question about publishing comes up, even though it was never marked as shown, because the
  // event isn't for followers.
  await press('SAVE');
  await isClosed('Add Event');
  // The copy has the same title, so both are found: the original comes first, then the new one,
  // which differs in its privacy.
  const [one, other] = store.where('events', { title: GAME });
  const { opponentId, startsAt, equipment } = one!;
  expect(other).toMatchObject({ opponentId, startsAt, equipment, publishLevel: 'private' });
});

test('"Notify Team" is on again after a form in which it was switched off has been closed', async () => {
  const { press, flip, isClosed, openEvent } = await openSchedule();
  await openEvent('Season picnic');
  // A function rather than a stored element, since the form that is opened again renders a new
  // switch.
  const notifies = () => screen.findByRole('switch', { name: 'Notify Team' });
  await press('More actions');
  await press('Edit');
  await flip('Notify Team');
  expect(await notifies()).not.toBeChecked();
  await press('Close');
  await isClosed('Edit Event');
  await press('More actions');
  await press('Edit');
  expect(await notifies()).toBeChecked();
});

test('where single players meet, two of each side at most are picked for a game', async () => {
  await storage.save('isShowedEventPublishSettingPop', true);
  const team = store.find('teams', { name: 'Alder Park Comets' })!;
  // The sport is changed before the app is mounted, so the app loads the team with it.
  store.update('teams', team, { sportId: 2000 });
  const { press, type, flip, isClosed } = await openSchedule();
  await press('Add Event');
  await type('Title', 'Club evening');
  await flip('Game');
  await press(/^Players/);
  // Only two may be picked, so the third press, on Dee Evans, has no effect. Removing Bob Cole
  // then leaves Cy Diaz alone and makes room for Eve Ford, which gives the pair expected below.
  for (const name of [/Bob Cole/, /Cy Diaz/, /Dee Evans/]) await press(name);
  await press('Remove: Bob Cole');
  await press(/Eve Ford/);
  await press('Back');
  await screen.findByText('Cy Diaz\nEve Ford');
  await press(/^Opponent/);
  await press('Add');
  await type('Nickname', 'Max Power');
  await press('SAVE');
  await screen.findByText('Opponent Member successfully created');
  // Unlike a new opposing team, a new opposing player isn't selected by being created and has to
  // be pressed.
  await press(/Max Power/);
  await press('Back');
  await press('SAVE');
  await isClosed('Add Event');
  const { id: eventId } = eventCalled('Club evening')!;
  expect(store.where('players', { eventId })).toHaveLength(2);
  expect(store.where('opponentPlayers', { eventId })).toHaveLength(1);
});

test('a game’s form waits for its own players, and never saves those of the game edited before', async () => {
  await storage.save('isShowedEventPublishSettingPop', true);
  const team = store.find('teams', { name: 'Alder Park Comets' })!;
  store.update('teams', team, { sportId: 2000 });
  const [first, second] = store.where('events', { teamId: team.id, eventType: 'game' });
  // The two games need different titles, because the page to open is looked up by title.
  store.update('events', second!, { title: 'Return game' });
  // Clears the players and then gives one to the first game only, so anybody who turns up in the
  // second game can only have come from the first.
  store.remove('players', {});
  store.add('players', { teamId: team.id, eventId: first!.id, player: store.find('members', { teamId: team.id })!.id });
  const { press, isClosed, openEvent } = await openSchedule();
  await openEvent(first!.title);
  await press('More actions');
  await press('Edit');
  // Waits until the first game's player has been loaded, as this is the list that could leak into
  // the next form.
  await screen.findByRole('button', { name: /^Players.*Ann Baker/ });
  await press('Close');
  await openEvent('Return game');
  standIn.failNext(/GET .*\/players/, 'offline');
  await press('More actions');
  await press('Edit');
  await screen.findByText('Network request failed');
  // While the game's own players are missing, saving would send a wrong list, so the button stays
  // disabled until "Retry" has loaded them.
  expect(screen.getByRole('button', { name: 'SAVE' })).toBeDisabled();
  await press('Retry');
  await screen.findByLabelText('Title');
  await press('SAVE');
  await isClosed('Edit Event');
  expect(store.where('players', { eventId: second!.id })).toEqual([]);
});

test('a game is played by those whom the last coach has picked, whatever else another one changes', async () => {
  await storage.save('isShowedEventPublishSettingPop', true);
  const team = store.find('teams', { name: 'Alder Park Comets' })!;
  store.update('teams', team, { sportId: 2000 });
  const { id: eventId, title } = store.find('events', { teamId: team.id, eventType: 'game' })!;
  const { press, type, isClosed, openEvent } = await openSchedule();
  const edit = async () => {
    await press('More actions');
    await press('Edit');
  };
  // Replaces the game's players directly on the server, as another coach would, so the app doesn't
  // hear of it.
  const play = (name: string) => {
    store.remove('players', { eventId });
    store.add('players', { teamId: team.id, eventId, player: store.find('members', { name })!.id });
  };
  const players = () => store.where('players', { eventId }).map(({ player }) => store.get('members', player)!.name);
  play('Bob Cole');
  await openEvent(title);
  await edit();
  await screen.findByRole('button', { name: /^Players.*Bob Cole/ });
  // The open form still shows Bob Cole. As only the title is changed in it, saving must leave the
  // newer choice of Cy Diaz alone.
  play('Cy Diaz');
  await type('Title', 'Final');
  await press('SAVE');
  await isClosed('Edit Event');
  expect([players(), store.get('events', eventId)!.title]).toEqual([['Cy Diaz'], 'Final']);

  await edit();
  await press(/^Players.*Cy Diaz/);
  await press('Remove: Cy Diaz');
  await press(/Eve Ford/);
  await press('Back');
  const release = standIn.holdNext(/GET .*events\/\d+$/); // the save's own
  await press('SAVE');
  await press('Close');
  await edit();
  // The form that is opened again has to wait for the save still under way, or it would start from
  // players that are about to change.
  await screen.findByLabelText('Loading');
  await act(async () => release());
  // Eve Ford was picked in the closed form, so her name shows that the finished save is what this
  // form starts from.
  await press(/^Players.*Eve Ford/);
  await press('Remove: Eve Ford');
  await press(/Cy Diaz/);
  await press('Back');
  await press('SAVE');
  await isClosed('Edit Event');
  expect(players()).toEqual(['Cy Diaz']);

  await edit();
  await press(/^Players.*Cy Diaz/);
  await press(/Eve Ford/);
  await press('Back');
  // Holds the request back and lets it fail once released, so the failure comes after the form has
  // been closed and opened again.
  const fail = standIn.holdNext(/PUT .*events\/\d+$/);
  standIn.failNext(/PUT .*events\/\d+$/, 'offline');
  await press('SAVE');
  await press('Close');
  await edit();
  await screen.findByLabelText('Loading');
  await act(async () => fail());
  // The save failed, yet its choice is kept: Eve Ford stands beside the stored Cy Diaz. `\s`
  // matches the line break between the names.
  await press(/^Players.*Cy Diaz\sEve Ford/);
  await press(/^Cy Diaz/); // takes him out
  await press('Back');
  await press('SAVE');
  await isClosed('Edit Event');
  expect(players()).toEqual(['Eve Ford']);

  await edit();
  // Taking out the last player must be saved as an empty list and not be mistaken for players left
  // unchanged.
  for (const name of [/^Players/, 'Remove: Eve Ford', 'Back', 'SAVE']) await press(name);
  await isClosed('Edit Event');
  expect(players()).toEqual([]);
});

test('whom a form could not add to a game is there when it is opened again', async () => {
  await storage.save('isShowedEventPublishSettingPop', true);
  const team = store.find('teams', { name: 'Alder Park Comets' })!;
  store.update('teams', team, { sportId: 2000 });
  const { id: eventId, title } = store.find('events', { teamId: team.id, eventType: 'game' })!;
  store.remove('players', { eventId });
  const { press, isClosed, openEvent } = await openSchedule();
  await openEvent(title);
  const add = async (name: RegExp) => {
    // Each step waits for its button, so the same sequence works for both the failing and the
    // successful attempt.
    for (const button of ['More actions', 'Edit', /^Players/, name, 'Back', 'SAVE']) await press(button);
  };
  standIn.failNext(/PUT .*events\/\d+$/, 'offline');
  await add(/Cy Diaz/);
  await screen.findByText(/was not saved/);
  await press('Close');
  await isClosed('Edit Event');
  await add(/Eve Ford/);
  await isClosed('Edit Event');
  const players = () => store.where('players', { eventId }).map(({ player }) => store.get('members', player)!.name);
  // Cy Diaz was picked in the attempt that failed and Eve Ford in the next, so both must arrive.
  // Sorting makes the check independent of the order in which they are stored.
  await waitFor(() => expect(players().sort()).toEqual(['Cy Diaz', 'Eve Ford']));
});

test('after a link has opened another event over the form, SAVE changes the form’s own', async () => {
  await storage.save('isShowedEventPublishSettingPop', true);
  const { press, type, isClosed, openEvent, back, getState } = await openSchedule();
  const picnic = eventCalled('Season picnic')!;
  const game = eventCalled('Rose Cup, second round: Harbor Hawks')!;
  await openEvent(picnic.title);
  await press('More actions');
  await press('Edit');
  await type('Title', 'Barbecue');
  // The link loads the game into the store while the picnic's form is still open underneath.
  await act(async () => openLink(`zorpa://teams/${game.teamId}/events/${game.id}`));
  await screen.findByRole('heading', { name: game.title });
  await back();
  await press('SAVE');
  await isClosed('Edit Event');
  // Both titles are checked, since saving to whichever event was loaded last would rename the game
  // and leave the picnic as it was.
  expect([picnic, game].map(({ id }) => store.get('events', id)!.title)).toEqual(['Barbecue', game.title]);
  await screen.findByRole('heading', { name: 'Barbecue' });
  expect(getState().attendees).toMatchObject({ subject: picnic.id });
});

/** On the page of a list of seasons. */
async function failToAddSeason({ press, type, back }: Awaited<ReturnType<typeof openSchedule>>) {
  await press('Add');
  await type('Name', 'Spring');
  standIn.failNext(/POST .*seasons/, 'offline');
  await press('SAVE');
  await screen.findByText('Retry');
  // Leaves the page while the message with "Retry" is still showing, so each test can press it
  // from somewhere else.
  await back();
}

test('a season that is added by "Retry" doesn’t replace the one that was picked for the event meanwhile', async () => {
  const app = await openSchedule();
  const { press, flip } = app;
  await press('Add Event');
  await flip('Game');
  await press(/^Season/);
  await failToAddSeason(app);
  await press(/^Last season/);
  await screen.findByRole('button', { name: /^Season.*Last season/ });
  await press('Retry');
  await screen.findByText('Season successfully created');
  // `getByRole` throws if there is no match, so this line is the check: the row still names the
  // season that was picked by hand.
  screen.getByRole('button', { name: /^Season.*Last season/ });
});

test('a season that is added by "Retry" from another page can be picked for the event in the open list', async () => {
  const app = await openSchedule();
  const { press, flip, open, back } = app;
  await open('seasons');
  await failToAddSeason(app);
  await back();
  await press('Add Event');
  await flip('Game');
  await press(/^Season/);
  // The list is already open when the season is created, so "Spring" has to appear in it without
  // the page being left.
  await press('Retry');
  await press(/^Spring/);
  await screen.findByRole('button', { name: /^Season.*Spring/ });
});
