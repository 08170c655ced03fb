import { t } from '@/i18n/t';
import type { Game } from '@/screens/shared/scoreEntries/entryKind';
import { useUnsavedNotice } from '@/screens/shared/scores/useUnsavedNotice';
import { useAppStore } from '@/store/kit/hooks';
import { findLeftPlays } from '@/store/scores/unsavedPlays';
import { forgetArrivedPlays } from './forgetArrivedPlays';
import type { Play } from './plays';
import { playTexts } from './playTexts';

const MAX_NAMED = 8;

/** Says on the game's page which plays weren't saved before the app ended. The counter has their "Retry". */
export function useLeftPlays(game: Game, openCounter: () => unknown) {
  const { getState } = useAppStore();
  async function findUnsaved() {
    const userId = getState().auth.user?.id;
    await forgetArrivedPlays(userId, game);
    const plays = await findLeftPlays<Play>(userId, game.score.gameId);
    const missing = plays.filter(({ isCancelled }) => !isCancelled);
    const count = missing.length;
    if (!count) return undefined;
    const named = missing.slice(0, MAX_NAMED).map(({ play }) => playTexts(game, play).summary);
    const names = [...named, ...(count > MAX_NAMED ? ['…'] : [])].join(', ');
    return { text: t('label.notSavedCount', { count }), detail: names };
  }
  useUnsavedNotice(game, findUnsaved, openCounter);
}
