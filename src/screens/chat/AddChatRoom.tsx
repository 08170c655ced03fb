/*
 * Lets the user name a new chat room and tick its members, then creates it. The name lives in the
 * store under `chat.room`, which `prepare` resets, while `useInput` keeps the ticks; `send` brings
 * the two together.
 */
import { View } from 'react-native';
import { abbreviateNames } from '@/api/chat/texts';
import { TextRow } from '@/components/fields';
import type { Screen } from '@/navigation/screen';
import { useInput } from '@/navigation/useInput';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { ownChatMember } from '@/store/chat/selectors';
import { column } from '@/theme/layoutMetrics';
import { MemberPicker, type MemberTicks, useTickedMembers } from './MemberPicker';

export const AddChatRoom: Screen = ({ actions, getState }) => {
  const [ticks, setTicks] = useInput<MemberTicks>('members', []);
  const ticked = useTickedMembers(ticks);
  const { save } = useSave({
    keys: ['chat.room'],
    closes: 'atOnce',
    send() {
      const state = getState();
      // The picker leaves the user out, so they are put in front here. A name of only spaces trims
      // to an empty string and gives way to the members' abbreviated names.
      const members = [ownChatMember(state), ...ticked];
      return actions.createChatRoom(state.chat.room.name.trim() || abbreviateNames(members), members);
    },
  });
  useTopBar({ right: [{ text: 'saveNavButton', disabled: !ticked.length }], onPressAction: save });
  return (
    <>
      <View style={column}>
        <TextRow model="chat.room.name" placeholder="chatRoomName" />
      </View>
      <MemberPicker ticks={ticks} onChange={setTicks} />
    </>
  );
};
AddChatRoom.prepare = ({ actions }) => actions.reset('chat.room');
