/*
 * Asks forgetArrivedPlays for a game's plays, drops the cancelled ones and gives useUnsavedNotice
 * a function that turns the rest into a count and a line of summaries. It yields undefined when
 * none is left.
 */
import { t } from '@/i18n/t';
import type { Game } from '@/screens/shared/scoreEntries/entryKind';
import { useUnsavedNotice } from '@/screens/shared/scores/useUnsavedNotice';
import { useAppStore } from '@/store/kit/hooks';
import { forgetArrivedPlays } from './forgetArrivedPlays';
import { playTexts } from './playTexts';

const MAX_NAMED = 8;

/** Says on the game's page which plays weren't saved before the app ended. The counter has their "Retry". */
export function useLeftPlays(game: Game, openCounter: () => unknown) {
  const { getState } = useAppStore();
  async function findUnsaved() {
    const plays = await forgetArrivedPlays(getState().auth.user?.id, game);
    const missing = plays.filter(({ isCancelled }) => !isCancelled);
    const count = missing.length;
    if (!count) return undefined;
    const named = missing.slice(0, MAX_NAMED).map(({ play }) => playTexts(game, play).summary);
    // Ten missing plays give eight summaries and then "…", while the text above them still counts
    // ten.
    const names = [...named, ...(count > MAX_NAMED ? ['…'] : [])].join(', ');
    return { text: t('label.notSavedCount', { count }), detail: names };
  }
  useUnsavedNotice(game, findUnsaved, openCounter);
}
