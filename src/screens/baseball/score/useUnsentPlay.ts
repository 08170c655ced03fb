import { useState } from 'react';
import { t } from '@/i18n/t';
import { useIsFocused, useOnFocus, useOnOverlaysClosed } from '@/navigation/focus';
import { openBaseballRecorder } from '@/navigation/openers/openBaseballRecorder';
import type { ScreenContext } from '@/navigation/screen';
import { useUnsavedNotice } from '@/screens/shared/scores/useUnsavedNotice';

/** Says on the game's page that its last play wasn't saved before the app ended. The recorder has its "Retry". */
export function useUnsentPlay(context: ScreenContext, gameId = 0) {
  const isFocused = useIsFocused();
  const [isMissing, setMissing] = useState(false);
  async function load() {
    setMissing(false);
    setMissing(await context.actions.hasUnsentPlay(gameId));
  }
  useOnFocus(load);
  useOnOverlaysClosed(load);
  useUnsavedNotice(isFocused && isMissing ? t('notSaved.play') : undefined, () =>
    openBaseballRecorder(context, gameId),
  );
}
