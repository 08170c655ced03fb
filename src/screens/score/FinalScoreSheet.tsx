import { useState } from 'react';
import type { FinalScoreForm } from '@/api/records';
import { Button } from '@/components/buttons/Button';
import { confirm } from '@/components/dialogs/dialogs';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { CountInput, SwitchRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import { isOverScorePage } from '@/navigation/openers/openFinalScore';
import { loadScore } from '@/navigation/openers/openScore';
import type { Screen } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { sportFamily } from '@/sports/families';
import { only, useStore } from '@/store/kit/hooks';

const MAX_DIGITS = 4;
type Count = Exclude<keyof FinalScoreForm, 'id' | 'penaltyShootout' | 'withoutScoreCalculation'>;
const shootoutCounts = ['usPenaltyShootout', 'opponentPenaltyShootout'] as const;

function isChanged(form: FinalScoreForm, saved: FinalScoreForm, totals: readonly Count[]) {
  const counts = form.penaltyShootout ? [...totals, ...shootoutCounts] : totals;
  return form.penaltyShootout !== saved.penaltyShootout || counts.some((count) => Number(form[count]) !== saved[count]);
}

/** A game's result alone, with a way on to its detailed score. */
export const FinalScoreSheet: Screen<{ gameId: number }> = ({ route, ...context }) => {
  const { actions, navigator } = context;
  const { gameId } = route;
  const family = useStore(({ currentTeam }) => sportFamily(currentTeam));
  const load = () => [actions.fetchEvent(gameId), actions.fetchGameFinalScore(gameId)];
  const isOwn = [useOwnRecord('event', gameId, { load }), useOwnRecord('gameFinalScore', gameId, { load })].every(
    Boolean,
  );
  const { data, formData } = useStore((s) => only(s.gameFinalScore, 'data', 'formData'));
  const event = useStore((s) => (s.event.loaded ? s.event.data : undefined));
  const error = useStore((s) => s.gameFinalScore.error ?? s.event.error);
  const [needsScoreScreen] = useState(() => !isOverScorePage(context));
  const [origin] = useState(() => navigator.getCurrentRoutes().at(-2)?.name ?? '');
  const logTap = (target: string) =>
    void addUserActivity(origin, `scores/modalSheets/${route.name}`, target, ActionType.Tap);

  async function leave() {
    await navigator.dismissModal();
    if (!needsScoreScreen) return;
    void loadScore(context, gameId);
    await navigator.ofScreenInView().push('score', { gameId });
  }
  const { save, isSaving } = useSave({
    keys: ['gameFinalScore'],
    closes: 'never',
    send() {
      logTap(data?.id ? 'updateFinalScore' : 'createFinalScore');
      return data?.id ? actions.updateGameFinalScore(gameId) : actions.createGameFinalScore(gameId);
    },
    onSaved: leave,
  });
  const isReady = isOwn && !!event && !!data && !!formData;
  useTopBar({ right: [{ text: 'saveNavButton', disabled: isSaving || !isReady }], onPressAction: save });
  if (!isReady) return error ? <ErrorView error={error} buttonText="retry" handleOnPress={load} /> : <LoadingSpinner />;

  const openDetails = async () => {
    await leave();
    const editor = family.detailEditor;
    if (editor) await navigator.ofScreenInView()[editor.isModal ? 'showModal' : 'push'](editor.route, { gameId });
  };
  const onPressDetailScoreConfirm = () => {
    logTap('detailScoreConfirm');
    if (isChanged(formData, data, family.totals)) confirm(t('finalScoreInput.scoreDetailConfirmation'), openDetails);
    else void openDetails();
  };
  const names = [event.teamName, event.opponent?.name ?? t('tbd')];
  const inputs = (counts: readonly Count[]) =>
    counts.map((count, side) => (
      <CountInput
        key={count}
        model={`gameFinalScore.formData.${count}` as const}
        label={{ text: names[side]! }}
        placeholder="0"
        maxLength={MAX_DIGITS}
        selectTextOnFocus
      />
    ));
  return (
    <Form>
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
