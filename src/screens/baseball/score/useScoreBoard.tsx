import { useContext, useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { useOnFirstFocus } from '@/navigation/focus';
import type { ScreenContext } from '@/navigation/screen';
import { useLastSave } from '@/navigation/useLastSave';
import { FormHostContext, type FormTraits } from '@/navigation/useOwnForm';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useScoreForm } from '@/screens/shared/scores/useScoreForm';
import { sendTogether } from '@/store/kit/failures';
import { useStore } from '@/store/kit/hooks';
import { type GameMostValuablePlayer, isMvpSave, restOfMvps } from '@/store/scores/gameMvp';
import { restOfScoreForm, scoreEdits } from '@/store/scores/scoreForm';
import type { LoadedScore } from '@/store/scores/scoreSlice';
import type { RunsBefore } from '@/store/shared/keptRuns';
import { areMvpsEdited, findUnsaved } from '../losses';
import { dropMissingPlayers, tellMissingPlayers } from './dropMissingPlayers';
import { hasResultOnly } from './formTotals';
import { useUnsavedForm } from './useUnsavedForm';

export const formKeys = ['scoreForm', 'gameMvp'] as const;
export const restOfScoreBoard: FormTraits['restOf'] = (older, sent, unedited) =>
  restOfMvps(restOfScoreForm(older, sent, unedited), sent, unedited);

/**
 * Fills the score form and the MVP form for a scoreboard. With `keepsEdits`, what an earlier visit has left there unsaved
 * stays. `half`: our team bats first, by the form. `placeholder` is shown until all is loaded.
 */
export function useScoreBoard(context: ScreenContext, gameId: number, { keepsEdits = false } = {}) {
  const { score, placeholder } = useScoreForm(context, gameId, { keepsEdits });
  useUnsavedForm('scoreForm', gameId, keepsEdits && !placeholder);
  const half = useStore(({ scoreForm }) => !scoreForm.data.latter);
  const isBeingSaved = useMvpForm(context, gameId, keepsEdits);
  const { fill } = useContext(FormHostContext)!;
  const onScoreLoaded = useEffectEvent((loaded: LoadedScore) => fill(() => dropMissingPlayers(context, loaded)));
  useEffect(() => {
    if (score) onScoreLoaded(score);
  }, [score]);
  return { half, placeholder: isBeingSaved ? <LoadingSpinner /> : placeholder };
}

function useMvpForm({ actions, getState }: ScreenContext, gameId: number, keepsEdits: boolean) {
  const { fill, isInterrupted, isRestored } = useContext(FormHostContext)!;
  const load = () => actions.fetchGameMvps(gameId);
  const isOwn = useOwnRecord('gameMvp', gameId, { load });
  // "Continue" brings back the MVPs that the game had when the form was left.
  useOnFirstFocus(() => void (isRestored() && load()));
  const [isFilled, setFilled] = useState(false);
  const isBeingSaved = useLastSave({
    isSave: (write) => !keepsEdits && isMvpSave(write, gameId),
    load,
    restore({ gameMvp }) {
      if (gameMvp.formData.some(({ id }) => id)) return; // it was the form over one of them
      actions.restoreMvpForm(gameMvp);
      setFilled(true);
    },
  });
  const mvps = useStore(({ gameMvp }) => (isOwn && gameMvp.loaded && !isBeingSaved ? gameMvp.data : undefined));
  useUnsavedForm('gameMvp', gameId, keepsEdits && isFilled);
  const follow = useEffectEvent((loaded: GameMostValuablePlayer[]) => {
    if (isFilled && isInterrupted()) return;
    setFilled(true);
    const isKept = isFilled || ((keepsEdits || isRestored()) && findUnsaved.gameMvp(getState().gameMvp).length > 0);
    const unsaved = keepsEdits ? getState().unsavedScoreBoards[gameId]?.gameMvp : undefined;
    fill(() => {
      if (!isKept) actions.setMvpFormData(unsaved?.formData ?? loaded, unsaved?.original);
      actions.followMvps(loaded);
    });
  });
  useLayoutEffect(() => {
    if (mvps) follow(mvps);
  }, [mvps]);
  return isBeingSaved;
}

/**
 * Saves the credited players, the MVPs and, unless a game's plays count its runs, the innings. Innings that nobody has
 * edited aren't sent, because they would replace a final score that was entered without them.
 */
export function saveScoreBoard(
  { actions, getState }: ScreenContext,
  gameId: number,
  { hasPlays = false, runsBefore }: { hasPlays?: boolean; runsBefore?: RunsBefore } = {},
) {
  const state = getState();
  const { data, original } = state.scoreForm;
  const chosen = scoreEdits(state.scoreForm).resultPlayers;
  const sendsInnings = !hasPlays && !hasResultOnly(state) && (data.new || data.scores !== original.scores);
  actions.withdrawEarlierSaves();
  return sendTogether(() => [
    ...(sendsInnings ? [actions.updateBoxScores(runsBefore)] : []),
    actions.updateExtraScore(false, (saved) => tellMissingPlayers(chosen, saved)),
    ...(areMvpsEdited(state.gameMvp) ? [actions.updateGameMvps(gameId)] : []),
  ]);
}
