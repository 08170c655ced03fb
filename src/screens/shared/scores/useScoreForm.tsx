import { useLayoutEffect, useState } from 'react';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import type { ScreenContext } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { useOwnScore } from './useOwnScore';

/**
 * `useOwnScore` for a screen that edits `scoreForm`. It fills the form from the score when the screen opens. When the
 * score is loaded again, the form takes the new values and keeps the edited ones.
 */
export function useScoreForm(
  context: Omit<ScreenContext, 'navigator'>,
  gameId: number,
): ReturnType<typeof useOwnScore> {
  const own = useOwnScore(context, gameId);
  const { score } = own;
  const { setScoreFormData, syncScoreFormData } = context.actions;
  const [isFilled, setFilled] = useState(false);
  useLayoutEffect(() => {
    if (!score) return;
    (isFilled ? syncScoreFormData : setScoreFormData)(score);
    setFilled(true);
  }, [score, isFilled, setScoreFormData, syncScoreFormData]);
  const isOwnForm = useStore(({ scoreForm }) => scoreForm.data.gameId === gameId);
  return !score || (isFilled && isOwnForm) ? own : { placeholder: <LoadingSpinner /> };
}
