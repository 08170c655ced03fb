// The runs by innings, the credited players and the MVPs: as the last step of a new game's set-up, and to edit them.
import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { confirm } from '@/components/dialogs/dialogs';
import { ChoiceField } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useStore } from '@/store/kit/hooks';
import { formResult } from './formTotals';
import { Innings } from './Innings';
import { MvpRows, ResultPlayerRows } from './ResultPlayerRows';
import { useSaveWithHalf } from './useGameSettings';
import { isScoreBoardEdited, saveScoreBoard, useScoreBoard } from './useScoreBoard';

const formKeys = ['scoreForm', 'gameMvp'] as const;

export const BaseballScoreBoard: Screen<{ gameId: number }> = ({ route: { gameId }, ...context }) => {
  const { actions, getState, navigator } = context;
  const { settings, placeholder } = useScoreBoard(context, gameId, { keepsEdits: true });
  const { save, isSaving } = useSave({
    keys: formKeys,
    closes: 'never',
    send: () => saveScoreBoard(context, gameId),
    onSaved: () => navigator.push('baseballAddStats', { gameId }),
  });
  useTopBar({ right: [{ text: 'nextNavButton', disabled: isSaving || !!placeholder }], onPressAction: save });
  if (placeholder) return placeholder;

  async function leave() {
    await navigator.popToTop();
    actions.clearScoreFormData();
    actions.resetMvpFormData();
  }
  const finishScoring = () =>
    isScoreBoardEdited(getState()) ? confirm(t('label.leaveScoreBoard'), leave, { danger: true }) : leave();
  return (
    <>
      <Form busy={isSaving}>
        <Innings batsFirst={settings.half} />
        <ResultPlayerRows gameId={gameId} batsFirst={settings.half} navigator={navigator} />
        <MvpRows gameId={gameId} navigator={navigator} />
      </Form>
      <Button type="flat" text="finishScoring" onPress={finishScoring} />
    </>
  );
};

export const EditBaseballScoreBoard: Screen<{ gameId: number }> = ({ route: { gameId }, ...context }) => {
  const { actions, getState, navigator } = context;
  const { settings, placeholder } = useScoreBoard(context, gameId);
  const [chosenHalf, setChosenHalf] = useState<boolean>();
  const batsFirst = chosenHalf ?? !!settings?.half;
  const { save, isSaving } = useSaveWithHalf(context, gameId, batsFirst, {
    keys: formKeys,
    send: () => saveScoreBoard(context, gameId),
  });
  useTopBar({ right: [{ text: 'saveNavButton', disabled: isSaving || !!placeholder }], onPressAction: save });
  if (placeholder) return placeholder;
  return (
    <Form busy={isSaving}>
      <Innings batsFirst={batsFirst} />
      <Section>
        <ChoiceField
          label="baseballSelectHalf"
          choices={[
            [true, t('baseballTopOfInning')],
            [false, t('baseballBottomOfInning')],
          ]}
          value={batsFirst}
          onChange={setChosenHalf}
        />
      </Section>
      <ResultPlayerRows gameId={gameId} batsFirst={batsFirst} navigator={navigator} />
      <MvpRows gameId={gameId} navigator={navigator} />
    </Form>
  );
};
