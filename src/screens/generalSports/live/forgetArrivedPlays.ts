import { showSnackbar } from '@/components/feedback/snackbar';
import { listEntriesFor } from '@/screens/shared/scoreEntries/entryActions';
import type { Game } from '@/screens/shared/scoreEntries/entryKind';
import { findSent, hasOtherScorer } from '@/store/scores/sentEntries';
import { findLeftPlays, forgetPlay, tellFromUnsavedPlays } from '@/store/scores/unsavedPlays';
import { type Play, toEntry } from './plays';
import { playTexts } from './playTexts';

/**
 * Of the plays that were left unsaved when the app ended, those that the score on show has are saved after all. They are
 * forgotten at once, so that none comes back once another scorer has deleted it. If one may be another scorer's equal play,
 * the user is told. Resolves with the others.
 */
export async function forgetArrivedPlays(userId: number | undefined, game: Game) {
  const { gameId } = game.score;
  const doubts: string[] = [];
  /** Of two equal plays, maybe only one has arrived. */
  const found = new Set<string>();
  const plays = await findLeftPlays<Play>(userId, gameId);
  let missing = plays;
  for (const left of plays) {
    const { key, play, sent, isCancelled } = left;
    if (!sent || isCancelled) continue;
    const { kind, form } = toEntry(game, play);
    const entries = listEntriesFor(game, kind, form)(game.score);
    const keyOf = ({ id }: { id: number }) => `${sent.resource}/${id}`;
    const entry = findSent(entries, { sent }, (it) => found.has(keyOf(it)));
    if (!entry) continue;
    const isKnown = (it: { id: number }) => found.has(keyOf(it)) || sent.earlierIds.includes(it.id);
    missing = missing.filter((it) => it !== left);
    const isDoubtful = hasOtherScorer(entries, entry, isKnown, missing);
    found.add(keyOf(entry));
    await tellFromUnsavedPlays({ gameId, resource: sent.resource }, entry.id, sent);
    if ((await forgetPlay(key)) && isDoubtful) doubts.push(playTexts(game, play).summary);
  }
  if (doubts.length) showSnackbar('label.mayBeMissing', { detail: doubts.join(', '), stays: true });
  return missing;
}
