/*
 * Edits a game's final totals, with shootout counts where the sport family has them, and leads on
 * to the family's detailed editor. useFinalScore supplies the loaded score, the form and the step
 * for leaving; useSave turns that form into the top bar's save action. Until the score is there,
 * the placeholder fills the screen and the save button stays disabled.
 */
import type { FinalScoreForm } from '@/api/records';
import { Button } from '@/components/buttons/Button';
import { confirm } from '@/components/dialogs/dialogs';
import { SwitchRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { type FinalCount, FinalCountInput, useFinalScore } from '@/screens/shared/scores/useFinalScore';
import { sportFamily } from '@/sports/families';
import { useStore } from '@/store/kit/hooks';

/**
 * Ours comes first, as in the family's totals, because a count's position picks the name shown
 * beside it.
 */
const shootoutCounts = ['usPenaltyShootout', 'opponentPenaltyShootout'] as const;

/**
 * Form values pass through Number, so a typed "3" equals a saved 3. Shootout counts are compared
 * only while the form's switch is on.
 */
function isChanged(form: FinalScoreForm, saved: FinalScoreForm, totals: readonly FinalCount[]) {
  const counts = form.penaltyShootout ? [...totals, ...shootoutCounts] : totals;
  return form.penaltyShootout !== saved.penaltyShootout || counts.some((count) => Number(form[count]) !== saved[count]);
}

/** A game's result alone, with a way on to its detailed score. */
export const FinalScoreSheet: Screen<{ gameId: number }> = (props) => {
  const { navigator, route } = props;
  const family = useStore(({ currentTeam }) => sportFamily(currentTeam));
  const { finalScore, placeholder, notice, form, leave, logTap } = useFinalScore(props);
  const { save } = useSave(form);
  useTopBar({ right: [{ text: 'saveNavButton', disabled: !finalScore }], onPressAction: save });
  if (placeholder) return placeholder;

  const { event, data, formData } = finalScore;
  const openDetails = async () => {
    // The editor opens only after leave has finished.
    await leave();
    // A family without a detail editor just leaves.
    const editor = family.detailEditor;
    if (editor)
      await navigator.ofScreenInView()[editor.isModal ? 'showModal' : 'push'](editor.route, { gameId: route.gameId });
  };
  const onPressDetailScoreConfirm = () => {
    logTap('detailScoreConfirm');
    if (isChanged(formData, data, family.totals)) confirm(t('finalScoreInput.scoreDetailConfirmation'), openDetails);
    else void openDetails();
  };
  // Index 0 is our side and index 1 the opponent, matching the order of the counts passed to
  // inputs.
  const names = [event.teamName, event.opponent?.name ?? t('tbd')];
  const inputs = (counts: readonly FinalCount[]) =>
    counts.map((count, side) => <FinalCountInput key={count} count={count} side={names[side]!} />);
  return (
    <Form>
      {notice}
      <Section>{inputs(family.totals)}</Section>
      {family.hasFinalShootout && (
        <Section>
          <SwitchRow model="gameFinalScore.formData.penaltyShootout" label="penaltyShootout" />
          {formData.penaltyShootout && inputs(shootoutCounts)}
        </Section>
      )}
      <Section>
        <Button type="flat" text="finalScoreInput.scoreDetailButton" onPress={onPressDetailScoreConfirm} />
      </Section>
    </Form>
  );
};
