import { useState } from 'react';
import { Form, Section } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { FinalCountInput, useFinalScore } from '@/screens/shared/scores/useFinalScore';
import { HalfChooser } from '../setUp/HalfChooser';
import { useSavedHalf, useSaveWithHalf } from './useSaveWithHalf';

/** A baseball game's result alone, and which team bats first. */
export const EditBaseballFinalScore: Screen<{ gameId: number }> = (props) => {
  const { actions, route } = props;
  const { gameId } = route;
  const { finalScore, placeholder, form } = useFinalScore(props);
  const { savedHalf, placeholder: halfPlaceholder } = useSavedHalf(props, gameId);
  const [half = savedHalf ?? true, setHalf] = useState<boolean>();
  const { save, isSaving } = useSaveWithHalf(props, { gameId, half, savedHalf }, form);
  const isReady = !placeholder && !halfPlaceholder;
  useTopBar({ right: [{ text: 'saveNavButton', disabled: isSaving || !isReady }], onPressAction: save });
  if (placeholder || halfPlaceholder) return placeholder ?? halfPlaceholder;

  const { event, formData } = finalScore;
  function chooseHalf(next: boolean) {
    setHalf(next);
    // The server will reset the score. As a new record the runs count as edited, and stay.
    actions.change('gameFinalScore.formData', { ...formData });
  }
  const us = <FinalCountInput key="us" count="usRun" side={event.teamName} />;
  const opponent = <FinalCountInput key="opponent" count="opponentRun" side={event.opponent?.name ?? t('tbd')} />;
  return (
    <Form>
      <HalfChooser half={half} onChange={chooseHalf} />
      <Section>{half ? [us, opponent] : [opponent, us]}</Section>
    </Form>
  );
};
