import { useContext, useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { getProgress } from '@/navigation/keepScoreSteps';
import type { ScreenContext } from '@/navigation/screen';
import { FormHostContext } from '@/navigation/useOwnForm';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { isSame } from '@/store/kit/merge';
import { reload } from '@/store/kit/reload';
import type { RequestContext } from '@/store/kit/requestContext';
import { findSentForm } from '@/store/kit/sentForms';
import type { RootState } from '@/store/kit/types';
import { findRemovedPlayers, statsTypes } from '@/store/scores/boxScoreRows';
import { tellRemovedStats } from '@/store/scores/removedStats';
import { scoreEdits } from '@/store/scores/scoreForm';
import { afterPaint } from '@/utils/afterPaint';
import { useOwnScore } from './useOwnScore';

/** A recap that was typed in the wizard is only in the score form until a later step saves it. */
function getWizardRecap({ getState, navigator }: ScreenContext, gameId: number) {
  const { data, original } = getState().scoreForm;
  const isInWizard = navigator.getCurrentRoutes().some(({ name }) => getProgress(name));
  return isInWizard && data.gameId === gameId && data.recap !== original.recap ? data.recap : undefined;
}

/** What is being saved, if the score form holds no other edits. */
export function findSentScore({ scoreForm }: RootState, requests: RequestContext) {
  const sent = findSentForm(requests, 'scoreForm', scoreForm.data.gameId);
  const edits = Object.entries(scoreEdits(scoreForm).fields);
  return sent && edits.every(([field, value]) => isSame(value, sent.data[field])) ? sent : undefined;
}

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
  const { isRestored, fill } = useContext(FormHostContext)!;
  const { change, goOnWithScoreForm, reloadScore, setScoreFormData, syncScoreFormData } = context.actions;
  const open = useEffectEvent(() => void dispatch(reload(() => reloadScore(gameId))));
  useEffect(() => afterPaint(() => open()), []); // mostly the score is there, and is shown before it is loaded again
  const [recap] = useState(() => getWizardRecap(context, gameId));
  // The step before may have filled it from the same record.
  const [isFilled, setFilled] = useState(
    () => isRestored || (keepsEdits && !!score && getState().scoreForm.record === score),
  );
  const [lastSave] = useState(() => (isFilled || keepsEdits ? undefined : findSentScore(getState(), requests)));
  useLayoutEffect(() => {
    if (!score) return;
    fill(() => {
      const { scoreForm, unsavedScoreBoards } = getState();
      // What the last form has saved is still on its way. This one goes on from there, as the loaded score is older.
      if (lastSave && findSentForm(requests, 'scoreForm', gameId) === lastSave && scoreForm.data.gameId === gameId)
        return isFilled || goOnWithScoreForm();
      const unsaved = unsavedScoreBoards[gameId]?.scoreForm;
      // Another game's form has taken its place since.
      if (keepsEdits && !isFilled && unsaved && scoreForm.data.gameId !== gameId) change('scoreForm', unsaved);
      const keepsForm = isFilled || keepsEdits;
      const { scoreForm: form } = getState();
      if (keepsForm && form.data.gameId === gameId)
        dispatch(tellRemovedStats(findRemovedPlayers(statsTypes, score.stats, form)));
      (keepsForm ? syncScoreFormData : setScoreFormData)(score);
      if (!isFilled && recap !== undefined) change('scoreForm.data.recap', recap);
    });
    setFilled(true);
  }, [
    gameId,
    score,
    isFilled,
    keepsEdits,
    recap,
    lastSave,
    fill,
    getState,
    dispatch,
    requests,
    change,
    goOnWithScoreForm,
    setScoreFormData,
    syncScoreFormData,
  ]);
  const isOwnForm = useStore(({ scoreForm }) => scoreForm.data.gameId === gameId);
  // What was typed stays in view, also if somebody else has deleted the game.
  const [lastScore, setLastScore] = useState(score);
  if (score && score !== lastScore) setLastScore(score);
  if (isFilled && isOwnForm && lastScore) return { score: score ?? lastScore };
  return score ? { placeholder: <LoadingSpinner /> } : own;
}
