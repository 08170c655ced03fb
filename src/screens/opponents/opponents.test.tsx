import { act, screen, waitFor } from '@testing-library/react-native';
import { mountApp } from '../../../test/app';
import { untilQuiet } from '../../../test/faults/faultTable';
import { markGuidesSeen } from '../../../test/markGuidesSeen';

const { standIn } = globalThis;
const { store } = standIn;
/**
 * Searches by name on every call, so it finds nothing once a test has renamed the opponent.
 */
const hawks = () => store.find('opponents', { name: 'Harbor Hawks' })!;

const hawksGame = () => store.find('events', { title: 'League game: Harbor Hawks' })!;

// One game won 5 to 3, which the page has to count as "Wins: 1".
beforeEach(() => void store.add('scores', { teamId: hawks().teamId, eventId: hawksGame().id, us: 5, opponent: 3 }));

/**
 * The changes to the team go into the store before the app mounts, so the app already starts with
 * the sport that a test asks for. Without an argument the team stays as it is.
 */
async function openOpponents(team: object = {}) {
  store.update('teams', store.rows('teams')[0]!, team);
  await markGuidesSeen();
  const app = await mountApp();
  await app.open('opponents');
  const { press } = app;
  const type = async (label: string, text: string) => {
    const field = await screen.findByLabelText(label);
    // Edit forms open with the stored text, so the field is emptied first; otherwise the new text
    // would be added to the old.
    await app.user.clear(field);
    await app.user.type(field, text);
  };
  const choose = async (item: string) => {
    await press('More actions');
    await press(item);
  };
  return { ...app, type, choose };
}

test('an opponent’s record; a result opens its game in place of the page', async () => {
  const { press, back, getState } = await openOpponents();
  await press(/Harbor Hawks/);
  await screen.findByText('Wins: 1');
  expect(screen.getByText('Game')).toBeOnTheScreen();
  await press(/League game: Harbor Hawks/);
  await waitFor(() => expect(getState().score.data?.gameId).toBe(hawksGame().id));
  // Going back from the game must not lead to the opponent's record, since the game took its
  // place.
  await back();
  await screen.findByText('Upcoming Events');
});

test('a failed load offers a retry, and shows neither "no scores" nor another opponent’s results', async () => {
  store.add('opponents', { teamId: hawks().teamId, name: 'Newcomers' });
  const { press, back } = await openOpponents();
  // Loads the Hawks' results first, so that the store holds something which could wrongly show up
  // under the Newcomers.
  await press(/Harbor Hawks/);
  await screen.findByText('Overall Results');
  await back();
  standIn.refuseNext(/GET .*opponents\/\d+$/, 503);
  // With the opponent refused once and its summary twice, the page needs two retries: the first
  // brings the heading, the second the results.
  for (let i = 0; i < 2; i++) standIn.refuseNext(/getOpponentMatchSummary/, 503);
  await press(/Newcomers/);
  await press('Retry');
  await screen.findByRole('heading', { name: 'Newcomers' });
  // "Overall Results" would be left over from the Hawks, and "no scores" would claim something
  // that a failed load cannot know.
  expect(screen.queryByText(/Overall Results|no scores/)).toBeNull();
  await press('Retry');
  await screen.findByText('There are no scores against Newcomers');
});

test('after an outage, one "Retry" loads all of the page', async () => {
  const { press } = await openOpponents();
  // Lets the requests of the start finish, so that the outage hits just those of the opponent's
  // page.
  await untilQuiet();
  const reconnect = standIn.cutLine();
  await press(/Harbor Hawks/);
  await screen.findByRole('button', { name: 'Retry' });
  reconnect();
  await press('Retry');
  await screen.findByText('Wins: 1');
});

