import { useEffect, useEffectEvent } from 'react';
import { showSnackbar } from '@/components/feedback/snackbar';
import { t } from '@/i18n/t';
import { useIsFocused } from '@/navigation/focus';
import type { Game } from '@/screens/shared/scoreEntries/entryKind';
import { useAppStore } from '@/store/kit/hooks';
import { findLeftPlays } from '@/store/scores/unsavedPlays';
import type { Play } from './plays';
import { playTexts } from './playTexts';

/** Says on the game's page which plays weren't saved before the app ended. The counter has their "Retry". */
export function useLeftPlays(game: Game, openCounter: () => unknown) {
  const { getState } = useAppStore();
  const isFocused = useIsFocused();
  const find = useEffectEvent(async () => {
    const left = await findLeftPlays<Play>(getState().auth.user?.id, game.score.gameId);
    return left.filter(({ isCancelled }) => !isCancelled).map(({ play }) => playTexts(game, play).summary);
  });
  const open = useEffectEvent(() => openCounter());
  useEffect(() => {
    if (!isFocused) return;
    let hide: (() => void) | undefined = () => {};
    void find().then((plays) => {
      if (!hide || !plays.length) return;
      hide = showSnackbar(t('label.notSavedCount', { count: plays.length }), {
        detail: plays.join(', '),
        stays: true,
        action: { text: 'continue', run: () => open() },
      });
    });
    return () => {
      hide?.();
      hide = undefined;
    };
  }, [isFocused]);
}
