/*
 * Lists the chat rooms with their last message, time and unread dot, and opens a room in a modal.
 * Rooms come from the chat client's data, while the user's role in the store decides what else is
 * offered: managers can add and delete rooms, administrators can reach the settings. While the
 * list is seen, the total badge is cleared.
 */
import { useEffect } from 'react';
import { Text, View } from 'react-native';
import type { ChatRoom } from '@/api/records';
import { confirm } from '@/components/dialogs/dialogs';
import { Avatar } from '@/components/icons/Avatar';
import { List } from '@/components/lists/List';
import { ItemRow } from '@/components/rows/ItemRow';
import { SwipeRow } from '@/components/rows/SwipeRow';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { isRoomManager } from '@/store/chat/selectors';
import { useChatClient, useChatRooms } from '@/store/chat/useChatData';
import { useStore } from '@/store/kit/hooks';
import { isAdministrator } from '@/store/shared/selectors';
import { styles } from '@/theme/theme';
import { formatUpdatedDate } from '@/utils/dates';
import { useTimeDependent } from '@/utils/useTimeDependent';
import { OfflineNotice } from './OfflineNotice';
import { useIsSeen } from './useIsSeen';

export const ChatRooms: Screen = ({ actions, navigator }) => {
  const rooms = useChatRooms();
  const isManager = useStore(isRoomManager);
  // Without the settings button in `right`, the handler below has nothing to start it.
  useTopBar({
    right: useStore(isAdministrator) ? ['settings'] : [],
    onPressSettings: () => navigator.showModal('chatSettings'),
  });

  // Each room shows its own dot here, so the top bar's count starts over.
  const client = useChatClient();
  const isSeen = useIsSeen(navigator);
  const badge = useStore(({ chat }) => chat.badge);
  // A badge that arrives while the list is seen changes `badge`, so the effect runs again and
  // clears it too. On a screen that isn't seen the count stays until the user comes back.
  useEffect(() => {
    if (isSeen && badge) client?.clearBadge();
  }, [client, isSeen, badge]);

  // The deletion is the callback of the confirmation, so a swipe alone deletes nothing.
  const deleteRoom = (room: ChatRoom) =>
    confirm(t('deleteChatRoomConfirmation'), () => actions.deleteChatRoom(room), { danger: true });
  // Until the rooms have loaded, `rows` is undefined rather than an empty list. The hint and
  // button for an empty list go to managers alone, since spreading `false` adds no properties. A
  // refresh is offered only after an error, where it retries the connection to the data.
  return (
    <>
      <OfflineNotice />
      <List
        of={rooms}
        rows={rooms.data?.map((room) => ({ id: room._id, room }))}
        row={({ room }) => (
          <SwipeRow name="delete" of={room.name} disabled={!isManager} onPress={() => deleteRoom(room)}>
            <RoomRow room={room} onPress={() => navigator.showModal('chatMessages', { roomId: room._id })} />
          </SwipeRow>
        )}
        empty={{
          title: 'emptyRoomsTitle',
          ...(isManager && { content: 'emptyRoomsContent', button: 'emptyRoomsButtonText' }),
        }}
        onAdd={isManager ? () => void navigator.showModal('addChatRoom') : undefined}
        onRefresh={rooms.error ? rooms.retry : undefined}
      />
    </>
  );
};

function RoomRow({ room, onPress }: { room: ChatRoom; onPress: () => void }) {
  const s = useStyles();
  // A room without an update time gives an empty string, and the row then leaves the time out
  // altogether.
  const time = useTimeDependent(() => (room.updatedAt ? formatUpdatedDate(room.updatedAt) : ''));
  return (
    <ItemRow
      title={room.name}
      subtitle={room.lastMessage}
      subtitleLines={1}
      avatar={<Avatar text={room.name} />}
      onPress={onPress}
    >
      <View style={s.status}>
        {!!time && <Text style={s.time}>{time}</Text>}
        {!!room.badge && <View role="img" aria-label={t('label.unread')} style={s.dot} />}
      </View>
    </ItemRow>
  );
}

/**
 * The dot's radius of 6 is half its side of 12, which makes it a circle.
 */
const useStyles = styles((colors) => ({
  status: { alignItems: 'flex-end', gap: 6 },
  time: { fontSize: 12, color: colors.secondaryText },
  dot: { width: 12, height: 12, borderRadius: 6, backgroundColor: colors.mainColor },
}));
