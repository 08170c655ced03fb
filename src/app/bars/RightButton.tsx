/*
 * Draws the top bar buttons that carry a count. A table gives each route its icon, its label, a
 * selector for the count and, for some, work to do on opening. The button reads the count from the
 * store, and a press goes through the host before the preparation runs and the list is pushed.
 */
import { Text, View } from 'react-native';
import { IconButton } from '@/components/buttons/IconButton';
import type { IconName } from '@/components/icons/Icon';
import { type TextKey, t } from '@/i18n/t';
import { clearIconBadge } from '@/platform/push';
import { coachMarkTarget } from '@/screens/shared/guides/coachMarkTarget';
import { useStore } from '@/store/kit/hooks';
import type { Actions, RootState } from '@/store/kit/types';
import { styles, useTheme } from '@/theme/theme';
import { useHost, useNavigator } from '../host/HostContext';

/** The route keys of the lists that have a count in the top bar. */
export type BadgeRoute = 'todos' | 'notifications' | 'chatRooms';

interface BadgeButton {
  icon: IconName;
  label: TextKey;
  /**
   * Passed to `useStore` as the selector; a result of 0 hides the badge.
   */
  count: (state: RootState) => number;
  /** Runs before the list opens. */
  prepare?: (actions: Actions) => void;
}

const badgeButtons: Record<BadgeRoute, BadgeButton> = {
  todos: {
    icon: 'done',
    label: 'todoModalTitle',
    count: ({ todos }) => (todos.loaded ? todos.data.length : 0),
    prepare: (actions) => void actions.fetchTodos(),
  },
  notifications: {
    icon: 'notifications-none',
    label: 'notificationModalTitle',
    // Only unseen ones count: of three notifications with one seen, the badge shows 2.
    count: ({ notifications: { loaded, data } }) => (loaded ? data.filter(({ isSeen }) => !isSeen).length : 0),
    // Updates the list and clears the badge on the app's icon, without waiting for the update.
    prepare(actions) {
      void actions.updateNotifications();
      clearIconBadge();
    },
  },
  chatRooms: { icon: 'chat-bubble-outline', label: 'chatRooms', count: ({ chat }) => chat.badge },
};

/** A top bar button that opens a list and shows how many of its items are new. */
export function RightButton({ route }: { route: BadgeRoute }) {
  const s = useStyles();
  const { store, pressRightButton } = useHost();
  const navigator = useNavigator();
  const { navigationTitle } = useTheme();
  const { icon, label, count, prepare } = badgeButtons[route];
  const newCount = useStore(count);
  // The preparation is started but not awaited, so a slow request doesn't hold up the list.
  const open = () => {
    prepare?.(store.actions);
    void navigator.push(route);
  };
  return (
    <View ref={route === 'todos' ? coachMarkTarget('todosButton') : undefined} collapsable={false}>
      <IconButton
        icon={icon}
        name={newCount ? `${t(label)}: ${newCount}` : t(label)}
        color={navigationTitle}
        onPress={() => pressRightButton(open)}
      />
      {newCount > 0 && (
        <View aria-hidden pointerEvents="none" style={s.badge}>
          <Text allowFontScaling={false} style={s.count}>
            {newCount}
          </Text>
        </View>
      )}
    </View>
  );
}

const useStyles = styles(() => ({
  badge: {
    position: 'absolute',
    top: 2,
    left: 24,
    minWidth: 16,
    height: 16,
    borderRadius: 8,
    paddingHorizontal: 4,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#d32f2f',
  },
  count: { fontSize: 10, lineHeight: 12, fontWeight: '700', color: '#ffffff' },
}));
