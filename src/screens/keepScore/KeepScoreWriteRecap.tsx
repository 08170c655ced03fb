import { Keyboard } from 'react-native';
import { showSnackbar } from '@/components/feedback/snackbar';
import { TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { PageHeader } from '@/components/layout/PageHeader';
import { getNextStep, getProgress } from '@/navigation/keepScoreSteps';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { canWriteRecap } from '@/screens/shared/scores/canWriteRecap';
import { pushNextStep, useNextButton } from './steps';
import { useSavedGame } from './useSavedGame';

/** The editor step has filled the score form. Where a confirmation follows, that saves the recap. */
export const KeepScoreWriteRecap: Screen = (context) => {
  const { actions, getState, route } = context;
  const { score } = useSavedGame(context);
  const goOn = () => pushNextStep(context, 'recap');
  const { save } = useSave({
    keys: ['scoreForm'],
    send: () => actions.updateExtraScore(),
    closes: 'never',
    isStep: true,
    onSaved: goOn,
  });
  useNextButton(() => {
    Keyboard.dismiss();
    if (getNextStep(getState(), 'recap')?.step === 'confirm') return goOn();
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
