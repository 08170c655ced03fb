import { act, screen, waitFor } from '@testing-library/react-native';
import { mountApp } from '../../../test/app';
import { untilQuiet } from '../../../test/faults/faultTable';
import { markGuidesSeen } from '../../../test/markGuidesSeen';
import { tapPush } from '../../../test/pushAndLinkMocks';

const { standIn } = globalThis;
const { store } = standIn;

/**
 * Mounts the app and adds a helper for typing. The app's own method for going to a route is also
 * called open, so the tests rename it to push.
 */
async function open() {
  const app = await mountApp();
  const type = async (label: string, text: string) => {
    const field = await screen.findByLabelText(label);
    // Typing appends to what a field holds, so it is cleared first and the text given is then the
    // whole value.
    await app.user.clear(field);
    await app.user.type(field, text);
  };
  return { ...app, type };
}

test('a season is written down, changed and deleted; what was given up is forgotten', async () => {
  const { press, type, open: push } = await open();
  await push('seasons');
  await press('Add');
  // Saving the empty form has to stop at the required name, before a season is made.
  await press('SAVE');
  expect(await screen.findByRole('alert')).toHaveTextContent('Please fill this in.');
  await type('Name', 'Winter league');
  await press('SAVE');
  await screen.findByText('Season successfully created');
  await press(/Winter league/);
  await press('Edit');
  await type('Name', 'Never mind');
  // Closing the form drops the typed name: the heading behind it still shows the old one.
  await press('Close');
  await screen.findByRole('heading', { name: 'Winter league' });

  await press('Edit');
  await type('Name', 'Indoor league');
  // The refusal counts for one request. The first SAVE shows the server's message and leaves the
  // typed name in the form, so the second SAVE can send it again and succeed.
  standIn.refuseNext(/PUT .*seasons/, 503, { message: 'Back in a minute' });
  await press('SAVE');
  await screen.findByText('Back in a minute');
  expect(screen.getByLabelText('Name')).toHaveDisplayValue('Indoor league');
  await press('SAVE');
  await screen.findByText('Season successfully updated');
  await screen.findByRole('heading', { name: 'Indoor league' });
  await press('Delete');
  await press('OK');
  // The record has to go from the server's store and, separately, from the screen.
  await waitFor(() => expect(store.find('seasons', { name: 'Indoor league' })).toBeUndefined());
  await waitFor(() => expect(screen.queryByText('Indoor league')).toBeNull());
});

test('a place that was read before is there on a dead line, and follows once that is back', async () => {
  const { press, back, open: push } = await open();
  await push('locations');
  // This first visit, with the line still up, gives the app the copy that it must show later.
  await press(/^Willow Creek/);
  await screen.findByRole('heading', { name: /^Willow Creek/ });
  await back();
  const reconnect = standIn.cutLine();
  await press(/^Willow Creek/);
  await untilQuiet();
  screen.getByRole('heading', { name: /^Willow Creek/ });
  // The place is renamed while the app can't hear of it, so the new name can reach the screen only
  // by a request made after the reconnection.
  store.update('locations', store.find('locations', { name: 'Willow Creek Stadium' })!, { name: 'Willow Park' });
  reconnect();
  // Waits longer than the usual second, since the app has to notice by itself that the line is
  // back.
  await screen.findByRole('heading', { name: 'Willow Park' }, { timeout: 10_000 });
});

test.each([
  ['seasons', /^Last season/],
  ['opponentMembers', /^Cole Reyes/],
] as const)('a record that is tapped in the list of %s on a dead line is shown as that has it', async (list, name) => {
  const { user, open: push } = await open();
  const opponentId = store.find('opponents', { name: 'Harbor Hawks' })!.id;
  if (list === 'seasons') await push(list);
  else {
    await push('opponent', { opponentId });
    await user.press(await screen.findByRole('tab', { name: 'Members' }));
  }
  // The list must have loaded before the line is cut. The record itself hasn't been opened in this
  // test, so its screen has to make do with what the list knows.
  const row = await screen.findByRole('button', { name });
  standIn.cutLine();
  await user.press(row);
  await screen.findByRole('button', { name: 'Edit' });
  screen.getByText(name);
});

