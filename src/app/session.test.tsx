/*
 * Runs the whole app against `standIn`, which plays the server and has its own store, and follows
 * sessions from the start through sign-in, loss and sign-out. A test first arranges how coming
 * requests end (refused, failed or held back), then acts through the visible controls or
 * `actions`, and judges by what is on screen or in the app's state. The tabs serve as a sign: five
 * of them mean that the user has got into a team, none that they are out. A held answer goes on
 * when the function that holdNext() returned is called.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { AppState, Linking } from 'react-native';
import { storage } from '@/api/storage';
import { alert } from '@/components/dialogs/dialogs';
import { mountApp } from '../../test/app';

const { standIn } = globalThis;
const { store } = standIn;
const button = (name: string | RegExp) => screen.findByRole('button', { name });

/** Starts the app for Ann, whatever comes of it. */
function startAsAnn() {
  standIn.signIn('ann@example.com');
  return mountApp({ as: null });
}
/**
 * Needs the sign-in page in view. It checks no outcome, so each caller waits for what should come
 * next.
 */
async function signIn(app: Awaited<ReturnType<typeof startAsAnn>>, email: string) {
  await app.press('Log In with Email');
  await app.user.type(screen.getByLabelText('Email'), email);
  await app.user.type(screen.getByLabelText('Password'), 'demo');
  await app.press('Log In');
}

test('no network at the start: a further try leads on', async () => {
  const reconnect = standIn.cutLine();
  const app = await startAsAnn();
  await screen.findByText('Check your connection and try again.');
  await app.press('Retry');
  await screen.findByText('Check your connection and try again.');
  reconnect();
  await app.press('Retry');
  expect(await screen.findAllByRole('tab')).toHaveLength(5);
});

test('whoever has logged in stays signed in when a screen opens a minute later', async () => {
  const app = await mountApp({ as: null });
  await signIn(app, 'ann@example.com');
  await screen.findAllByRole('tab');
  // Read before the clock is replaced: a replacement that called Date.now() itself would call
  // itself without end.
  const now = Date.now();
  const clock = jest.spyOn(Date, 'now').mockImplementation(() => now + 61_000);
  await app.open('post', { postId: store.find('posts', {})!.id });
  // A sign-out might come a little after the screen has opened, so the test gives it 200 ms; the
  // replaced Date.now() doesn't hold up the timer.
  await act(() => new Promise((done) => setTimeout(done, 200)));
  clock.mockRestore();
  expect(app.getState().auth.user).toMatchObject({ name: 'Ann Baker' });
});

test.each([
  ['teams', /myteams/],
  ['user', /users.me/],
])('the %s that failed to load are asked for again', async (_, request) => {
  standIn.refuseNext(request, 500);
  const app = await startAsAnn();
  await app.press('Retry');
  expect(await screen.findAllByRole('tab')).toHaveLength(5);
});

test('an applicant whose application failed to load isn’t taken for somebody without one', async () => {
  const user = store.add('users', { name: 'Pat', email: 'pat@example.com', password: 'demo', confirmed: true });
  store.add('applications', { teamId: store.rows('teams')[0]!.id, userId: user.id });
  standIn.signIn('pat@example.com');
  standIn.refuseNext(/teamMemberApplication/, 500);
  const app = await mountApp({ as: null });
  await app.user.press(await button('Retry'));
  await screen.findByText('Check Your Application');
});

test('while the service is in maintenance its status is a tap away, and coming back is enough to go on', async () => {
  const open = jest.spyOn(Linking, 'openURL').mockResolvedValue();
  // Has to be in place before the app starts, because the listeners are collected from its
  // recorded calls. Below, each 'change' listener is told that the app is active again, and no
  // Retry is pressed.
  const listen = jest.spyOn(AppState, 'addEventListener');
  standIn.refuseNext(/users.me/, 503, {});
  const app = await startAsAnn();
  await app.press('System Status');
  expect(open).toHaveBeenCalledWith(expect.stringContaining('status'));
  await act(async () => {
    for (const [event, react] of listen.mock.calls)
      if (event === 'change') (react as (state: string) => unknown)('active');
  });
  expect(await screen.findAllByRole('tab')).toHaveLength(5);
});

