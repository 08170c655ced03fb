/*
 * Runs the real push code against mocked Firebase and Expo packages. The helpers play the system's
 * part: they take the callback that was registered last from a mock's recorded calls and hand it a
 * message or a tap. A test must therefore register its listeners through the push functions before
 * it sends or taps anything.
 */
import * as fcm from '@react-native-firebase/messaging';
import * as Notifications from 'expo-notifications';
import { Platform, TurboModuleRegistry } from 'react-native';
import firebaseConfig from '../../firebase.json';
import * as push from './push';

jest.unmock('@/platform/push');
// The service counts as configured only with a native module and at least one app. This supplies
// the app, and beforeEach the module.
jest.mock('@react-native-firebase/app', () => ({ getApps: () => [{ name: '[DEFAULT]' }] }));
jest.mock('@react-native-firebase/messaging', () => ({
  getMessaging: jest.fn(() => ({})),
  getToken: jest.fn(async () => 'service-token'),
  getInitialNotification: jest.fn(async () => null),
  onMessage: jest.fn(),
  onNotificationOpenedApp: jest.fn(),
}));
jest.mock('expo-notifications', () => ({
  AndroidImportance: { HIGH: 6 },
  AndroidNotificationPriority: { HIGH: 'high' },
  setNotificationChannelAsync: jest.fn(async () => null),
  requestPermissionsAsync: jest.fn(async () => ({ granted: false })),
  setNotificationHandler: jest.fn(),
  scheduleNotificationAsync: jest.fn(async () => ''),
  addNotificationResponseReceivedListener: jest.fn(),
  getLastNotificationResponse: jest.fn(() => null),
  clearLastNotificationResponse: jest.fn(),
}));

const data = { teamId: '12', type: 'events', id: '34' };
const message = { messageId: 'm1', notification: { title: 'Comets', body: 'Moved' }, data, fcmOptions: {} };
const responseTo = (request: object) => ({ notification: { request } }) as Notifications.NotificationResponse;
/**
 * Does nothing if no handler was registered, as on iOS, where showForegroundPushes returns before
 * it calls onMessage.
 */
const receive = (it: fcm.RemoteMessage) => jest.mocked(fcm.onMessage).mock.lastCall?.[1](it);
const tapRemote = (it: fcm.RemoteMessage) => jest.mocked(fcm.onNotificationOpenedApp).mock.lastCall![1](it);
const tapNotification = (request: object) =>
  jest.mocked(Notifications.addNotificationResponseReceivedListener).mock.lastCall![0](responseTo(request));
/**
 * Lets pending promise callbacks run, because onPushOpened doesn't wait for the initial
 * notification.
 */
const settle = () => new Promise(setImmediate);

beforeEach(() => {
  // Forgets earlier calls, so that lastCall belongs to the current test.
  jest.clearAllMocks();
  jest.spyOn(TurboModuleRegistry, 'get').mockReturnValue({});
});
// Also puts back Platform.OS, which the Android test replaces and the iOS test doesn't set.
afterEach(() => jest.restoreAllMocks());

test('without the native module nothing is loaded or asked, and the log says so once', async () => {
  jest.spyOn(TurboModuleRegistry, 'get').mockReturnValue(null);
  const info = jest.spyOn(console, 'info').mockImplementation();
  push.handleBackgroundPushes();
  push.showForegroundPushes(() => '');
  push.onPushOpened(() => {});
  push.onPushToken(() => {});
  push.subscribeToTopic('alldevices');
  await push.requestPushPermission();
  expect(await push.getPushToken()).toBeUndefined();
  expect(fcm.getMessaging).not.toHaveBeenCalled();
  expect(Notifications.requestPermissionsAsync).not.toHaveBeenCalled();
  // Seven functions have looked for the service by now, yet only one line may be logged.
  expect(info.mock.calls).toEqual([[expect.stringContaining('Push messages: off')]]);
});

test('the token is the service’s, also when the user refuses notifications; a failure gives none', async () => {
  await push.requestPushPermission();
  expect(await push.getPushToken()).toBe('service-token');
  jest.mocked(fcm.getToken).mockRejectedValueOnce(new Error('No APNS token'));
  expect(await push.getPushToken()).toBeUndefined();
});

test('Android shows a foreground message on the channel of all pushes, and a tap on it gives its data', async () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  const opened = jest.fn();
  await push.requestPushPermission();
  push.showForegroundPushes(() => '#bf0411');
  push.onPushOpened(opened);
  await receive({ ...message, notification: undefined }); // nothing to show
  await receive(message);

  // Read from firebase.json, so the test fails if the channel there and the one in the code drift
  // apart.
  const channelId = firebaseConfig['react-native'].messaging_android_notification_channel_id;
  expect(Notifications.setNotificationChannelAsync).toHaveBeenCalledWith(channelId, expect.anything());
  const shown = jest.mocked(Notifications.scheduleNotificationAsync).mock.calls.flat();
  // The array's length counts too: a second entry would mean that the message without a
  // notification was shown.
  expect(shown).toMatchObject([
    { content: { title: 'Comets', body: 'Moved', color: '#bf0411', priority: 'high' }, trigger: { channelId } },
  ]);
  // The request carries the identifier "local:m1", whose prefix lets the tap through.
  tapNotification(shown[0]!);
  expect(opened.mock.calls).toEqual([[data]]);

  // The same tap, when it starts the app.
  const started = jest.fn();
  // This must be set before onPushOpened, which reads the last response while it registers. The
  // new registration remembers no earlier tap, so the same identifier opens again.
  jest.mocked(Notifications.getLastNotificationResponse).mockReturnValueOnce(responseTo(shown[0]!));
  push.onPushOpened(started);
  expect(started.mock.calls).toEqual([[data]]);
});

test('iOS shows a foreground message itself, without a local copy', async () => {
  push.showForegroundPushes(() => '#bf0411');
  await receive(message);
  const handler = jest.mocked(Notifications.setNotificationHandler).mock.lastCall![0]!;
  expect(await handler.handleNotification({} as Notifications.Notification)).toMatchObject({ shouldShowBanner: true });
  expect(Notifications.scheduleNotificationAsync).not.toHaveBeenCalled();
});

test('the message that started the app opens once, however often it is reported, and so does the next', async () => {
  const opened = jest.fn();
  jest.mocked(fcm.getInitialNotification).mockResolvedValueOnce(message);
  push.onPushOpened(opened);
  await settle();
  expect(opened.mock.calls).toEqual([[data]]);
  tapRemote(message);
  // Without the "local:" prefix this tap is ignored; its data would be missing, and the remote
  // event reports the same tap.
  tapNotification({ identifier: 'from-the-system', content: { data: null } });
  tapRemote({ ...message, messageId: 'm2', data: { type: 'coupons' } });
  expect(opened.mock.calls).toEqual([[data], [{ type: 'coupons' }]]);
});
