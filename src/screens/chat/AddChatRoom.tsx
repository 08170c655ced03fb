import { View } from 'react-native';
import { abbreviateNames } from '@/api/chat/texts';
import { TextRow } from '@/components/fields';
import type { Screen } from '@/navigation/screen';
import { useInput } from '@/navigation/useInput';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { ownChatMember } from '@/store/chat/selectors';
import { column } from '@/theme/layoutMetrics';
import { type Choices, MemberPicker, teamChatMembers } from './MemberPicker';

export const AddChatRoom: Screen = ({ actions, getState }) => {
  const [choices, setChoices] = useInput<Choices>('members', {});
  const { save } = useSave({
    keys: ['chat.room'],
    closes: 'atOnce',
    send() {
      const state = getState();
      const me = ownChatMember(state);
      const members = teamChatMembers(state).filter(({ _id }) => choices[_id] || _id === me._id);
      if (!members.some(({ _id }) => _id === me._id)) members.push(me);
      return actions.createChatRoom(state.chat.room.name.trim() || abbreviateNames(members), members);
    },
  });
  const hasMembers = Object.values(choices).includes(true);
  useTopBar({ right: [{ text: 'saveNavButton', disabled: !hasMembers }], onPressAction: save });
  return (
    <>
      <View style={column}>
        <TextRow model="chat.room.name" placeholder="chatRoomName" />
      </View>
      <MemberPicker choices={choices} onChange={setChoices} />
    </>
  );
};
AddChatRoom.prepare = ({ actions }) => actions.reset('chat.room');
