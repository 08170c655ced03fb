/*
 * Renames a chat room. The form edits `chat.room.name` in the store, filled with the room's
 * current name when the screen mounts, and saving sends the trimmed text.
 */
import { useEffectEvent, useLayoutEffect, useState } from 'react';
import { TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { useOwnForm } from '@/navigation/useOwnForm';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useStore } from '@/store/kit/hooks';
import { type RoomProps, roomScreen } from './roomScreen';

export const EditChatRoom = roomScreen(RoomForm, { isForm: true });

function RoomForm({ actions, room }: RoomProps) {
  const { close, fill, isRestored } = useOwnForm(['chat.room']);
  // Keeps the name from the time of opening. `room.name` can change while the form is open, and
  // comparing with that would misjudge whether the user has edited anything.
  const [original] = useState(room.name);
  const fillName = useEffectEvent(() => isRestored() || fill(() => actions.change('chat.room.name', original)));
  // A layout effect fills the field before the first paint, so an old or empty name doesn't flash.
  // A restored form keeps what the user had typed.
  useLayoutEffect(() => void fillName(), []);
  const name = useStore(({ chat }) => chat.room.name.trim());
  const { save } = useSave({
    keys: ['chat.room'],
    isSingle: true,
    closes: 'atOnce',
    send: () => actions.renameChatRoom(room._id, name),
  });
  useTopBar({
    right: [{ text: 'saveNavButton', disabled: !name }],
    // Somebody else may have renamed the room meanwhile.
    onPressAction: name === original ? close : save,
  });
  return (
    <Form>
      <Section>
        <TextRow model="chat.room.name" placeholder="chatRoomName" />
      </Section>
    </Form>
  );
}
