// Mounts the whole app in a test, with the server's stand-in in the same process:
//   const app = await mountApp();                  signed in as Ann, administrator of her team, with the feed in view
//   await app.open('event', { eventId });          as if somebody had tapped on it
//   await app.press('SAVE');                       the button of that name
// The top bar's texts are in capitals. If a guide covers the screen, call `markGuidesSeen` before.
import { StackActions } from '@react-navigation/native';
import { act, render, screen, userEvent, waitFor } from '@testing-library/react-native';
import { post } from '@/api/rest';
import { AppView } from '@/app/App';
import { createNavigator } from '@/app/host/navigator';
import { start } from '@/app/start';
import { appConstants } from '@/config/appConstants';
import type { RouteArgs, RouteKey } from '@/navigation/routes';

interface Options {
  /** The email to sign in with; null to stay signed out. */
  as?: string | null;
  /** Milliseconds in which a second press is ignored. Defaults to 0, because tests press faster than people. */
  doubleTap?: number;
}

let lastHost: Awaited<ReturnType<typeof start>> | undefined;
// What has failed may be sent again by itself, which would reach the next test's server.
afterEach(() => lastHost?.store.requests.startSession());

export async function mountApp({ as = 'ann@example.com', doubleTap = 0 }: Options = {}) {
  Object.assign(appConstants, { DOUBLE_TAP_DELAY: doubleTap, DRAWING_TIME: 0, REPEAT_TIME: 0 });
  if (as) await post('login', { email: as, password: 'demo' });
  // The last test's app may still be loading, and slices count the requests of all stores together.
  lastHost?.store.actions.endSession();
  const host = await start();
  lastHost = host;
  await render(<AppView host={host} />);
  if (as) await screen.findAllByRole('tab');

  const { actions, getState } = host.store;
  const navigator = createNavigator(host);
  const user = userEvent.setup();
  const settled = <T,>(run: () => T) => act(async () => run());
  return {
    actions,
    getState,
    navigator,
    user,
    /** If several match, the last is on the top screen. */
    press: async (name: string | RegExp, role = 'button') =>
      user.press((await screen.findAllByRole(role, { name })).at(-1)!),
    /** Waits until the button can be pressed. */
    async pressEnabled(name: string | RegExp) {
      const button = () => screen.getAllByRole('button', { name }).at(-1)!;
      await waitFor(() => expect(button()).toBeEnabled());
      await user.press(button());
    },
    open: <const T extends RouteKey>(target: T, ...params: RouteArgs<T>) =>
      settled(() => navigator.push(target, ...params)),
    openModal: <const T extends RouteKey>(target: T, ...params: RouteArgs<T>) =>
      settled(() => navigator.showModal(target, ...params)),
    back: () => settled(host.back),
    /** Closes the screen on top as React Navigation does after a swipe on iOS. */
    swipe: () => settled(() => host.container.dispatch(StackActions.pop())),
    /** Closes all open screens without running their back handlers. */
    goHome: () => settled(host.goHome),
  };
}
