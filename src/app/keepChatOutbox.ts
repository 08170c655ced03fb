import { Chat } from '@/api/chat/Chat';
import { storage } from '@/api/storage';
import { holdLock, isHeldByOtherTab } from '@/platform/tabLock';
import type { ChatChange } from '@/store/chat/chatOutbox';
import type { Host } from './host/createHost';

const STORAGE_KEY = 'chatOutbox';
type StoredChanges = Record<number, ChatChange[]>;

/**
 * Stores the user's unsent chat changes, and puts those of the last start back into the outbox once the chat is signed in.
 * Each user's stay until that user is back. Returns a function to stop, which leaves what is stored.
 */
export function keepChatOutbox({ store: { actions, getState, watch } }: Host) {
  /** Whose stored changes are back in the outbox. Until then they must not be overwritten. */
  let restoredFor: number | undefined;
  let unlock = () => {};

  const save = (userId: number, changes: ChatChange[]) =>
    storage.update<StoredChanges>(STORAGE_KEY, (all) => ({ ...all, [userId]: changes }));
  async function restore() {
    const userId = getState().auth.user?.id;
    if (!userId || !Chat.client.get() || restoredFor === userId) return;
    const lock = `${STORAGE_KEY}/${userId}`;
    if (await isHeldByOtherTab(lock)) return; // which sends them itself
    const stored = await storage.get<StoredChanges>(STORAGE_KEY);
    if (getState().auth.user?.id !== userId || restoredFor === userId) return;
    restoredFor = userId;
    unlock = holdLock(lock);
    for (const change of stored?.[userId] ?? []) actions.restoreChatChange(change);
    void save(userId, getState().chatOutbox.data);
  }

  const stopFollowing = Chat.client.subscribe(restore);
  const unwatch = watch((before, after) => {
    if (!restoredFor) return;
    if (after.auth.user?.id !== restoredFor) {
      void save(restoredFor, []); // the sign-in page says what was not sent
      restoredFor = undefined;
      unlock();
    } else if (before.chatOutbox.data !== after.chatOutbox.data) void save(restoredFor, after.chatOutbox.data);
  });
  return () => {
    stopFollowing();
    unwatch();
    unlock();
  };
}
