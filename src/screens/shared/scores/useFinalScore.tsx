import { type ReactElement, useState } from 'react';
import type { EventRecord, FinalScoreForm } from '@/api/records';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { CountInput } from '@/components/fields';
import { t } from '@/i18n/t';
import { isOverScorePage } from '@/navigation/openers/openFinalScore';
import { loadScore } from '@/navigation/openers/openScore';
import type { ScreenProps } from '@/navigation/screen';
import { useLastShown } from '@/navigation/useLastShown';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useRecordForm } from '@/navigation/useRecordForm';
import type { SaveOptions } from '@/navigation/useSave';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { isSame } from '@/store/kit/merge';
import { findSentForm } from '@/store/kit/sentForms';
import type { RunsBefore } from '@/store/shared/keptRuns';

const MAX_DIGITS = 4;
export type FinalCount = Exclude<keyof FinalScoreForm, 'id' | 'latter' | 'penaltyShootout' | 'withoutScoreCalculation'>;

/** The input for one side's count in a final score. */
export const FinalCountInput = ({ count, side }: { count: FinalCount; side: string }) => (
  <CountInput
    model={`gameFinalScore.formData.${count}` as const}
    label={{ text: side }}
    placeholder="0"
    maxLength={MAX_DIGITS}
    selectTextOnFocus
  />
);

interface FinalScore {
  event: EventRecord;
  /** As saved; its `id` is 0 if the game has no final score yet. */
  data: FinalScoreForm;
  formData: FinalScoreForm;
}
type Loaded =
  { finalScore: FinalScore; placeholder?: undefined } | { finalScore?: undefined; placeholder: ReactElement };

/** For a sheet that edits a game's result alone. `form` is for its `useSave`; once saved, the game's score page shows. */
export function useFinalScore({ route, ...context }: ScreenProps<{ gameId: number }>) {
  const { actions, getState, navigator } = context;
  const { gameId } = route;
  const load = () => actions.fetchEvent(gameId);
  const isOwn = useOwnRecord('event', gameId, { load });
  const { requests } = useAppStore();
  // Who bats first may still be being saved, and then the runs that the form has kept.
  const [keepsRuns] = useState(() => {
    const { subject, keptRuns } = getState().gameFinalScore;
    const isSaving = (key: string) => !!findSentForm(requests, key, gameId);
    return subject === gameId && !!keptRuns && (isSaving('baseballGameSettings') || isSaving('gameFinalScore'));
  });
  useRecordForm('gameFinalScore', gameId, {
    fill: () => keepsRuns || actions.setGameFinalScoreFormData(gameId),
    load: () => actions.fetchGameFinalScore(gameId),
  });
  const { data, formData, formOriginal, isOutdated } = useStore(({ gameFinalScore }) => gameFinalScore);
  const event = useLastShown(
    'event',
    useStore((s) => (isOwn && s.event.loaded ? s.event.data : undefined)),
  );
  const error = useStore((s) => s.event.error);
  // The copy in the form that lacks a saved change. Its notice stays as long, so that a save doesn't move the fields.
  const [lacking, setLacking] = useState<FinalScoreForm>();
  if (isOutdated && lacking !== formOriginal) setLacking(formOriginal);
  const notice = lacking && lacking === formOriginal && <LoadFailedNotice text={t('label.savedNotShown')} />;
  const [needsScoreScreen] = useState(() => !isOverScorePage(context));
  const [origin] = useState(() => navigator.getCurrentRoutes().at(-2)?.name ?? '');
  const logTap = (target: string) =>
    void addUserActivity(origin, `scores/modalSheets/${route.name}`, target, ActionType.Tap);

  async function leave() {
    // The wizard's last page isn't one to come back to.
    const isInWizard = navigator.getCurrentRoutes().some(({ name }) => name === 'baseballScore');
    await navigator.dismissModal();
    if (!needsScoreScreen) return;
    void loadScore(context, gameId);
    const { push, resetTo } = navigator.ofScreenInView();
    await (isInWizard ? resetTo('scores', ['score']) : push('score', { gameId }));
  }
  const form = {
    keys: ['gameFinalScore'],
    isSingle: true,
    closes: 'never',
    async send(runsBefore?: RunsBefore) {
      const { data: stored, formData: edited, formOriginal } = getState().gameFinalScore;
      const isSaved = !!stored?.id;
      if (isSaved && isSame(edited, formOriginal)) return { ok: true, data: undefined };
      logTap(isSaved ? 'updateFinalScore' : 'createFinalScore');
      const save = isSaved ? actions.updateGameFinalScore : actions.createGameFinalScore;
      return save(gameId, runsBefore);
    },
    onSaved: leave,
  } satisfies SaveOptions<unknown>;
  const shown: Loaded =
    event && data && formData
      ? { finalScore: { event, data, formData } }
      : {
          placeholder: error ? <ErrorView error={error} buttonText="retry" handleOnPress={load} /> : <LoadingSpinner />,
        };
  return { ...shown, notice, form, leave, logTap, keepsRuns };
}
