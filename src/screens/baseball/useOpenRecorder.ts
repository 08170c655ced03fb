import { t } from '@/i18n/t';
import { openBaseballRecorder } from '@/navigation/openers/openBaseballRecorder';
import type { ScreenContext } from '@/navigation/screen';
import { useLook } from '@/navigation/useLook';
import { confirmLosses } from '@/screens/shared/scores/losses';
import { hasTypedRuns } from '@/store/baseball/typedRuns';
import { useAppStore } from '@/store/kit/hooks';
import { isRecorded } from '@/store/shared/selectors';

/** Returns a function that opens the game's recorder. Before a game's first play, which replaces typed runs, it asks about these. */
export function useOpenRecorder(context: ScreenContext, gameId: number) {
  const { dispatch } = useAppStore();
  const look = useLook();
  const open = () => openBaseballRecorder(context, gameId);
  return () =>
    isRecorded(context.getState(), gameId)
      ? open()
      : look(
          () => dispatch(hasTypedRuns(gameId)),
          (isTyped) => confirmLosses(isTyped ? [t('label.enteredRuns')] : [], open),
        );
}
