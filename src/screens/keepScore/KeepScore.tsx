import { StepBar } from '@/components/layout/PageHeader';
import { Embedded } from '@/navigation/Embedded';
import { getNextStep, getProgress } from '@/navigation/keepScoreSteps';
import type { Screen } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { useFreshPeriod } from '@/screens/shared/scoreEntries/PeriodTabs';
import { StaleScoreNotice } from '@/screens/shared/scoreEntries/StaleScoreNotice';
import { useScoreStep } from '@/screens/shared/scores/wizardSteps';
import { sportFamily } from '@/sports/families';
import { useStore } from '@/store/kit/hooks';
import { scoreEdits } from '@/store/scores/scoreForm';
import { type SavedGameParams, useSavedGame } from './useSavedGame';

/** The sport's score editor: a step of the wizard, or the page that a play-by-play wizard ends on. */
export const KeepScore: Screen<SavedGameParams> = (context) => {
  const { actions, getState, navigator, route } = context;
  const { gameId, score, placeholder } = useSavedGame(context);
  const family = useStore(({ currentTeam }) => sportFamily(currentTeam));
  const isLoading = useStore((state) => !!state.score.loading);
  const { save, goOn } = useScoreStep(context, 'editor', gameId);
  useFreshPeriod(navigator);

  function next() {
    if (!score) return;
    if (getState().event.isEditFormData) {
      actions.updateEventFormData();
      return navigator.pop();
    }
    actions.syncScoreFormData(score); // keeps a recap that was typed before coming back here
    // Where a confirmation saves the recap, the editor's result is saved here already. But a result in which nothing was
    // entered is one only once it is confirmed.
    const isConfirmed = getNextStep(getState(), 'recap')?.step === 'confirm';
    const hasResult = !score.new || Object.keys(scoreEdits(getState().scoreForm).fields).some((it) => it !== 'recap');
    return isConfirmed && hasResult ? save() : goOn();
  }
  const step = getProgress(route.name);
  useTopBar(
    step
      ? { right: [{ text: 'nextNavButton', disabled: !score || isLoading }], onPressAction: next }
      : { onPressClose: navigator.popToTop },
  );

  const editor = family.keepScorePage ?? family.matchupPage;
  if (!score) return placeholder;
  return (
    editor && (
      <>
        {step && <StepBar step={step} />}
        {step && <StaleScoreNotice />}
        <Embedded {...context} component={editor} route={{ ...route, ...family.keepScoreParams }} />
      </>
    )
  );
};
