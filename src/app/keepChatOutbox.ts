import { AppState } from 'react-native';
import { Chat } from '@/api/chat/Chat';
import { storage } from '@/api/storage';
import { hasEnded, ownRun } from '@/platform/appRun';
import { askBeforeLeaving } from '@/platform/askBeforeLeaving';
import { type ChatChange, hasDraft } from '@/store/chat/chatOutbox';
import { STORAGE_KEY, type StoredChanges, storeChanges } from '@/store/chat/storedChanges';
import type { RootState } from '@/store/kit/types';
import { shortId } from '@/utils/ids';
import type { Host } from './host/createHost';

const hasFailed = (it: ChatChange) => it.kind === 'sendMessage' && !!it.hasFailed;

/**
 * Stores the user's unsent chat changes, and puts those of runs that have ended back into the outbox once the chat is
 * signed in. Each user's stay until that user is back; so does what they were typing, for as long as the app runs. Returns
 * a function to stop, which leaves what is stored.
 */
export function keepChatOutbox({ store: { actions, getState, requests, watch } }: Host) {
  /** Whose stored changes are back in the outbox. Until then they must not be overwritten. */
  let restoredFor: number | undefined;

  async function restore() {
    const userId = getState().auth.user?.id;
    if (!userId || !Chat.client.get()) return;
    const stored = (await storage.get<StoredChanges>(STORAGE_KEY))?.[userId] ?? {};
    const ended: string[] = [];
    for (const run of Object.keys(stored)) if (await hasEnded(run)) ended.push(run);
    let taken: ChatChange[] = [];
    // Only one tab finds them there.
    await storage.update<StoredChanges>(STORAGE_KEY, (all = {}) => {
      if (getState().auth.user?.id !== userId) return all;
      if (restoredFor !== userId) ended.unshift(ownRun); // from before a sign-out
      restoredFor = userId;
      const { [userId]: runs = {}, ...others } = all;
      taken = ended.flatMap((run) => runs[run] ?? []);
      const rest = Object.entries(runs).filter(([run]) => !ended.includes(run));
      const own = [...(ended.includes(ownRun) ? [] : (runs[ownRun] ?? [])), ...taken];
      return { ...others, [userId]: { ...Object.fromEntries(rest), [ownRun]: own } };
    });
    for (const change of taken) actions.restoreChatChange(change);
    if (restoredFor === userId) await storeChanges(userId, ownRun, getState().chatOutbox.data);
  }

  /** By user. Outside the store, which the next user gets. */
  const drafts = new Map<number | undefined, RootState['chatOutbox']['drafts']>();
  function keepDrafts(before: RootState, after: RootState) {
    const [last, next] = [before.auth.user?.id, after.auth.user?.id];
    if (last === next) return;
    if (last) drafts.set(last, before.chatOutbox.drafts);
    for (const [roomId, text] of Object.entries(drafts.get(next) ?? {})) actions.setChatDraft(roomId, text);
    drafts.delete(next);
  }

  askBeforeLeaving(() => !getState().auth.user && !requests.hasLoggedOut && [...drafts.values()].some(hasDraft));

  const stopFollowing = Chat.client.subscribe(restore);
  const appState = AppState.addEventListener('change', (state) => state === 'active' && void restore());
  const unwatch = watch((before, after) => {
    keepDrafts(before, after);
    const { loggingOut, user } = before.auth;
    const { data } = before.chatOutbox;
    if (user && after.auth.user?.id !== user.id) {
      // Who logs out is told what was not sent. Only a message that had failed before waits for them.
      void storeChanges(user.id, restoredFor ? ownRun : shortId(), loggingOut ? data.filter(hasFailed) : data);
      restoredFor = undefined;
    } else if (restoredFor && data !== after.chatOutbox.data)
      void storeChanges(restoredFor, ownRun, after.chatOutbox.data);
  });
  return () => {
    stopFollowing();
    appState.remove();
    unwatch();
  };
}
