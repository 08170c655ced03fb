// Firebase Cloud Messaging gives the token, the topics and the messages. expo-notifications gives the permission, the
// Android channel, local notifications and the icon's badge. Without the messaging service all of this does nothing.
import type { RemoteMessage } from '@react-native-firebase/messaging';
import * as Notifications from 'expo-notifications';
import { Platform } from 'react-native';
import { t } from '@/i18n/t';
import { loadMessaging } from './messaging';

/** The data of a push message. Every value is a string. */
export type PushData = { teamId?: string; type?: string; id?: string };

/** firebase.json names the same channel for the messages that Android shows by itself. */
const CHANNEL_ID = 'default';
/** Starts the identifier of each notification that the app shows itself. */
const LOCAL_PREFIX = 'local:';

type Unsubscribe = () => void;

const ignore = () => {};

/**
 * Must run at the entry: a message wakes the app's code without any screen, and the system keeps it awake until a
 * handler has answered. The system has already shown the message, so there is nothing to do.
 */
export function handleBackgroundPushes() {
  const service = loadMessaging();
  service?.fcm.setBackgroundMessageHandler(service.messaging, async () => {});
}

/** Creates the Android channel and asks the user to allow notifications. */
export async function requestPushPermission() {
  if (!loadMessaging()) return;
  if (Platform.OS === 'android') {
    const channel = { name: t('notifications'), importance: Notifications.AndroidImportance.HIGH };
    await Notifications.setNotificationChannelAsync(CHANNEL_ID, channel).catch(ignore);
  }
  await Notifications.requestPermissionsAsync().catch(ignore);
}

/**
 * The messaging service's token for this phone. It needs no permission, so pushes arrive as soon as the user allows
 * them in the phone's settings. Where it can't be had yet, it comes later through `onPushToken`.
 */
export async function getPushToken(): Promise<string | undefined> {
  const service = loadMessaging();
  return service?.fcm.getToken(service.messaging).catch(() => undefined);
}

export function onPushToken(listener: (token: string) => void): Unsubscribe {
  const service = loadMessaging();
  return service?.fcm.onTokenRefresh(service.messaging, listener) ?? ignore;
}

export function subscribeToTopic(topic: string) {
  const service = loadMessaging();
  service?.fcm.subscribeToTopic(service.messaging, topic).catch(ignore);
}

/** Shows the messages that arrive while the app is in the foreground. `getColor` tints Android's small icon. */
export function showForegroundPushes(getColor: () => string): Unsubscribe {
  const service = loadMessaging();
  if (!service) return ignore;
  Notifications.setNotificationHandler({
    handleNotification: async () => ({
      shouldShowBanner: true,
      shouldShowList: true,
      shouldPlaySound: true, // Android shows no banner for a silent notification
      shouldSetBadge: false,
    }),
  });
  // iOS passes the remote message itself to the handler above, so a local copy would show it twice.
  if (Platform.OS !== 'android') return ignore;
  return service.fcm.onMessage(service.messaging, (message) => showLocalNotification(message, getColor()));
}

async function showLocalNotification({ messageId, notification, data }: RemoteMessage, color: string) {
  const { title, body } = notification ?? {};
  if (!title && !body) return;
  await Notifications.scheduleNotificationAsync({
    identifier: LOCAL_PREFIX + (messageId ?? Date.now()),
    content: { title, body, data, color, priority: Notifications.AndroidNotificationPriority.HIGH },
    trigger: { channelId: CHANNEL_ID },
  }).catch(ignore);
}

/** Calls `listener` once for each notification that the user taps, including the one that started the app. */
export function onPushOpened(listener: (data: PushData) => void): Unsubscribe {
  const service = loadMessaging();
  if (!service) return ignore;
  const { fcm, messaging } = service;

  // The tap that starts the app can be reported both as an event and as the initial notification.
  let lastId: string | undefined;
  const open = (id: string | undefined, data: PushData = {}) => {
    if (id && id === lastId) return;
    lastId = id;
    listener(data);
  };

  const openRemote = (message: RemoteMessage | null) => message && open(message.messageId, message.data);
  const stopRemote = fcm.onNotificationOpenedApp(messaging, openRemote);
  fcm.getInitialNotification(messaging).then(openRemote, ignore);

  // expo-notifications reports taps on remote messages too, but on iOS without their data.
  const openLocal = (response: Notifications.NotificationResponse | null) => {
    const request = response?.notification.request;
    if (!request?.identifier?.startsWith(LOCAL_PREFIX)) return;
    Notifications.clearLastNotificationResponse();
    open(request.identifier, request.content.data);
  };
  const local = Notifications.addNotificationResponseReceivedListener(openLocal);
  openLocal(Notifications.getLastNotificationResponse());

  return () => {
    stopRemote();
    local.remove();
  };
}

/** Removes the number from the app's icon. */
export const clearIconBadge = () => void Notifications.setBadgeCountAsync(0).catch(ignore);