test('a session that ends amid a form leads to the sign-in, and back to the same team', async () => {
  const app = await startAsAnn();
  await screen.findAllByRole('tab');
  const team = app.getState().currentTeam.id;
  await app.openModal('addPost');
  // Two modals lie over the tabs when the session ends. Neither may come back with the next
  // sign-in: the last check finds the feed alone.
  await app.openModal('support');
  standIn.refuseNext(/GET .*posts/, 401);
  await act(() => app.actions.fetchPosts());
  expect(screen.queryAllByRole('tab')).toHaveLength(0);
  await signIn(app, 'ann@example.com');
  expect(await screen.findAllByRole('tab')).toHaveLength(5);
  expect(app.getState().currentTeam.id).toBe(team);
  expect(app.getState().route.names).toEqual(['feed']);
});

test('a sign-out that fails says so and can be sent again; the next user finds nothing of the last', async () => {
  const app = await startAsAnn();
  await screen.findAllByRole('tab');
  // Refuses a single request, so the logout that Retry sends later gets through.
  standIn.refuseNext(/logout/, 500);
  await app.press('Menu');
  await app.press('Logout');
  await screen.findByRole('status');
  expect(await screen.findAllByRole('tab')).toHaveLength(5);
  await app.press('Retry');
  await waitFor(() => expect(screen.queryAllByRole('tab')).toHaveLength(0));
  await signIn(app, 'pat@example.com');
  await button('Check');
  const { currentTeam, posts, myTeams } = app.getState();
  // Pat has no team, so anything found here would be left over from Ann.
  expect([currentTeam.id, posts.data, myTeams.data]).toEqual([undefined, [], []]);
});

test('whoever signs out doesn’t see the team any more, and isn’t told otherwise if the reply is lost', async () => {
  const { press } = await startAsAnn();
  // Both settings concern the same logout request: its reply is held back, and lost once it is
  // released. In between, the tabs must already be gone, and a dialog opened at that point must
  // not outlive the sign-out.
  standIn.failNext(/logout/, 'replyLost');
  const reply = standIn.holdNext(/logout/);
  await press('Menu');
  await press('Logout');
  await waitFor(() => expect(screen.queryAllByRole('tab')).toHaveLength(0));
  await act(async () => alert('Bring the tent')); // after an answer that has just been stored
  reply();
  await button('Log In with Email');
  expect(screen.queryByText('Bring the tent')).toBeNull();
  expect(screen.queryByText('You were not logged out.')).toBeNull();
});

test('whoever signs out while a save is about to fail stays, and reads that', async () => {
  const { actions, getState } = await mountApp();
  standIn.refuseNext(/createFollowers/, 422, { message: 'No room' });
  // The save is held so that the sign-out starts while it is under way. The sign-out waits for its
  // end; as the save is refused, no logout request is sent, which the last check reads from the
  // list of calls.
  const answer = standIn.holdNext(/createFollowers/);
  await act(async () => void actions.createFollowers([{ email: 'max@example.com', name: 'Max' }]));
  await act(async () => void actions.logout());
  await act(async () => answer());
  await screen.findByText('You were not logged out.');
  expect(await screen.findAllByText(/No room/)).toHaveLength(2);
  expect(getState().auth.user).toMatchObject({ email: 'ann@example.com' });
  expect(standIn.calls.filter((call) => call.endsWith('logout'))).toEqual([]);
});