test('a member is added, changed and deleted; input that was given up is forgotten', async () => {
  const { press, type, choose } = await openOpponents();
  await press(/Harbor Hawks/);
  await press('Members', 'tab');
  await choose('Add Opponent Member');
  await type('Nickname', 'Al Zed');
  await type('Number', '44');
  await press('SAVE');
  await screen.findByText('Opponent Member successfully created');
  await screen.findByRole('button', { name: /Al Zed.*#44/ });
  expect(screen.queryByText('Abe Finch')).toBeNull(); // he plays for another opponent

  await press(/Al Zed/);
  await press('Edit');
  // This name is typed and then given up with "Close". The next edit changes the position alone,
  // and the search for "Al Zed" in the store then proves that the abandoned name was not sent
  // along.
  await type('Nickname', 'Never mind');
  await press('Close');
  await screen.findByText('Al Zed');
  await press('Edit');
  await type('Position', 'Catcher');
  await press('SAVE');
  await screen.findByText('Catcher');
  expect(store.find('opponentMembers', { name: 'Al Zed' })).toMatchObject({
    position: 'Catcher',
    opponentId: hawks().id,
  });

  await press('Delete');
  await press('OK');
  await waitFor(() => expect(store.find('opponentMembers', { name: 'Al Zed', deletedAt: '' })).toBeUndefined());
  // Cole Reyes is another of the Hawks' members: seeing him shows that the app is back on their
  // list.
  await screen.findByText('Cole Reyes');
  expect(screen.queryByText('Al Zed')).toBeNull();
});

test('a member whom somebody else has moved to another opponent meanwhile can be changed and deleted all the same', async () => {
  const foxes = store.find('opponents', { name: 'River Foxes' })!;
  const { press, type } = await openOpponents();
  await press(/Harbor Hawks/);
  await press('Members', 'tab');
  await press(/Cole Reyes/);
  await press('Edit');
  await type('Position', 'Catcher');
  // Moves him while the form is open, so the save starts from a page that still takes him for one
  // of the Hawks.
  store.update('opponentMembers', store.find('opponentMembers', { name: 'Cole Reyes' })!, { opponentId: foxes.id });
  await press('SAVE');
  await screen.findByText('River Foxes');
  // Both changes must survive: the position from this form and the opponent set by the other user.
  expect(store.find('opponentMembers', { name: 'Cole Reyes' })).toMatchObject({
    position: 'Catcher',
    opponentId: foxes.id,
  });
  await press('Delete');
  await press('OK');
  await waitFor(() => expect(store.find('opponentMembers', { name: 'Cole Reyes', deletedAt: '' })).toBeUndefined());
});

test('the page of a member whom somebody else has deleted says so, although the server keeps them for their games', async () => {
  const { press, type, back } = await openOpponents();
  await press(/Harbor Hawks/);
  await press('Members', 'tab');
  await press(/Cole Reyes/);
  await press('Edit');
  await type('Position', 'Catcher');
  // The request below needs all three ids in its path, so they are read while the form is still
  // open.
  const { id, opponentId, teamId } = store.find('opponentMembers', { name: 'Cole Reyes' })!;
  // Goes through the server as another user instead of changing the row directly, so the server's
  // own way of deleting applies.
  await standIn.as('lee@example.com', 'DELETE', `teams/${teamId}/opponents/${opponentId}/opponentMembers/${id}`);
  await press('SAVE');
  await screen.findByText('“Cole Reyes” was not saved.');
  // Closes the form; the member's page beneath it must have noticed the deletion too, and offer no
  // "Edit".
  await back();
  await screen.findByText('The requested resource is not available.');
  expect(screen.queryByRole('button', { name: 'Edit' })).toBeNull();
});

test('the menu renames and deletes an opponent, whose page is then gone', async () => {
  // Taken before the rename, because `hawks()` looks for the old name.
  const { id } = hawks();
  const { press, type, choose, open } = await openOpponents({ sportId: 3 });
  await press(/Harbor Hawks/);
  await screen.findByText('Overall Results');
  // This sport records no members of opponents, so the results stand without tabs.
  expect(screen.queryByRole('tab', { name: 'Members' })).toBeNull();
  await choose('Edit Opponent');
  await type('Name', 'Bay Hawks');
  await press('SAVE');
  await screen.findByRole('heading', { name: 'Bay Hawks' });
  await choose('Delete Opponent');
  await press('OK');
  await screen.findByText('River Foxes');
  await waitFor(() => expect(screen.queryByText('Bay Hawks')).toBeNull());
  // Opens the page by id, past the list, to check that the deleted opponent is not shown from what
  // the app still holds.
  await open('opponent', { opponentId: id });
  await screen.findByText('The requested resource is not available.');
});

test('in an individual sport a club has a profile, a single player has none, and a player can change clubs or leave them', async () => {
  const { teamId } = hawks();
  const solo = store.add('opponents', { teamId, name: 'Una Solo', opponentType: 'individual' });
  // The single player is stored as an opponent and as its one member, both with the same name.
  store.add('opponentMembers', { teamId, opponentId: solo.id, name: 'Una Solo', position: 'Left-handed' });
  const { press, back } = await openOpponents({ sportId: 2000, sportType: 'individual' });
  await press(/Una Solo/);
  await screen.findByText('Left-handed');
  // The card carries the edit button, and a single player has no card.
  expect(screen.queryByRole('button', { name: 'Edit' })).toBeNull();
  await back();

  await press(/Harbor Hawks/);
  await screen.findByText('Last year’s champions');
  expect(screen.queryByText('Overall Results')).toBeNull();
  await press(/Cole Reyes/);
  // In the first round he joins the River Foxes. In the second the same tap deselects them, and he
  // ends up under an opponent that bears his own name.
  for (const club of ['River Foxes', 'Cole Reyes']) {
    await press('Edit');
    await press(/^Team/);
    await press(/River Foxes/); // the second time, this takes him out
    await press('SAVE');
    // The form has to be gone before the next round presses "Edit" on the page below.
    await waitFor(() => expect(screen.queryByText('SAVE')).toBeNull());
    const { opponentId } = store.find('opponentMembers', { name: 'Cole Reyes' })!;
    expect(store.get('opponents', opponentId)!.name).toBe(club);
  }
  await press('Delete');
  await press('OK');
  await waitFor(() => expect(store.find('opponentMembers', { name: 'Cole Reyes', deletedAt: '' })).toBeUndefined());
  await untilQuiet();
  expect(screen.queryByLabelText('Loading')).toBeNull(); // the page goes on listing its own members
});

test('a member that is saved slowly leaves the page of the next opponent alone', async () => {
  const { press, type, choose, back } = await openOpponents();
  await press(/Harbor Hawks/);
  await choose('Add Opponent Member');
  await type('Nickname', 'Al Zed');
  // Keeps the reply back until `release` is called, so the user can close the form and reach the
  // next opponent first.
  const release = standIn.holdNext(/POST .*opponentMembers/);
  await press('SAVE');
  await press('Close');
  await back();
  await press(/River Foxes/);
  await press('Members', 'tab');
  // Wrapped in `act`, so that the state changes set off by the late reply are applied before the
  // checks.
  await act(async () => release());
  await untilQuiet();
  // He is one of the Foxes; the late reply for the Hawks must not replace the list that he is in.
  expect(screen.getByText('Abe Finch')).toBeOnTheScreen();
});

test('nobody is added to an opponent whom somebody else has deleted meanwhile', async () => {
  const { press, choose, type } = await openOpponents();
  await press(/Harbor Hawks/);
  await choose('Add Opponent Member');
  await type('Nickname', 'Zoe');
  store.update('opponents', hawks(), { deletedAt: '2026-01-01T00:00:00Z' });
  await press('SAVE');
  await screen.findByText('“Zoe” was not saved.');
  // The message alone would not prove it: the store must hold no such row either.
  expect(store.where('opponentMembers', { name: 'Zoe' })).toEqual([]);
});

test('nobody moves to an opponent whom somebody else has deleted meanwhile', async () => {
  const { press } = await openOpponents({ sportId: 2000, sportType: 'individual' });
  await press(/Harbor Hawks/);
  await press(/Cole Reyes/);
  await press('Edit');
  await press(/^Team/);
  await press(/River Foxes/);
  // The Foxes go after they were picked and before the save, so the form holds a choice that was
  // valid when made.
  store.update('opponents', store.find('opponents', { name: 'River Foxes' })!, { deletedAt: '2026-01-01T00:00:00Z' });
  await press('SAVE');
  await screen.findByText('“Cole Reyes” was not saved.');
  expect(store.find('opponentMembers', { name: 'Cole Reyes' })).toMatchObject({ opponentId: hawks().id });
});

test('a player whose reply was lost is added once, although the page could not load the others', async () => {
  const { press, choose, type } = await openOpponents();
  // Makes the first load of the members fail, so the app has no list in which to look for the new
  // player.
  standIn.failNext(/GET .*opponentMembers$/, 'offline');
  await press(/Harbor Hawks/);
  await untilQuiet();
  await choose('Add Opponent Member');
  await type('Nickname', 'Zoe');
  // The player is stored but the app never hears of it, so "Retry" meets a row that already
  // exists.
  standIn.failNext(/POST .*opponentMembers$/, 'replyLost', /GET .*opponentMembers/);
  await press('SAVE');
  await press('Retry');
  await screen.findByText('Opponent Member successfully created');
  expect(store.where('opponentMembers', { name: 'Zoe' })).toHaveLength(1);
});
