import { act, screen, waitFor } from '@testing-library/react-native';
import { loadEvent } from '@/navigation/openers/openEvent';
import { mountApp } from '../../../../test/app';
import { markGuidesSeen } from '../../../../test/markGuidesSeen';
import { tapPush } from '../../../../test/pushAndLinkMocks';

const { standIn } = globalThis;

/** The page of the next game, some of whose players haven't answered. */
async function openGame() {
  await markGuidesSeen();
  const app = await mountApp();
  const { id } = standIn.store.find('events', { title: 'Rose Cup, second round: Harbor Hawks' })!;
  // Runs inside `act`, because loading changes the store outside of any user event.
  await act(async () => loadEvent(app.actions, id, app.getState()));
  await app.open('event', { eventId: id });
  // The pattern wants a count that doesn't begin with 0, so this waits until the replies have been
  // counted.
  await screen.findByRole('button', { name: /^No Reply: [1-9]/ });
  return { ...app, id };
}

test('whoever hasn’t answered is reminded once, and the user is told so', async () => {
  const { user } = await openGame();
  await user.press(screen.getByRole('button', { name: /^Going/ }));
  // The button belongs to the "No Reply" tab, so it must be missing on the tab that opens first.
  expect(screen.queryByRole('button', { name: 'REMIND' })).toBeNull();
  await user.press(screen.getByRole('tab', { name: 'No Reply' }));
  await user.press(screen.getByRole('button', { name: 'REMIND' }));
  // Holding the request back leaves time to see the button disabled while the reminder is being
  // sent.
  const release = standIn.holdNext(/POST .*reminders/);
  await user.press(screen.getByRole('button', { name: 'OK' }));
  await waitFor(() => expect(screen.getByRole('button', { name: 'REMIND' })).toBeDisabled());
  release();
  await screen.findByText(/reminded|reminder/i);
  // The number of requests is checked as well, since a second reminder would not show on the
  // screen.
  expect(standIn.calls.filter((call) => /POST .*reminders/.test(call))).toHaveLength(1);
});

test('the list of those who haven’t answered is still there after a look at who goes to another event', async () => {
  const { user, back } = await openGame();
  await user.press(screen.getByRole('button', { name: /^No Reply/ }));
  const { id, teamId } = standIn.store.find('events', { title: 'Season picnic' })!;
  // The ids are turned into strings, the form in which this push message carries them.
  await act(async () => tapPush({ teamId: `${teamId}`, type: 'events', id: `${id}` }));
  await user.press(await screen.findByRole('button', { name: /^Going/ }));
  // The first step back leads from the picnic's list to its page, the second to the game's list
  // underneath.
  await back();
  await back();
  await screen.findByRole('button', { name: 'REMIND' });
});

test('members comment among themselves, and with followers', async () => {
  const { user, id } = await openGame();
  await user.press(screen.getByRole('button', { name: 'Comment' }));
  await user.type(await screen.findByLabelText('Write a comment...'), 'I bring the bats');
  await user.press(screen.getByRole('button', { name: 'Send' }));
  await screen.findByText('I bring the bats');
  await user.press(screen.getByRole('tab', { name: /Followers/ }));
  // What members write among themselves must not appear on the followers' tab.
  expect(screen.queryByText('I bring the bats')).toBeNull();
  await user.type(await screen.findByLabelText('Write a comment...'), 'Come and watch');
  await user.press(screen.getByRole('button', { name: 'Send' }));
  await screen.findByText('Come and watch');
  await waitFor(() => expect(standIn.store.where('comments', { aboutId: id })).toHaveLength(2));
});

test('the event’s page counts the comments of others that its user has just read', async () => {
  const { user, back, id } = await openGame();
  const { id: userId } = standIn.store.find('users', { email: 'bob@example.com' })!;
  // Added directly on the server, so the app learns of it only by loading the comments.
  standIn.store.add('comments', { about: 'event', aboutId: id, userId, content: 'Me too' });
  await user.press(screen.getByRole('button', { name: 'Comments: 0' }));
  await screen.findByText('Me too');
  await back();
  // The count went from 0 to 1 although this user wrote nothing: reading the list has to update
  // the page behind it.
  await screen.findByRole('button', { name: 'Comments: 1' });
});

test('a comment for followers is still one after a push message about another event', async () => {
  const { user, back, id } = await openGame();
  await user.press(screen.getByRole('button', { name: 'Comment' }));
  await user.press(await screen.findByRole('tab', { name: /Followers/ }));
  await user.type(await screen.findByLabelText('Write a comment...'), 'Come and watch');
  const other = standIn.store.find('events', { title: 'Movie night at the hall' })!;
  await act(async () => tapPush({ teamId: `${other.teamId}`, type: 'events', id: `${other.id}` }));
  await screen.findByRole('heading', { name: other.title });
  await back();
  await user.press(await screen.findByRole('button', { name: 'Send' }));
  // The text was typed on the followers' tab, so it must still be stored as `openEvent` after the
  // detour.
  await waitFor(() => expect(standIn.store.where('comments', { aboutId: id })).toMatchObject([{ about: 'openEvent' }]));
});

test('a like shows at once, goes when it is refused, and names its giver', async () => {
  const { user } = await openGame();
  const like = () => screen.getByRole('switch', { name: 'Like' });
  for (let i = 0; i < 2; i++) standIn.refuseNext(/likeEvent/, 500);
  await user.press(like());
  await screen.findByText(/^Your like of/);
  // The refused like has been taken back by the time its message is shown.
  expect(like()).not.toBeChecked();
  await user.press(like());
  // Checked right after the press without waiting, as the switch must not depend on the server's
  // reply.
  expect(like()).toBeChecked();
  await user.press(screen.getByRole('button', { name: 'Likes: 1' }));
  await screen.findByText('Ann Baker');
});
