/*
 * Runs the wizard's recap step: the text field is bound straight to `scoreForm.data.recap`, and a
 * press on NEXT goes on, saves or tells the user that the score comes first. `useScoreStep`
 * supplies `save` and `goOn` for the game that `useSavedGame` names.
 */
import { Keyboard } from 'react-native';
import { showSnackbar } from '@/components/feedback/snackbar';
import { TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { PageHeader } from '@/components/layout/PageHeader';
import { getNextStep, getProgress } from '@/navigation/keepScoreSteps';
import type { Screen } from '@/navigation/screen';
import { useOnClosed } from '@/navigation/useOnClosed';
import { canWriteRecap } from '@/screens/shared/scores/canWriteRecap';
import { useNextButton, useScoreStep } from '@/screens/shared/scores/wizardSteps';
import { type SavedGameParams, useSavedGame } from './useSavedGame';

/** The editor step has filled the score form. Where a confirmation follows, that saves the recap. */
export const KeepScoreWriteRecap: Screen<SavedGameParams> = (context) => {
  const { actions, getState, route } = context;
  const { gameId, score } = useSavedGame(context);
  const { save, goOn } = useScoreStep(context, 'recap', gameId);
  useOnClosed(() => actions.keepWizardRecap());
  useNextButton(() => {
    Keyboard.dismiss();
    if (getNextStep(getState(), 'recap')?.step === 'confirm') return goOn();
    // Without a loaded score there is nothing to ask `canWriteRecap` about, so the press goes to
    // `save`. With a score that takes no recap yet, an empty text lets the user pass, while a
    // typed one brings up the snackbar and the wizard stays here.
    if (!score || canWriteRecap(score)) return save();
    return getState().scoreForm.data.recap ? showSnackbar('label.scoreBeforeRecap') : goOn();
  });
  return (
    <>
      <PageHeader title="writeRecap" step={getProgress(route.name)} />
      <Form>
        <Section>
          <TextRow tall={256} model="scoreForm.data.recap" placeholder="keepScoreRecapPlaceHolder" />
        </Section>
      </Form>
    </>
  );
};
