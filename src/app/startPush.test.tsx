/*
 * Mounts the app, drives it through mocked push and link functions, and checks the requests
 * recorded in `standIn.calls` and the state of the store. The cases follow the phone's token
 * through sign-in, refresh and sign-out, a push on its way to becoming a link, and the listeners
 * after an unmount. Mock calls are cleared before each test, so `lastCall` holds the listener of
 * the app just mounted.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { post } from '@/api/rest';
import { mountApp } from '../../test/app';
import { clearIconBadge, onPushToken, openLink, subscribeToTopic, tapPush } from '../../test/pushAndLinkMocks';

const { standIn } = globalThis;
const registrations = () => standIn.calls.filter((call) => /POST .*installations/.test(call));
const refreshToken = (token: string) => act(async () => onPushToken.mock.lastCall![0](token));
beforeEach(() => jest.clearAllMocks());

test('the token is registered once at sign-in and when it changes; signed out, only the topic is renewed', async () => {
  const app = await mountApp();
  await waitFor(() => expect(standIn.calls).toContainEqual(expect.stringMatching(/GET .*iid\/info\/the-phone$/)));
  // The same token as at sign-in, so the count stays at one; the changed token after it makes two.
  await refreshToken('the-phone');
  expect(registrations()).toHaveLength(1);
  await refreshToken('another');
  await waitFor(() => expect(app.getState().installation.data.deviceToken).toBe('another'));

  await act(async () => void (await app.actions.logout()));
  subscribeToTopic.mockClear();
  // With nobody signed in no third request goes out, but the topic subscription does not depend on
  // the session.
  await refreshToken('a-third');
  expect(registrations()).toHaveLength(2);
  expect(subscribeToTopic.mock.calls).toEqual([['alldevices']]);
});

test('the next user of the phone registers the same token again', async () => {
  const app = await mountApp();
  await waitFor(() => expect(registrations()).toHaveLength(1));
  await act(async () => void (await app.actions.logout()));
  // This login bypasses the store, which learns of the user through `fetchMeIfNeeded`. That
  // sign-in resets the remembered token, so the unchanged one is sent again.
  await post('login', { email: 'bob@example.com', password: 'demo' });
  await act(async () => void (await app.actions.fetchMeIfNeeded()));
  await waitFor(() => expect(registrations()).toHaveLength(2));
});

test('a push that opens the app is kept as a link and clears the icon’s badge, unless it has no type', async () => {
  const app = await mountApp({ as: null });
  await act(async () => tapPush({ teamId: '12' }));
  expect(app.getState().app.initialURL).toBeFalsy();
  expect(clearIconBadge).not.toHaveBeenCalled();
  await act(async () => tapPush({ teamId: '12', type: 'events', id: '34' }));
  expect(app.getState().app.initialURL).toBe('zorpa://teams/12/events/34');
  expect(clearIconBadge).toHaveBeenCalled();
});

test('an app that was unmounted leaves pushes and links to the one that follows it', async () => {
  const app = await mountApp();
  const teamId = String(app.getState().currentTeam.id);
  await screen.unmount();
  tapPush({ teamId, type: 'posts', id: '1' });
  openLink('zorpa://coupons');
  // Gives a listener that was left behind 20 ms to act before the route is checked.
  await new Promise((done) => setTimeout(done, 20));
  expect(app.getState().route.names).toEqual(['feed']);
});
