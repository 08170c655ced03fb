import { t } from '@/i18n/t';
import { openBaseballRecorder } from '@/navigation/openers/openBaseballRecorder';
import type { ScreenContext } from '@/navigation/screen';
import { useUnsavedNotice } from '@/screens/shared/scores/useUnsavedNotice';

/** Says on the game's page that its last play wasn't saved before the app ended. The recorder has its "Retry". */
export function useUnsentPlay(context: ScreenContext, gameId = 0) {
  async function findUnsaved() {
    const found = await context.actions.findUnsentPlay(gameId);
    if (found === 'unknown') return { text: t('label.playMayBeMissing'), isUnsure: true };
    return found && { text: t('notSaved.play') };
  }
  useUnsavedNotice(gameId, findUnsaved, () => openBaseballRecorder(context, gameId));
}
