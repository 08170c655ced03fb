import type { ChatMessage } from '@/api/records';
import type { UnsentMessage } from '@/store/chat/chatOutbox';
import { formatDay } from '@/utils/dates';

export interface MessageRowData {
  id: string;
  message: ChatMessage;
  /** Only the user's own messages have one. */
  status?: 'sending' | 'failed' | 'sent' | 'received';
  unsent?: UnsentMessage;
  startsDay: boolean;
  /** The message before it is of another sender or another day. */
  startsGroup: boolean;
}

/**
 * The stored messages, newest first, after the user's unsent ones. Those will be stored later than all others, so none is
 * shown with an earlier time.
 */
export function toMessageRows(
  stored: readonly ChatMessage[],
  outbox: readonly UnsentMessage[],
  userId: number | undefined,
): MessageRowData[] {
  const others = stored.filter(({ _id }) => !outbox.some(({ message }) => message._id === _id));
  const newest = others[0]?.createdAt ?? 0;
  const isLater = (message: ChatMessage) => message.createdAt >= newest;
  const rows: Pick<MessageRowData, 'message' | 'unsent' | 'status'>[] = [
    ...[...outbox].reverse().map((unsent) => ({
      message: isLater(unsent.message) ? unsent.message : { ...unsent.message, createdAt: newest },
      unsent,
      status: unsent.hasFailed ? ('failed' as const) : ('sending' as const),
    })),
    ...others.map((message) => ({ message, status: statusOf(message) })),
  ];
  function statusOf({ user, received }: ChatMessage): MessageRowData['status'] {
    if (!user || user._id !== userId) return undefined;
    return received ? 'received' : 'sent';
  }
  const days = rows.map(({ message }) => formatDay(message.createdAt));
  return rows.map((row, i) => {
    const startsDay = days[i] !== days[i + 1];
    const startsGroup = startsDay || row.message.user?._id !== rows[i + 1]?.message.user?._id;
    return { id: row.message._id, ...row, startsDay, startsGroup };
  });
}
