/*
 * Lets the user type the recap and decides on NEXT whether the score form is saved here. The field
 * writes to `scoreForm.data.recap`, and `updateExtraScore` is called without arguments, so the
 * text isn't handed over in this component.
 */
import { Keyboard } from 'react-native';
import { TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { PageHeader } from '@/components/layout/PageHeader';
import { getNextStep, getProgress } from '@/navigation/keepScoreSteps';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { pushNextStep, useNextButton } from './steps';
import { useSavedGame } from './useSavedGame';

/** The editor step has filled the score form. Where a confirmation follows, that saves the recap. */
export const KeepScoreWriteRecap: Screen = (context) => {
  const { actions, getState, route } = context;
  useSavedGame(context);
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
    // Both ways end in `goOn`: before a confirmation it is called at once, else `useSave` has it
    // as `onSaved`, so that the next step waits for the save.
    return getNextStep(getState(), 'recap')?.step === 'confirm' ? goOn() : save();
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
