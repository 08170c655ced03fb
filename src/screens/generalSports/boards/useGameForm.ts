/*
 * Joins the loading of `scoreForm` with the open game, so that a screen gets exactly one of the
 * two.
 */
import type { ReactElement } from 'react';
import type { ScreenContext } from '@/navigation/screen';
import type { Game } from '@/screens/shared/scoreEntries/entryKind';
import { useOpenGame } from '@/screens/shared/scoreEntries/useGame';
import { useScoreForm } from '@/screens/shared/scores/useScoreForm';

/** `useGame` for a screen that edits `scoreForm`. */
export function useGameForm(
  context: ScreenContext,
  gameId: number,
): { game: Game; placeholder?: undefined } | { game?: undefined; placeholder: ReactElement } {
  const { placeholder } = useScoreForm(context, gameId);
  // Called before the placeholder is looked at, as hooks must run in the same order on each
  // render.
  const game = useOpenGame();
  return placeholder ? { placeholder } : { game: game! };
}
