import { TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useStore } from '@/store/kit/hooks';
import { type RoomProps, roomScreen } from './roomScreen';

export const EditChatRoom = roomScreen(function RoomForm({ actions, room }: RoomProps) {
  const name = useStore(({ chat }) => chat.room.name.trim());
  const { save } = useSave({
    keys: ['chat.room'],
    closes: 'atOnce',
    send: () => actions.renameChatRoom(room._id, name),
  });
  useTopBar({ right: [{ text: 'saveNavButton', disabled: !name }], onPressAction: save });
  return (
    <Form>
      <Section>
        <TextRow model="chat.room.name" placeholder="chatRoomName" />
      </Section>
    </Form>
  );
});
