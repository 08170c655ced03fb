/*
 * Holds the input for one room. Its text is the room's draft in the store, so an unsent text is
 * still there when the composer is mounted again. Typed text and picked files both leave through
 * `onSend`.
 */
import { useContext } from 'react';
import { MAX_MESSAGE_LENGTH } from '@/api/chat/texts';
import { CommentInput } from '@/components/comments/CommentInput';
import { ScrollToNewestContext } from '@/components/comments/CommentThread';
import type { MessageContent } from '@/store/chat/chatOutbox';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { CustomActions } from './CustomActions';
import { useReportTyping } from './typing';

/** Only this renders at a keystroke, not the messages. */
export function Composer({ roomId, onSend }: { roomId: string; onSend: (content: MessageContent) => void }) {
  const { actions, getState } = useAppStore();
  const text = useStore(({ chatOutbox }) => chatOutbox.drafts[roomId] ?? '');
  const setText = (next: string) => actions.setChatDraft(roomId, next);
  const reportTyping = useReportTyping(roomId);
  const scrollToNewest = useContext(ScrollToNewestContext);
  // Files and locations don't pass through the input's own send handler, so the scroll to the
  // newest message is asked for here.
  const sendFile = (content: MessageContent) => {
    onSend(content);
    scrollToNewest();
  };
  return (
    <CommentInput
      text={text}
      placeholder="typeMessage"
      maxLength={MAX_MESSAGE_LENGTH}
      left={<CustomActions onSend={sendFile} />}
      onChange={(next) => {
        setText(next);
        // Emptying the input doesn't count as typing.
        if (next) reportTyping();
      }}
      onSend={() => {
        const typed = getState().chatOutbox.drafts[roomId]?.trim(); // a second tap can come before the emptied input is drawn
        // Emptied before sending, and also when the draft was only spaces: " hi " is sent as "hi",
        // while "   " just disappears.
        setText('');
        if (typed) onSend({ text: typed });
      }}
    />
  );
}
