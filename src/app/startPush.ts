import {
  clearIconBadge,
  getPushToken,
  onPushOpened,
  onPushToken,
  requestPushPermission,
  showForegroundPushes,
  subscribeToTopic,
} from '@/platform/push';
import type { Host } from './host/createHost';
import { handlePushNotification, isAtRoot, linkOf } from './links';

const ALL_DEVICES_TOPIC = 'alldevices';

/**
 * Asks for the permission, shows and routes push messages, and keeps the server informed of this phone's token.
 * Returns a function to stop.
 */
export function startPush(host: Host) {
  const { actions, getState } = host.store;
  void requestPushPermission();
  const stopShowing = showForegroundPushes(() => getState().styles.theme.pushNotificationSmallIconColor);
  const stopOpening = onPushOpened((data) => {
    if (!isAtRoot(host)) return handlePushNotification(host, data);
    // The push that opens the app waits as a link until the home screen is there.
    if (!data.type) return;
    actions.setInitialURL(linkOf(data));
    clearIconBadge();
  });
  const stopRegistering = registerTokens(host);
  return () => {
    stopShowing();
    stopOpening();
    stopRegistering();
  };
}

/** Registers the token at each sign-in and whenever it changes. */
function registerTokens({ store: { actions, getState, watch } }: Host) {
  // Fetching a token can also fire the refresh listener with the same one.
  let registered: string | undefined;
  const register = (token: string) => {
    if (token && token !== registered && getState().auth.loaded) {
      registered = token;
      void actions.createInstallation(token);
    }
    subscribeToTopic(ALL_DEVICES_TOPIC);
  };
  const registerForUser = () => {
    registered = undefined;
    void getPushToken().then((token) => token && register(token));
  };
  if (getState().auth.loaded) registerForUser();
  const unwatch = watch((before, after) => !before.auth.loaded && after.auth.loaded && registerForUser());
  const unsubscribe = onPushToken(register);
  return () => {
    unwatch();
    unsubscribe();
  };
}
