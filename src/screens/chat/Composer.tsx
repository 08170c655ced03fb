import { useState } from 'react';
import { CommentInput } from '@/components/comments/CommentInput';
import type { MessageContent } from '@/store/chat/chatOutbox';
import { CustomActions } from './CustomActions';
import { useReportTyping } from './typing';

/** Keeps the text to itself, so that a keystroke doesn't render the messages. */
export function Composer({ roomId, onSend }: { roomId: string; onSend: (content: MessageContent) => void }) {
  const [text, setText] = useState('');
  const reportTyping = useReportTyping(roomId);
  return (
    <CommentInput
      text={text}
      placeholder="typeMessage"
      left={<CustomActions onSend={onSend} />}
      onChange={(next) => {
        setText(next);
        if (next) reportTyping();
      }}
      onSend={() => {
        setText('');
        onSend({ text: text.trim() });
      }}
    />
  );
}
