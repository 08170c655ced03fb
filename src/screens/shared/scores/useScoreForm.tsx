import { useContext, useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { getProgress } from '@/navigation/keepScoreSteps';
import type { ScreenContext } from '@/navigation/screen';
import { useLastShown } from '@/navigation/useLastShown';
import { useOnClosed } from '@/navigation/useOnClosed';
import { FormHostContext } from '@/navigation/useOwnForm';
import { useAppStore, useStore, VisibilityContext } from '@/store/kit/hooks';
import { reload } from '@/store/kit/reload';
import type { RequestContext } from '@/store/kit/requestContext';
import { findLastSave } from '@/store/kit/sentForms';
import { findRemovedPlayers, statsTypes } from '@/store/scores/boxScoreRows';
import { tellRemovedStats } from '@/store/scores/removedStats';
import { afterPaint } from '@/utils/afterPaint';
import { useOwnScore } from './useOwnScore';

/** A recap that was typed in the wizard is only in the score form until a later step saves it. */
function getWizardRecap({ getState, navigator }: ScreenContext, gameId: number) {
  const { data, original } = getState().scoreForm;
  const isInWizard = navigator.getCurrentRoutes().some(({ name }) => getProgress(name));
  return isInWizard && data.gameId === gameId && data.recap !== original.recap ? data.recap : undefined;
}

/** The score form as it was when it was sent, if that save is still under way. */
export const findSentScore = (requests: RequestContext, gameId: number) =>
  findLastSave(requests, 'scoreForm', gameId)?.sentFrom.scoreForm;

/**
 * `useOwnScore` for a screen that edits `scoreForm`. It fills the form from the score when the screen opens, and loads
 * the score again. Whenever that is loaded, the form takes the new values and keeps the edited ones.
 *
 * With `keepsEdits` it also keeps what a screen that has closed left unsaved, such as a step that the user returns to.
 */
export function useScoreForm(
  context: ScreenContext,
  gameId: number,
  { keepsEdits = false } = {},
): ReturnType<typeof useOwnScore> {
  const own = useOwnScore(context, gameId);
  const { score } = own;
  const { getState } = context;
  const { dispatch, requests } = useAppStore();
  const { isInView } = useContext(VisibilityContext);
  const { isRestored, fill } = useContext(FormHostContext)!;
  const { change, goOnWithScoreForm, reloadScore, setScoreFormData, syncScoreFormData, syncScoreFormStats } =
    context.actions;
  const open = useEffectEvent(() => void dispatch(reload(() => reloadScore(gameId))));
  useEffect(() => afterPaint(() => open()), []); // mostly the score is there, and is shown before it is loaded again
  // Where the server may have the points that were put back, "Continue" leads to them.
  useOnClosed(() => getState().scoreForm.lost || context.actions.withdrawEarlierSaves());
  const [recap] = useState(() => getWizardRecap(context, gameId));
  // The step before may have filled it from the same record.
  const [isFilled, setFilled] = useState(
    () => isRestored() || (keepsEdits && !!score && getState().scoreForm.record === score),
  );
  const [sent] = useState(() => (isFilled || keepsEdits ? undefined : findSentScore(requests, gameId)));
  useLayoutEffect(() => {
    if (!score) return;
    fill(() => {
      // What the last form has saved is still on its way. This one goes on from there, as the loaded score is older.
      const isBeingSaved = !!sent && findSentScore(requests, gameId) === sent;
      const isBelowAnother = !isInView() && !!findSentScore(requests, gameId); // which goes on from there
      if (isFilled && isBelowAnother) return;
      if (isFilled && isBeingSaved) return void syncScoreFormStats(score, sent);
      const { scoreForm, unsavedScoreBoards } = getState();
      const unsaved = unsavedScoreBoards[gameId]?.scoreForm;
      // Another game's form has taken its place since.
      if (keepsEdits && !isFilled && unsaved && scoreForm.data.gameId !== gameId) change('scoreForm', unsaved);
      const keepsForm = isFilled || keepsEdits;
      const { scoreForm: form } = getState();
      if (keepsForm && form.data.gameId === gameId)
        dispatch(tellRemovedStats(findRemovedPlayers(statsTypes, score.stats, form)));
      if (isBeingSaved) goOnWithScoreForm(sent);
      else (keepsForm ? syncScoreFormData : setScoreFormData)(score);
      if (!isFilled && recap !== undefined) change('scoreForm.data.recap', recap);
    });
    setFilled(true);
  }, [
    gameId,
    score,
    isFilled,
    keepsEdits,
    recap,
    sent,
    fill,
    isInView,
    getState,
    dispatch,
    requests,
    change,
    goOnWithScoreForm,
    setScoreFormData,
    syncScoreFormData,
    syncScoreFormStats,
  ]);
  const isOwnForm = useStore(({ scoreForm }) => scoreForm.data.gameId === gameId);
  const lastScore = useLastShown('score', score);
  if (isFilled && isOwnForm && lastScore) return { score: lastScore };
  return score ? { placeholder: <LoadingSpinner /> } : own;
}
