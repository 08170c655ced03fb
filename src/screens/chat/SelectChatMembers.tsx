/*
 * Changes who belongs to a room by ticking people in the member picker. On saving, the ticks are
 * compared with the room's members at that moment, and additions and removals are sent as separate
 * changes.
 */
import { useInput } from '@/navigation/useInput';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { sendTogether } from '@/store/kit/failures';
import { isTicked } from '@/store/kit/ticks';
import { MemberPicker, type MemberTicks, useTickedMembers } from './MemberPicker';
import { type RoomProps, roomScreen } from './roomScreen';

export const SelectChatMembers = roomScreen(RoomMemberPicker, { isForm: true });

/** Saves only what the user has changed, so it doesn't undo what another manager does meanwhile. */
function RoomMemberPicker(props: RoomProps) {
  const { actions, room, members } = props;
  const [ticks, setTicks] = useInput<MemberTicks>('members', []);
  const ticked = useTickedMembers(ticks);
  const { save } = useSave({
    keys: ['chat.error'], // the ticks are in `useInput`
    isPicker: true,
    isSingle: true,
    closes: 'atOnce',
    send() {
      // Somebody who has joined the room meanwhile is skipped.
      const added = ticked.filter(({ _id }) => !members.some((it) => it._id === _id));
      // Members without a tick count as ticked, so they stay. With members 1, 2 and 3, unticking 2
      // and ticking 5 removes 2 and adds 5.
      const removed = members.filter(({ _id }) => !isTicked(ticks, _id, true));
      return sendTogether(() => [
        ...(added.length ? [actions.addChatMembers(room, added)] : []),
        ...(removed.length ? [actions.removeChatMembers(room, removed)] : []),
      ]);
    },
  });
  useTopBar({ onPressAction: save });
  return <MemberPicker ticks={ticks} members={members} onChange={setTicks} />;
}
