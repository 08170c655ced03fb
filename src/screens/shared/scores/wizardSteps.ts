// What the steps of the keep-score wizard have in common.
import { getNextStep, type Step } from '@/navigation/keepScoreSteps';
import type { ScreenContext } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';

/** Pushes the step that follows `step` in the current team's wizard. Those after the game is saved get its id. */
export function pushNextStep({ getState, navigator }: ScreenContext, step: Step, gameId?: number) {
  const next = getNextStep(getState(), step);
  return next && navigator.push(next.route, { gameId });
}

/** For a step that enters the result: `save` sends the score form, and then goes on. */
export function useScoreStep(context: ScreenContext, step: Step, gameId: number) {
  const goOn = () => pushNextStep(context, step, gameId);
  const { save } = useSave({
    keys: ['scoreForm'],
    send: () => context.actions.updateExtraScore(),
    closes: 'never',
    isStep: true,
    onSaved: goOn,
  });
  return { save, goOn };
}

export function useNextButton(onPress: () => unknown, disabled = false) {
  useTopBar({ right: [{ text: 'nextNavButton', disabled }], onPressAction: onPress });
}
