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
 * the user is told.
 */
export async function forgetArrivedPlays(userId: number | undefined, game: Game) {
  const { gameId } = game.score;
  const doubts: string[] = [];
  // Of two equal plays, maybe only one has arrived. So each is looked for with what the others before it have found.
  for (const { key } of await findLeftPlays(userId, gameId)) {
    const plays = await findLeftPlays<Play>(userId, gameId);
    const left = plays.find((it) => it.key === key);
    if (!left?.sent || left.isCancelled) continue;
    const { play, sent } = left;
    const { kind, form } = toEntry(game, play);
    const entries = listEntriesFor(game, kind, form)(game.score);
    const found = findSent(entries, { sent }, () => false);
    if (!found) continue;
    const others = plays.filter((it) => it !== left);
    const isEarlier = ({ id }: { id: number }) => sent.earlierIds.includes(id);
    await tellFromUnsavedPlays({ gameId, resource: sent.resource }, found.id, sent);
    const isForgotten = await forgetPlay(key);
    if (isForgotten && hasOtherScorer(entries, found, isEarlier, others)) doubts.push(playTexts(game, play).summary);
  }
  if (doubts.length) showSnackbar('label.mayBeMissing', { detail: doubts.join(', '), stays: true });
}