test('opponents and places come in while they are being chosen from', async () => {
  const { actions, open: push } = await open();
  for (const kind of ['Opponent', 'Location'] as const) {
    // For 'Opponent' this opens selectOpponent and the next line calls fetchOpponents; for
    // 'Location' they are selectLocation and fetchLocations.
    await push(`select${kind}`);
    await act(async () => actions[`fetch${kind}s`]());
    const [first] = store.rows(kind === 'Opponent' ? 'opponents' : 'locations');
    await screen.findByRole('button', { name: new RegExp(first!.name) });
  }
});

test('a new place is found by its name, and the event takes place there; a second tap takes it back', async () => {
  const { press, type, actions, getState, open: push } = await open();
  const choose = async () => {
    await push('selectLocation');
  };
  // Starts from an event without a location, so that the choice further down is the one made here.
  await act(async () => actions.clearEventForm());
  await choose();
  // No stored place matches this text, which brings up the empty list with its button for adding
  // one.
  await type('Enter location...', 'Nowhere');
  await screen.findByText('You have no location to select');
  await press('Add Location');
  await type('Name', 'Park');
  await press(/Alder Park Ball Fields/);
  await waitFor(() => expect(screen.getByLabelText('Address')).toHaveDisplayValue(/Alder Park Road/));
  await press('SAVE');
  await screen.findByText('Location successfully created');
  // Nobody typed a position, so a numeric latitude shows that it came with the chosen suggestion.
  expect(store.find('locations', { name: 'Alder Park Ball Fields' })).toMatchObject({ latitude: expect.any(Number) });

  await choose();
  // The earlier search for 'Nowhere' must not linger, or Riverside Diner would be filtered out of
  // the list.
  expect(await screen.findByLabelText('Enter location...')).toHaveDisplayValue('');
  await press(/Riverside Diner/);
  await waitFor(() => expect(getState().event.formData.location?.name).toBe('Riverside Diner'));
  await choose();
  await screen.findByRole('button', { name: /Riverside Diner/, selected: true });
  // The row is selected now, so this tap clears the location instead of setting it again.
  await press(/Riverside Diner/);
  await waitFor(() => expect(getState().event.formData.location).toBeUndefined());
});

test('a search that has failed is made again after a look at the form of a new opponent', async () => {
  const { press, back, user, open: push } = await open();
  await push('selectOpponent');
  await screen.findByRole('button', { name: /River Foxes/ });
  // Lets the requests of the opening screen finish, so that the failure below hits the search and
  // not one of them.
  await untilQuiet();
  standIn.failNext(/GET .*opponents/, 'offline');
  // Pasting changes the field once, where typing would do so for each letter and could send a
  // further search that succeeds.
  await user.paste(screen.getByLabelText(/^Enter/), 'Ha');
  await screen.findByRole('alert');
  await press('Add');
  await screen.findByLabelText('Name');
  // With nothing under way any more, a search that follows must come from going back.
  await untilQuiet();
  await back();
  // River Foxes doesn't match 'Ha' and Harbor Hawks does, so this change of rows proves that the
  // search was repeated with its text.
  await waitFor(() => expect(screen.queryByRole('button', { name: /River Foxes/ })).toBeNull());
  await screen.findByRole('button', { name: /Harbor Hawks/ });
});

test('a game of an individual sport takes two opponents, who can be added on the way; its attachments stay', async () => {
  // The sport is changed before the app is mounted, so the app loads the team with it from the
  // start.
  store.update('teams', store.find('teams', { name: 'Alder Park Comets' })!, { sportId: 2000 });
  const app = await open();
  const { press, type, actions, getState, back } = app;
  await app.openModal('addEvent', { fill: () => actions.change('event.formData.isGame', true) });
  await screen.findByLabelText('Title');
  // The file is attached before the opponents are chosen, to show at the end that the trip through
  // the other screens didn't lose it.
  await act(async () => actions.readFile({ path: 'file:///rules.jpg', filename: 'rules.jpg', mime: 'image/jpeg' }));
  await press(/^Opponent/);
  await press('Add');
  await type('Nickname', 'Aaron Quill');
  await press('SAVE');
  await screen.findAllByText('Aaron Quill');
  // Leaves out the opponent just added, so that the three names tapped below are different people.
  const others = getState().opponentMembers.data.filter(({ name }) => name !== 'Aaron Quill');
  const names = ['Aaron Quill', others[0]!.name, others[1]!.name];
  for (const name of names) await press(new RegExp(`^${name}`));
  // Of three taps the first two count: the new opponent and the first of the others are kept, and
  // the third is not taken in.
  expect(getState().opponentMembers.players.map(({ name }) => name)).toEqual(names.slice(0, 2));
  await back();
  await screen.findByText(/rules.jpg/);
});

