import { Chat } from '@/api/chat/Chat';
import { storage } from '@/api/storage';
import type { OutgoingMessage } from '@/store/chat/chatOutbox';
import type { Host } from './host/createHost';

const STORAGE_KEY = 'chatOutbox';

interface StoredMessages {
  userId: number;
  messages: OutgoingMessage[];
}

/**
 * Stores the chat messages that wait for a connection, and sends those of the last start once the chat is signed in.
 * Failed ones are left out: the user knows of them. Returns a function to stop, which leaves what is stored.
 */
export function keepUnsentMessages({ store: { actions, getState, watch } }: Host) {
  /** Whose stored messages are back in the outbox. Until then they must not be overwritten. */
  let restoredFor: number | undefined;

  function save() {
    const userId = getState().auth.user?.id;
    const messages = getState().chatOutbox.data.filter(({ hasFailed }) => !hasFailed);
    if (!userId || !messages.length) return storage.delete(STORAGE_KEY);
    return storage.save(STORAGE_KEY, { userId, messages } satisfies StoredMessages);
  }
  async function restore() {
    const userId = getState().auth.user?.id;
    if (!userId || !Chat.client.get() || restoredFor === userId) return;
    const stored = await storage.get<StoredMessages>(STORAGE_KEY);
    if (getState().auth.user?.id !== userId || restoredFor === userId) return;
    restoredFor = userId;
    if (stored?.userId === userId)
      for (const { room, message } of stored.messages) void actions.resendChatMessage(room, message);
    void save();
  }

  const stopFollowing = Chat.client.subscribe(restore);
  const unwatch = watch((before, after) => {
    const hasSignedOut = !!before.auth.user && !after.auth.user;
    if (hasSignedOut || (restoredFor && before.chatOutbox !== after.chatOutbox)) void save();
    if (hasSignedOut) restoredFor = undefined;
  });
  return () => {
    stopFollowing();
    unwatch();
  };
}