test('whose session runs out while they sign out isn’t told in the next one that they were not signed out', async () => {
  const { actions } = await mountApp();
  const follow = (name: string) =>
    act(async () => void actions.createFollowers([{ email: `${name}@example.com`, name }]));
  // Two saves are needed: Max's is held and fails late, Mia's is answered with 401 and ends the
  // session while the sign-out is still waiting. Max's failure is let through after the next
  // sign-in, when the app may still tell of the follower but no longer of the sign-out.
  standIn.failNext(/createFollowers/, 'offline');
  const fail = standIn.holdNext(/createFollowers/);
  await follow('Max');
  standIn.refuseNext(/createFollowers/, 401);
  await follow('Mia');
  await act(async () => void actions.logout());
  await button('Log In with Email');
  standIn.signIn('ann@example.com');
  await act(() => actions.fetchMe());
  await act(async () => fail());
  await screen.findByText(/^Not added to the followers: Max/);
  expect(screen.queryByText('You were not logged out.')).toBeNull();
});

test('somebody without a team joins a demo team and gets its tabs', async () => {
  // With an application in the store Pat would be shown "Check", as in the sign-out test above,
  // rather than "Join Team".
  store.remove('applications', {});
  const { id } = store.add('teams', { name: 'Try It Out', sportId: 6, teamType: 'demo' });
  standIn.signIn('pat@example.com');
  const app = await mountApp({ as: null });
  await app.user.press(await button(/^Join Team/));
  await app.user.type(await screen.findByLabelText('Find your team name or ID...'), 'try it');
  await app.user.press(await screen.findByText('Try It Out'));
  await app.user.press(await button('Join Demo Team'));
  await app.user.press(await button('OK'));
  expect(await screen.findAllByRole('tab')).toHaveLength(5);
  expect(app.getState().currentTeam.id).toBe(id);
});

test('who was removed from the team is told as soon as it refuses something, and goes on in another', async () => {
  // Bob needs a second team, for the app to go on in once he is out of the first.
  await standIn.as('bob@example.com', 'POST', 'teams', { name: 'Night Owls', sportId: 2 });
  const { actions, getState, open } = await mountApp({ as: 'bob@example.com' });
  const { currentTeam, auth } = getState();
  await open('addPost');
  await fireEvent.changeText(screen.getByPlaceholderText(/^Title/), 'Half written');
  // Changed in the store directly, so the app hears nothing of it until it asks for something of
  // the team, here the album's files.
  standIn.store.remove('members', { teamId: currentTeam.id, userId: auth.user!.id });
  await act(() => actions.refreshAlbumFiles());
  await screen.findByText(`You are no longer in the team “${currentTeam.name}”.`);
  expect(getState().currentTeam.name).toBe('Night Owls');
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull(); // what was typed for the former team

  standIn.store.add('members', { teamId: currentTeam.id, userId: auth.user!.id }); // it had been the wrong person
  await act(() => actions.refreshMyTeams());
  await waitFor(() => expect(screen.queryByText(/no longer in the team/)).toBeNull());
});

test('whose team is deleted while they edit its profile is told so', async () => {
  const { getState, openModal, user } = await mountApp();
  const { id, name } = getState().currentTeam;
  await openModal('editTeamProfile');
  await fireEvent.changeText(await screen.findByLabelText('Description'), 'Half written');
  // Somebody else has to delete the team, since a removal by the user's own hand isn't announced.
  // The open form learns of it through its save.
  await standIn.as('lee@example.com', 'DELETE', `teams/${id}`);
  await user.press(await button('SAVE'));
  await screen.findByText(`You are no longer in the team “${name}”.`);
});

test('the app stays in its team, though another tab of the browser has chosen another', async () => {
  await standIn.as('bob@example.com', 'POST', 'teams', { name: 'Night Owls', sportId: 2 });
  const { actions, getState } = await mountApp({ as: 'bob@example.com' });
  const { name } = getState().currentTeam;
  // The stored choice now differs from the team in the app's state, as if another tab had written
  // it; the refresh must go by the state.
  await storage.save('currentTeam', { id: store.find('teams', { name: 'Night Owls' })!.id });
  await act(() => actions.refreshMyTeams());
  expect(getState().currentTeam.name).toBe(name);
});
