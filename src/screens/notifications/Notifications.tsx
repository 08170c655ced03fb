/*
 * Shows the notifications in the store and marks them as seen while they are in view. Rows come
 * from the shared store. An unseen row among the first ones makes an effect send the same update
 * as the bell, and scrolling or pulling loads more through the actions. A tap marks the row as
 * read and then hands it to openDestination.
 */
import dayjs from 'dayjs';
import relativeTime from 'dayjs/plugin/relativeTime';
import { useEffect } from 'react';
import { Text, View } from 'react-native';
import type { Notification } from '@/api/records';
import { List } from '@/components/lists/List';
import { Row } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { BalloonBanner } from '@/screens/shared/ads/adViews';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { styles, useTheme } from '@/theme/theme';
import { useTimeDependent } from '@/utils/useTimeDependent';
import { openDestination } from './openDestination';

// fromNow exists only once this plugin is added, so this runs at import, before a row renders.
dayjs.extend(relativeTime);

/**
 * A place of 1 gives the banner, as 1 + 1 is 2, unless that row is the last.
 */
const ROWS_ABOVE_AD = 2;

export const Notifications: Screen = (screen) => {
  const { actions } = screen;
  const list = useStore((state) => state.notifications);
  const { freshness } = useAppStore();
  // What has arrived since the bell's list was loaded is seen here too. Otherwise the bell would count it afterwards.
  const unseen = useStore(({ notifications: { data, error, limit } }) =>
    error ? undefined : data.slice(0, limit).find(({ isSeen }) => !isSeen)?.id,
  );
  // The effect depends on the id, so a render with the same unseen row sends nothing more. While
  // an error is stored the id is undefined, which keeps a failed update from being sent over and
  // over.
  useEffect(() => {
    if (unseen) void actions.updateNotifications();
  }, [actions, unseen]);
  const open = (notification: Notification) => {
    if (!notification.isRead) freshness.markAll(); // lists that were loaded before may lack what it tells of
    void actions.readNotification(notification.id);
    openDestination(screen, notification, { from: 'Notifications', isUnread: !notification.isRead });
  };
  // With rows at hand an update does not count as loading. An error takes back "loaded" even then,
  // so old rows do not pass for current ones.
  return (
    <List
      // The bell's request to mark all as seen is also this screen's load.
      of={{
        ...list,
        loading: list.loading || (list.updating && !list.data.length),
        loaded: list.loaded && !list.error,
      }}
      rows={list.data}
      row={(notification) => <NotificationRow notification={notification} onPress={() => open(notification)} />}
      ad={(place, isLast) =>
        place + 1 === ROWS_ABOVE_AD &&
        !isLast && <BalloonBanner place="notificationsBanner" margin={{ top: 16, bottom: 16 }} />
      }
      empty={{ title: 'emptyNotificationsTitle' }}
      onRefresh={actions.refreshNotifications}
      onEnd={actions.fetchMoreNotifications}
    />
  );
};

function NotificationRow({ notification, onPress }: { notification: Notification; onPress: () => void }) {
  const s = useStyles();
  const { readContent } = useTheme();
  const { content, createdAt, isRead } = notification;
  const time = useTimeDependent(() => dayjs(createdAt).fromNow());
  // filter drops the false of a read row, so its name ends with the time and has no trailing
  // comma.
  return (
    <Row
      name={[content, time, !isRead && t('label.unread')].filter(Boolean).join(', ')}
      backgroundColor={isRead ? readContent : undefined}
      onPress={onPress}
    >
      <View style={s.texts}>
        <Text style={[s.content, isRead && s.read]}>{content}</Text>
        <Text style={s.time}>{time}</Text>
      </View>
    </Row>
  );
}

const useStyles = styles((colors) => ({
  texts: { flex: 1, gap: 2, paddingVertical: 6 },
  content: { fontSize: 15, lineHeight: 21, color: colors.primaryText },
  read: { color: colors.hintText },
  time: { fontSize: 12, lineHeight: 17, color: colors.hintText },
}));
