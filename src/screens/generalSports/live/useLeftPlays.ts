import { useState } from 'react';
import { t } from '@/i18n/t';
import { useOnBlur, useOnFocus, useOnOverlaysClosed } from '@/navigation/focus';
import type { Game } from '@/screens/shared/scoreEntries/entryKind';
import { useUnsavedNotice } from '@/screens/shared/scores/useUnsavedNotice';
import { useAppStore } from '@/store/kit/hooks';
import { findLeftPlays, type UnsavedPlay } from '@/store/scores/unsavedPlays';
import { findMissingPlays } from './findMissingPlays';
import type { Play } from './plays';
import { playTexts } from './playTexts';

const MAX_NAMED = 8;

/** Says on the game's page which plays weren't saved before the app ended. The counter has their "Retry". */
export function useLeftPlays(game: Game, openCounter: () => unknown) {
  const { getState } = useAppStore();
  const [left, setLeft] = useState<UnsavedPlay<Play>[]>([]);
  const load = async () => setLeft(await findLeftPlays<Play>(getState().auth.user?.id, game.score.gameId));
  useOnFocus(load);
  useOnOverlaysClosed(load);
  useOnBlur(() => setLeft([]));

  const missing = findMissingPlays(game, left).filter(({ isCancelled }) => !isCancelled);
  const count = missing.length;
  const named = missing.slice(0, MAX_NAMED).map(({ play }) => playTexts(game, play).summary);
  const names = [...named, ...(count > MAX_NAMED ? ['…'] : [])].join(', ');
  useUnsavedNotice(count ? t('label.notSavedCount', { count }) : undefined, openCounter, names);
}
