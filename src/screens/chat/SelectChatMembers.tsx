import { useInput } from '@/navigation/useInput';
import { useTopBar } from '@/navigation/useTopBar';
import { type Choices, MemberPicker, useTickedMembers } from './MemberPicker';
import { type RoomProps, roomScreen } from './roomScreen';

/** Saves only what the user has changed, so it doesn't undo what another manager does meanwhile. */
export const SelectChatMembers = roomScreen(function RoomMemberPicker(props: RoomProps) {
  const { actions, navigator, room, members } = props;
  const [choices, setChoices] = useInput<Choices>('members', {});
  const ticked = useTickedMembers(choices);
  useTopBar({
    onPressAction() {
      const added = ticked.filter(({ _id }) => !members.some((it) => it._id === _id));
      const removed = members.filter(({ _id }) => choices[_id] === false);
      if (added.length) void actions.addChatMembers(room, added);
      if (removed.length) void actions.removeChatMembers(room, removed);
      void navigator.dismissModal();
    },
  });
  return <MemberPicker choices={choices} members={members} onChange={setChoices} />;
});
