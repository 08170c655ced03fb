import { findArrived } from '@/screens/shared/scoreEntries/entryActions';
import type { Game } from '@/screens/shared/scoreEntries/entryKind';
import type { UnsavedPlay } from '@/store/scores/unsavedPlays';
import { type Play, toEntry } from './plays';

/** Those that the score on show lacks. Of two equal plays, maybe only one has arrived. */
export function findMissingPlays(game: Game, plays: UnsavedPlay<Play>[]) {
  const found = new Set<string>();
  return plays.filter(({ play, sent }) => {
    if (!sent) return true;
    const keys = findArrived(game, toEntry(game, play).kind, sent).map(({ id }) => `${sent.resource}/${id}`);
    const key = keys.find((it) => !found.has(it));
    if (key) found.add(key);
    return !key;
  });
}
