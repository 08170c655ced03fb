import { confirm } from '@/components/dialogs/dialogs';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { type SaveOptions, useSave } from '@/navigation/useSave';
import type { ReadRuns } from '@/store/baseball/gameSettings';
import { sendTogether } from '@/store/kit/failures';
import { useStore } from '@/store/kit/hooks';
import { useGameRecord } from '../useLineup';

/** Whether our team bats first, by the game's settings. Undefined for a game that has none yet. */
export function useSavedHalf({ actions }: ScreenContext, gameId: number) {
  const placeholder = useGameRecord('baseballGameSettings', gameId, () => actions.fetchBaseballGameSettings(gameId));
  const savedHalf = useStore(({ baseballGameSettings: { data, isStored } }) => (isStored ? data.half : undefined));
  return { savedHalf, placeholder };
}

interface Half {
  gameId: number;
  /** As chosen in the form. */
  half: boolean;
  savedHalf: boolean | undefined;
  /** The slice that holds the form's runs. */
  slice: 'scoreForm' | 'gameFinalScore';
  readRuns: ReadRuns;
}

/**
 * The `save` of a form that also sets which team bats first. The server then drops the runs. They come back with the same
 * save or, if the session ends before that, with the one that the user continues with.
 */
export function useSaveWithHalf(
  { actions, getState }: ScreenContext,
  { gameId, half, savedHalf, slice, readRuns }: Half,
  options: SaveOptions<unknown>,
) {
  function saveHalf() {
    actions.setBaseballGameSettingsFormData(gameId);
    actions.change('baseballGameSettings.formData.half', half);
    actions.change('baseballGameSettings.formOriginal.half', undefined); // an attempt that failed may have stored the other
    // Another scorer may have created them since, so this too can make the server drop the runs.
    return getState().baseballGameSettings.isStored
      ? actions.updateBaseballGameSettings(gameId, readRuns)
      : actions.createBaseballGameSettings(gameId, readRuns);
  }
  function saveAll() {
    actions.change(`${slice}.keepsRuns`, true);
    return [saveHalf(), options.send()];
  }
  const isChanged = half !== savedHalf;
  const send = () => (isChanged || getState()[slice].keepsRuns ? sendTogether(saveAll) : options.send());
  const { save } = useSave({ ...options, send });
  return () =>
    isChanged && savedHalf !== undefined ? confirm(t('confirmChangingTopOrBottom'), save, { danger: true }) : save();
}