test('a tournament that is opened again while it is being deleted says that it is gone', async () => {
  const { press, actions, getState, open: push } = await open();
  await act(async () => actions.fetchTournaments());
  await push('tournaments');
  const name = new RegExp(`^${getState().tournaments.data[0]!.name}`);
  await press(name);
  await press('Delete');
  // Keeps the deletion unanswered, which leaves time to open the same tournament again from the
  // list.
  const release = standIn.holdNext(/DELETE .*tournaments/);
  await press('OK');
  // The app returns to the list without waiting for the server's answer.
  await waitFor(() => expect(getState().route.names.at(-1)).toBe('tournaments'));
  await press(name);
  release();
  await screen.findByText('The requested resource is not available.');
});

test.each([
  ['seasons', 'editSeason'],
  ['opponents', 'editOpponent'], // the server keeps these, for their games
] as const)(
  'an edit of one of the %s that somebody else has deleted says so, also after a push',
  async (table, form) => {
    const { press, type, back, open: push } = await open();
    const { id: entryId, teamId } = store.rows(table)[0]!;
    await push(form, { entryId });
    await type('Description', 'Fast');
    // The deletion is sent as another user, behind the back of the form that is open in the app.
    await standIn.as('lee@example.com', 'DELETE', `teams/${teamId}/${table}/${entryId}`);
    // The tapped push covers the half-filled form with another screen; after going back, the edit
    // must still be there to be saved and refused.
    await act(async () => tapPush({ teamId: `${teamId}`, type: 'posts', id: `${store.rows('posts')[0]!.id}` }));
    await untilQuiet();
    await back();
    await untilQuiet();
    await press('SAVE');
    await screen.findByText(/was not saved/);
    expect(screen.getByText('The requested resource is not available.')).toBeOnTheScreen();
  },
);

test('what is typed while a chosen place’s details load is kept; its list of suggestions stays closed', async () => {
  const { press, type, open: push } = await open();
  await push('locations');
  await press('Add');
  const suggest = async (name: string) => {
    await type('Name', name);
    await screen.findByText(/Willow Creek Drive/);
  };
  await suggest('Willow');
  // Holds back both the details of the place and the next suggestions, so that the typing and the
  // tap below happen before either answer.
  const release = standIn.holdNext(/placeDetails/);
  const releaseSuggestions = standIn.holdNext(/places$/);
  // Empties the log of requests, so that the wait below sees the one caused by the new text.
  standIn.calls.length = 0;
  await type('Name', 'Willow C');
  await waitFor(() => expect(standIn.calls).toHaveLength(1));
  await press(/^Willow Creek Stadium/);
  await type('Website', 'https://mine.example');
  // Both answers arrive together, after the website has been typed.
  await act(async () => {
    release();
    releaseSuggestions();
  });
  // The phone number comes from the details, so its appearance shows that they were filled in
  // around the typed website.
  await screen.findByDisplayValue(/\+1 503/);
  await untilQuiet();
  // The late suggestions must not open the list again once a place has been chosen.
  expect(screen.queryByRole('button', { name: /^Willow Creek Stadium/ })).toBeNull();
  expect(screen.getByLabelText('Website')).toHaveDisplayValue('https://mine.example');

  await suggest('Willow');
  const releaseAgain = standIn.holdNext(/placeDetails/);
  await press(/^Willow Creek Stadium/);
  // This time the typed field is one that the details would fill as well; the typed address has to
  // win and be stored.
  await type('Address', 'Back gate');
  await act(async () => releaseAgain());
  await untilQuiet();
  await press('SAVE');
  await screen.findByText('Location successfully created');
  expect(store.find('locations', { address: 'Back gate' })).toMatchObject({
    website: 'https://mine.example',
    placeId: '',
  });
});

