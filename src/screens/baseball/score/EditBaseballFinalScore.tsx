/*
 * Edits a game's final runs together with the half in which our team bats. `useFinalScore`
 * supplies the counts and the form, `useSavedHalf` the stored batting order, and `useSaveWithHalf`
 * saves the two together. Both must be loaded before the inputs appear and saving is enabled.
 */
import { Form, Section } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useInput } from '@/navigation/useInput';
import { useTopBar } from '@/navigation/useTopBar';
import { FinalCountInput, useFinalScore } from '@/screens/shared/scores/useFinalScore';
import { HalfChooser } from '../setUp/HalfChooser';
import { useSavedHalf, useSaveWithHalf } from './useSaveWithHalf';

/** A baseball game's result alone, and which team bats first. */
export const EditBaseballFinalScore: Screen<{ gameId: number }> = (props) => {
  const { gameId } = props.route;
  const { finalScore, placeholder, notice, form, keepsRuns } = useFinalScore(props);
  const { savedHalf, placeholder: halfPlaceholder } = useSavedHalf(props, gameId);
  // Our team bats first until a saved half says otherwise.
  const shownHalf = savedHalf ?? true;
  const sentHalf = keepsRuns ? props.getState().baseballGameSettings.formData.half : undefined;
  // The default applies whenever the input holds undefined, so an untouched choice follows
  // `shownHalf` even if that loads later.
  const [{ half = shownHalf }, choose] = useInput<{ half?: boolean; isPutBack?: boolean }>('half', {
    half: sentHalf,
  });
  // Kept runs have their own order: if `latter` is false our team bats first, so choosing true
  // puts that order back and is marked with `isPutBack`. Otherwise, choosing the half already
  // shown stores undefined, which means no edit, unless a half was taken over from the settings
  // form.
  function chooseHalf(half: boolean) {
    const { keptRuns } = props.getState().gameFinalScore; // a save that failed may have stored the other
    if (keptRuns && half === !keptRuns.latter) choose({ half, isPutBack: true });
    else choose({ half: half === shownHalf && sentHalf === undefined ? undefined : half });
  }
  const { save, confirmHalf } = useSaveWithHalf(props, { gameId, half, savedHalf, slice: 'gameFinalScore' }, form);
  const isReady = !placeholder && !halfPlaceholder;
  useTopBar({ right: [{ text: 'saveNavButton', disabled: !isReady }], onPressAction: () => confirmHalf(save) });
  if (placeholder || halfPlaceholder) return placeholder ?? halfPlaceholder;

  const { event } = finalScore;
  // Keys let the inputs swap places with the half without being mounted anew.
  const us = <FinalCountInput key="us" count="usRun" side={event.teamName} />;
  const opponent = <FinalCountInput key="opponent" count="opponentRun" side={event.opponent?.name ?? t('tbd')} />;
  return (
    <Form>
      {notice}
      <HalfChooser half={half} onChange={chooseHalf} />
      <Section>{half ? [us, opponent] : [opponent, us]}</Section>
    </Form>
  );
};
