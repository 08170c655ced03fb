import { AppState } from 'react-native';
import { Chat } from '@/api/chat/Chat';
import { storage } from '@/api/storage';
import { askBeforeLeaving } from '@/platform/askBeforeLeaving';
import { holdLock, isHeldByOtherTab } from '@/platform/tabLock';
import { type ChatChange, hasDraft } from '@/store/chat/chatOutbox';
import type { RootState } from '@/store/kit/types';
import { shortId } from '@/utils/ids';
import type { Host } from './host/createHost';

const STORAGE_KEY = 'chatOutbox';
/** By user, and by the run of the app in which they were made. Each tab of a browser is a run. */
type StoredChanges = Record<number, Record<string, ChatChange[]>>;
const lockOf = (run: string) => `${STORAGE_KEY}/${run}`;
const hasFailed = (it: ChatChange) => it.kind === 'sendMessage' && !!it.hasFailed;

/**
 * Stores the user's unsent chat changes, and puts those of runs that have ended back into the outbox once the chat is
 * signed in. Each user's stay until that user is back; so does what they were typing, for as long as the app runs. Returns
 * a function to stop, which leaves what is stored.
 */
export function keepChatOutbox({ store: { actions, getState, watch } }: Host) {
  const ownRun = shortId();
  const unlock = holdLock(lockOf(ownRun));
  /** Whose stored changes are back in the outbox. Until then they must not be overwritten. */
  let restoredFor: number | undefined;

  const save = (userId: number, changes: ChatChange[]) =>
    storage.update<StoredChanges>(STORAGE_KEY, (all) => ({
      ...all,
      [userId]: { ...all?.[userId], [ownRun]: changes },
    }));
  async function restore() {
    const userId = getState().auth.user?.id;
    if (!userId || !Chat.client.get()) return;
    const stored = (await storage.get<StoredChanges>(STORAGE_KEY))?.[userId] ?? {};
    const ended: string[] = [];
    for (const run of Object.keys(stored))
      if (run !== ownRun && !(await isHeldByOtherTab(lockOf(run)))) ended.push(run);
    let taken: ChatChange[] = [];
    // Only one tab finds them there.
    await storage.update<StoredChanges>(STORAGE_KEY, (all = {}) => {
      if (getState().auth.user?.id !== userId) return all;
      if (restoredFor !== userId) ended.push(ownRun); // from before a sign-out
      restoredFor = userId;
      const { [userId]: runs = {}, ...others } = all;
      taken = ended.flatMap((run) => runs[run] ?? []);
      const rest = Object.entries(runs).filter(([run]) => !ended.includes(run));
      const own = [...(ended.includes(ownRun) ? [] : (runs[ownRun] ?? [])), ...taken];
      return { ...others, [userId]: { ...Object.fromEntries(rest), [ownRun]: own } };
    });
    for (const change of taken) actions.restoreChatChange(change);
    if (restoredFor === userId) await save(userId, getState().chatOutbox.data);
  }

  /** By user. Outside the store, which the next user gets. */
  const drafts = new Map<number | undefined, RootState['chatOutbox']['drafts']>();
  function keepDrafts(before: RootState, after: RootState) {
    const [last, next] = [before.auth.user?.id, after.auth.user?.id];
    if (last === next) return;
    if (last && !before.auth.loggingOut) drafts.set(last, before.chatOutbox.drafts);
    for (const [roomId, text] of Object.entries(drafts.get(next) ?? {})) actions.setChatDraft(roomId, text);
    drafts.delete(next);
  }

  askBeforeLeaving(() => !getState().auth.user && [...drafts.values()].some(hasDraft));

  const stopFollowing = Chat.client.subscribe(restore);
  const appState = AppState.addEventListener('change', (state) => state === 'active' && void restore());
  const unwatch = watch((before, after) => {
    keepDrafts(before, after);
    if (!restoredFor) return;
    if (after.auth.user?.id !== restoredFor) {
      // The sign-in page says what was not sent. A message that had failed before waits for its author.
      void save(restoredFor, before.chatOutbox.data.filter(hasFailed));
      restoredFor = undefined;
    } else if (before.chatOutbox.data !== after.chatOutbox.data) void save(restoredFor, after.chatOutbox.data);
  });
  return () => {
    stopFollowing();
    appState.remove();
    unwatch();
    unlock();
  };
}
