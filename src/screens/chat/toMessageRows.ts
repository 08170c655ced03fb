import type { ChatMessage } from '@/api/records';
import type { OutgoingMessage } from '@/store/chat/chatOutbox';
import { formatDay } from '@/utils/dates';

export interface MessageRowData {
  id: string;
  message: ChatMessage;
  /** Only the user's own messages have one. */
  status?: 'sending' | 'failed' | 'sent' | 'received';
  startsDay: boolean;
  /** The message before it is of another sender or another day. */
  startsGroup: boolean;
}

/** The stored messages together with the user's unsent ones, each once and newest first. */
export function toMessageRows(
  stored: readonly ChatMessage[],
  outbox: readonly OutgoingMessage[],
  userId: number | undefined,
): MessageRowData[] {
  const unsent = new Map(outbox.map((it) => [it.message._id, it]));
  const messages = [...stored.filter(({ _id }) => !unsent.has(_id)), ...outbox.map(({ message }) => message)];
  messages.sort((a, b) => (a._id < b._id ? 1 : -1));

  function statusOf({ _id, user, received }: ChatMessage): MessageRowData['status'] {
    const outgoing = unsent.get(_id);
    if (outgoing) return outgoing.hasFailed ? 'failed' : 'sending';
    if (!user || user._id !== userId) return undefined;
    return received ? 'received' : 'sent';
  }
  const days = messages.map(({ createdAt }) => formatDay(createdAt));
  return messages.map((message, i) => {
    const startsDay = days[i] !== days[i + 1];
    const startsGroup = startsDay || message.user?._id !== messages[i + 1]?.user?._id;
    return { id: message._id, message, status: statusOf(message), startsDay, startsGroup };
  });
}
