import { confirm } from '@/components/dialogs/dialogs';
import { showSnackbar } from '@/components/feedback/snackbar';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { type SaveOptions, useSave } from '@/navigation/useSave';
import { sendTogether } from '@/store/kit/failures';
import { useStore } from '@/store/kit/hooks';
import type { Outcome } from '@/store/kit/outcome';
import type { RootState } from '@/store/kit/types';
import { isKnownResult } from '@/store/scores/knownResults';
import { withEditedPeriods } from '@/store/scores/scoreForm';
import { areOthers, type Runs, type RunsBefore, withResult, withSum } from '@/store/shared/keptRuns';
import { useGameRecord } from '../useLineup';
import { formTotals, hasResultOnly } from './formTotals';

/** Whether our team bats first, by the game's settings. Undefined for a game that has none yet. */
export function useSavedHalf({ actions }: ScreenContext, gameId: number) {
  const load = () => actions.fetchBaseballGameSettings(gameId);
  const placeholder = useGameRecord('baseballGameSettings', gameId, load, { refreshes: true });
  const savedHalf = useStore(({ baseballGameSettings: { data, isStored } }) => (isStored ? data.half : undefined));
  return { savedHalf, placeholder };
}

interface Half {
  gameId: number;
  /** As chosen in the form. */
  half: boolean;
  savedHalf: boolean | undefined;
  /** The slice with the form's runs. */
  slice: 'scoreForm' | 'gameFinalScore';
}

/** The `save` of a form that also sets which team bats first. The game keeps its runs: see `store/shared/keptRuns.ts`. */
export function useSaveWithHalf(
  { actions, getState }: ScreenContext,
  { gameId, half, savedHalf, slice }: Half,
  options: Omit<SaveOptions<unknown>, 'send'> & {
    send: (runsBefore?: RunsBefore) => Promise<Outcome<unknown>>;
  },
) {
  function saveAll() {
    const s = getState();
    const { scoreForm, gameFinalScore } = s;
    const { data, original } = scoreForm;
    const form = slice === 'scoreForm' ? { ...data, latter: original.latter } : gameFinalScore.formData!;
    const counts = [form.usRun, form.opponentRun].map(Number);
    const totals = slice === 'scoreForm' ? formTotals(getState(), half) : half ? counts : counts.reverse();
    const result = totals.join('–');
    const isResultOnly = hasResultOnly(getState());
    const { keptRuns } = getState()[slice];
    /** The runs as this save has found them. Another scorer may have replaced them since. */
    let before: Runs | undefined;
    // A link may have turned the slice to another game since.
    const isOwn = ({ scoreForm, gameFinalScore }: RootState) =>
      (slice === 'scoreForm' ? scoreForm.data.gameId : gameFinalScore.subject) === gameId;
    function keep(runs: Runs | undefined) {
      if (!isOwn(getState())) return;
      actions.change(`${slice}.keptRuns`, runs);
      if (runs || slice !== 'scoreForm') return;
      // Who bats first is saved, and the form's runs with it, although the form's own save has yet to follow.
      actions.keepSentScoreForm(scoreForm);
      actions.change('scoreForm.original.latter', !half);
    }
    /** Whether it is what the sheet has changed. After a save without a reply, that is one of several. */
    const isEditedResult = (runs: Runs) =>
      (['usRun', 'opponentRun'] as const).every((field) =>
        [gameFinalScore.formOriginal?.[field]].flat().some((before) => Number(before) === Number(runs[field])),
      );
    function withEdits(runs: Runs): Runs {
      if (slice === 'gameFinalScore') return isEditedResult(runs) ? withResult(runs, form) : runs;
      if (data.scores === original.scores || isResultOnly) return runs;
      return withSum({ ...runs, scores: withEditedPeriods(runs.scores ?? [], data.scores, original.scores) });
    }
    keep(keptRuns ?? form);
    actions.setBaseballGameSettingsFormData(gameId);
    actions.change('baseballGameSettings.formData.half', half);
    // It was chosen, or an attempt that failed may have stored the other.
    if (keptRuns || savedHalf !== undefined) actions.change('baseballGameSettings.formOriginal.half', undefined);
    const editor = {
      form,
      result,
      kept: keptRuns,
      edit(stored: Runs) {
        before ??= stored;
        const runs = withEdits(stored);
        if (runs === stored) return runs;
        // A scoreboard's innings stay in their halves, so its teams change places.
        if (slice === 'scoreForm') actions.noteReplacedInnings(s, stored, withSum({ ...runs, latter: data.latter }));
        else actions.noteReplacedResult(gameId, stored, runs);
        return runs;
      },
      keep,
      onRepeat() {
        // The first attempt has read nothing, so what the sheet began with counts. An earlier save may have replaced that.
        if (slice === 'gameFinalScore' && !keptRuns) before ??= gameFinalScore.data;
      },
      onFailed(mayBeStored: boolean) {
        if (!mayBeStored && isOwn(getState())) actions.change(`${slice}.keptRuns`, keptRuns);
        if (mayBeStored && slice === 'scoreForm') actions.keepSentScoreForm(scoreForm);
      },
      onRestored: (runs: Runs) =>
        before &&
        !isKnownResult(getState(), gameId, runs) &&
        areOthers(withEdits(runs), withEdits(before), form) && // what the form changes is no other scorer's
        showSnackbar(t('othersRuns', { result }), { stays: true }),
    };
    return sendTogether(() => [actions.updateBaseballGameSettings(gameId, editor), options.send(() => before)]);
  }
  const isChanged = half !== savedHalf;
  const send = () => (isChanged || getState()[slice].keptRuns ? saveAll() : options.send());
  const { save } = useSave({ ...options, send });
  /** Asks before `run` if the save would drop the game's plays. */
  const confirmHalf = (run: () => unknown) =>
    isChanged && savedHalf !== undefined ? confirm(t('confirmChangingTopOrBottom'), run, { danger: true }) : run();
  return { save, confirmHalf };
}
