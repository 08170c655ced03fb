import * as Notifications from 'expo-notifications';
import { Platform } from 'react-native';
import { t } from '@/i18n/t';

/** What a push message says beside its title and text: texts all. */
export type PushData = { teamId?: string; type?: string; id?: string };

// One that comes while the app is open is shown like any other.
Notifications.setNotificationHandler({
  handleNotification: async () => ({
    shouldShowBanner: true,
    shouldShowList: true,
    shouldPlaySound: false,
    shouldSetBadge: false,
  }),
});

/** Asks the user; gives the phone's address for pushes, or nothing. */
export async function registerForPush(): Promise<string | undefined> {
  try {
    if (Platform.OS === 'android') {
      const { HIGH } = Notifications.AndroidImportance;
      await Notifications.setNotificationChannelAsync('default', { name: t('notifications'), importance: HIGH });
    }
    if (!(await Notifications.requestPermissionsAsync()).granted) return undefined;
    return String((await Notifications.getDevicePushTokenAsync()).data);
  } catch {
    return undefined; // a simulator, or a phone without the service
  }
}

/** News for everybody who has the app. */
export const subscribeToNews = () =>
  Platform.OS === 'android' ? Notifications.subscribeToTopicAsync('alldevices').catch(() => {}) : undefined;

export const onPushToken = (take: (token: string) => void) => {
  const subscription = Notifications.addPushTokenListener(({ data }) => take(String(data)));
  return () => subscription.remove();
};

/** Android keeps the data of a message that its system showed beside the message. */
function dataOf({ notification: { request } }: Notifications.NotificationResponse): PushData {
  const trigger = request.trigger as { remoteMessage?: { data?: PushData } } | null;
  return { ...trigger?.remoteMessage?.data, ...(request.content.data as PushData) };
}

/** Takes what the user has tapped on: first the message that opened the app, if one did. */
export function onPushOpened(take: (data: PushData) => void) {
  const opening = Notifications.getLastNotificationResponse();
  if (opening) {
    Notifications.clearLastNotificationResponse();
    take(dataOf(opening));
  }
  const subscription = Notifications.addNotificationResponseReceivedListener((response) => take(dataOf(response)));
  return () => subscription.remove();
}

/** The number on the app's icon. */
export const clearIconBadge = () => void Notifications.setBadgeCountAsync(0).catch(() => {});
