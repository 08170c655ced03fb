import { getNextStep, type Step } from '@/navigation/keepScoreSteps';
import type { ScreenContext } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';

/** Pushes the step that follows `step` in the current team's wizard. */
export function pushNextStep({ getState, navigator }: ScreenContext, step: Step) {
  const next = getNextStep(getState(), step);
  return next && navigator.push(next.route);
}

export function useNextButton(onPress: () => unknown, disabled = false) {
  useTopBar({ right: [{ text: 'nextNavButton', disabled }], onPressAction: onPress });
}
