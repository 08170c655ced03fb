/*
 * Lists a room's members and lets a manager remove them, by swiping a row or by marking several
 * and pressing delete in the top bar. Both ways end in `remove`, which updates the marks before it
 * sends the change. For other users the rows can't be swiped or marked.
 */
import type { ChatMember } from '@/api/records';
import { List } from '@/components/lists/List';
import { ItemRow } from '@/components/rows/ItemRow';
import { SwipeRow } from '@/components/rows/SwipeRow';
import { useInput } from '@/navigation/useInput';
import { type FormKeys, useOwnForm } from '@/navigation/useOwnForm';
import { useTopBar } from '@/navigation/useTopBar';
import { isRoomManager } from '@/store/chat/selectors';
import { useStore } from '@/store/kit/hooks';
import { thumbnail } from '@/utils/images';
import { toggled } from '@/utils/toggled';
import { type RoomProps, roomScreen } from './roomScreen';

export const ChatMembers = roomScreen(function RoomMembers({ actions, navigator, getState, room, members }: RoomProps) {
  const isManager = useStore(isRoomManager);
  const [markedIds, setMarkedIds] = useInput<readonly number[]>('marked', []);
  // Built from the current members, so a mark left on somebody who is no longer in the room has no
  // effect. It is also empty once the user stops being a manager, though the marks stay stored.
  const selected = members.filter(({ _id }) => isManager && markedIds.includes(_id));
  const keys: FormKeys = ['chat.error']; // the marks are in `useInput`
  const { reportSent } = useOwnForm(keys, { isPicker: true, isSingle: true, isIdle: !selected.length });
  const remove = (removed: readonly ChatMember[]) => {
    reportSent();
    // Somebody who removes themselves also leaves this modal.
    if (removed.some(({ _id }) => _id === getState().auth.user?.id)) void navigator.dismissModal();
    // Drops the removed ids and keeps the rest: with 3, 5 and 8 marked, swiping away 5 leaves 3
    // and 8 marked.
    setMarkedIds(markedIds.filter((id) => !removed.some(({ _id }) => _id === id)));
    void actions.removeChatMembers(room, removed);
  };
  useTopBar({ right: selected.length ? [{ text: 'deleteNavButton' }] : [], onPressAction: () => remove(selected) });
  return (
    <List
      of={{ loaded: true }}
      rows={members.map((member) => ({ id: member._id, member }))}
      row={({ id, member }) => (
        <SwipeRow name="delete" of={member.name} disabled={!isManager} onPress={() => remove([member])}>
          <ItemRow
            title={member.name}
            icon="person"
            picture={member.avatar ? thumbnail(member.avatar) : undefined}
            {...(isManager && {
              selected: markedIds.includes(id),
              onPress: () => setMarkedIds(toggled(markedIds, id)),
            })}
          />
        </SwipeRow>
      )}
      empty={{ title: 'emptyRoomsTitle' }}
      onAdd={isManager ? () => navigator.showModal('selectChatMembers', { roomId: room._id }) : undefined}
    />
  );
});