test('suggested places don’t count as typed', async () => {
  const { press, type, back, user, open: push } = await open();
  await push('locations');
  await press('Add');
  await type('Name', 'Harb');
  await screen.findByRole('button', { name: /^Harbour/ });
  // The name is empty again although suggestions were shown, so leaving must not offer to continue
  // the form.
  await user.clear(screen.getByLabelText('Name'));
  await back();
  await waitFor(() => expect(screen.queryByLabelText('Name')).toBeNull());
  await untilQuiet();
  expect(screen.queryByText('Continue')).toBeNull();
});

test('a stored place becomes the venue that is chosen from the suggestions', async () => {
  const { press, type, open: push } = await open();
  const { id: entryId } = store.find('locations', { name: 'Riverside Diner' })!;
  await push('location', { entryId });
  await press('Edit');
  await type('Name', 'Harb');
  await press(/^Harbour Leisure Centre/);
  await screen.findByDisplayValue('https://harbourleisure.example');
  await press('SAVE');
  await screen.findByText('Location successfully updated');
  // The entry keeps its id while its name and position become those of the chosen venue.
  expect(store.get('locations', entryId)).toMatchObject({ name: 'Harbour Leisure Centre', latitude: 51.4489 });
});

test.each(['covered by another place', 'left'])('a place whose form was %s gets its position', async (how) => {
  await markGuidesSeen();
  const { press, type, back, open: push } = await open();
  await push('locations');
  await press('Add');
  await type('Name', 'Harb');
  // The details are held until the form is out of sight, either under other screens or closed.
  const answer = standIn.holdNext(/placeDetails/);
  await press(/^Harbour Leisure Centre/);
  if (how === 'left') await back();
  else {
    const { id, teamId } = store.find('events', { title: 'Season picnic' })!;
    await act(async () => tapPush({ teamId: `${teamId}`, type: 'events', id: `${id}` }));
    await press(/^Alder Park, field 2/);
    await screen.findByText(/^Park on the east side/);
  }
  await act(async () => answer());
  // A form that was left is resumed by this offer; one that was covered is reached by going back
  // twice, past the place and the event.
  if (how === 'left') await press('Continue');
  else {
    await back();
    await back();
  }
  await screen.findByDisplayValue('https://harbourleisure.example');
  await press('SAVE');
  await screen.findByText('Location successfully created');
  expect(store.find('locations', { name: 'Harbour Leisure Centre' })).toMatchObject({ latitude: 51.4489 });
});

test('the scores tab shows the new names of a season and a tournament, and loses only these when they are deleted', async () => {
  const game = store.find('events', { title: 'League game: Hill Bears' })!;
  // Without a score the game would have nothing to show on the tab, so one is stored before the
  // app starts.
  store.add('scores', { teamId: game.teamId, eventId: game.id, us: 5, opponent: 3 });
  const cup = store.find('tournaments', { id: game.tournamentId })!;
  const { press, type, goHome, user, open: push } = await open();
  // Returns to the tab as a user would, so each check sees what the tab shows after a change made
  // elsewhere.
  const showScores = async () => {
    await goHome();
    await user.press(screen.getByRole('tab', { name: 'Scores' }));
  };
  await markGuidesSeen();
  await showScores();
  await screen.findAllByText(cup.name);
  await screen.findByText(/This season/);
  await push('season', { entryId: game.seasonId });
  await press('Edit');
  await type('Name', 'Autumn round');
  await press('SAVE');
  await push('tournament', { entryId: cup.id });
  await press('Edit');
  await type('Name', 'Tulip Cup');
  await press('SAVE');
  await screen.findByRole('heading', { name: 'Tulip Cup' });
  await showScores();
  await screen.findAllByText('Tulip Cup');
  await screen.findByText(/Autumn round/);

  await push('tournament', { entryId: cup.id });
  await press('Delete');
  await press('OK');
  await showScores();
  // The cup's name goes while the game stays; the season is deleted next, to check the same for
  // it.
  await waitFor(() => expect(screen.queryAllByText('Tulip Cup')).toEqual([]));

  await push('season', { entryId: game.seasonId });
  await press('Delete');
  await press('OK');
  await showScores();
  await waitFor(() => expect(screen.queryByText(/Autumn round/)).toBeNull());
  await screen.findByText('Likes: 0'); // the game is still there, without a season
});
