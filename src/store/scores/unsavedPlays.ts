// The live counter's plays that aren't saved yet are on the device too, because a phone may end the app at any time.
import { storage } from '@/api/storage';
import { ownRun } from '@/platform/appRun';
import { isHeldByOtherTab } from '@/platform/tabLock';
import type { SentEntry } from './sentEntries';

export interface UnsavedPlay<Play = unknown> {
  key: string;
  userId?: number;
  gameId: number;
  play: Play;
  /** What the server may have of it. */
  sent?: SentEntry;
  isCancelled?: boolean;
  /** The id of a saved entry that was cancelled. */
  savedId?: number;
}
type StoredPlay = UnsavedPlay & { run: string };

const STORAGE_KEY = 'unsavedPlays';
/** By their keys, those that a counter of this run still sends or shows as failed. */
const inUse = new Set<string>();

export function keepPlay(play: UnsavedPlay) {
  inUse.add(play.key);
  const stored = { ...play, run: ownRun };
  return storage.update<StoredPlay[]>(STORAGE_KEY, (all = []) =>
    all.some(({ key }) => key === play.key) ? all.map((it) => (it.key === play.key ? stored : it)) : [...all, stored],
  );
}
/** Resolves with false if it was forgotten already. */
export async function forgetPlay(key: string) {
  inUse.delete(key);
  let isKept = false;
  await storage.update<StoredPlay[]>(STORAGE_KEY, (all = []) => {
    isKept = all.some((it) => it.key === key);
    return all.filter((it) => it.key !== key);
  });
  return isKept;
}
/** Its user has been signed out, and finds it again in the game's next counter. */
export const leavePlay = (key: string) => void inUse.delete(key);

/** The game's plays that its user has recorded and that no counter cares for any more. */
export async function findLeftPlays<Play>(userId: number | undefined, gameId: number): Promise<UnsavedPlay<Play>[]> {
  const left: StoredPlay[] = [];
  for (const it of (await storage.get<StoredPlay[]>(STORAGE_KEY)) ?? [])
    if (it.userId === userId && it.gameId === gameId && !(await isHeldByOtherTab(it.run))) left.push(it);
  return left.filter(({ key }) => !inUse.has(key)) as UnsavedPlay<Play>[];
}
/** The same, for a counter that cares for them from now on. */
export async function takeLeftPlays<Play>(userId: number | undefined, gameId: number): Promise<UnsavedPlay<Play>[]> {
  const found = (await findLeftPlays(userId, gameId)).map(({ key }) => key);
  let left: StoredPlay[] = [];
  await storage.update<StoredPlay[]>(STORAGE_KEY, (all = []) => {
    left = all.filter(({ key }) => found.includes(key) && !inUse.has(key));
    for (const { key } of left) inUse.add(key);
    return all.map((it) => (left.includes(it) ? { ...it, run: ownRun } : it));
  });
  return left as UnsavedPlay<Play>[];
}

/** No later run of the app offers this play again, because it has arrived: `isSaved` tells by what was sent of it. */
export async function forgetSavedPlay(
  userId: number | undefined,
  gameId: number,
  isSaved: (sent: SentEntry) => boolean,
) {
  const all = await storage.get<StoredPlay[]>(STORAGE_KEY);
  const saved = all?.findLast((it) => it.userId === userId && it.gameId === gameId && it.sent && isSaved(it.sent));
  if (saved) await forgetPlay(saved.key);
}

/** The play that was `sent` has become this entry, so a retry of an equal one doesn't take it for its own. */
export async function tellFromUnsavedPlays(
  { gameId, resource }: { gameId: number; resource: string },
  id: number,
  sent: SentEntry | undefined,
) {
  const mayBeTaken = (it: StoredPlay) =>
    it.gameId === gameId && it.sent?.resource === resource && it.sent.at !== sent?.at;
  if (!(await storage.get<StoredPlay[]>(STORAGE_KEY))?.some(mayBeTaken)) return;
  await storage.update<StoredPlay[]>(STORAGE_KEY, (all = []) =>
    all.map((it) =>
      it.sent && mayBeTaken(it) ? { ...it, sent: { ...it.sent, earlierIds: [...it.sent.earlierIds, id] } } : it,
    ),
  );
}
