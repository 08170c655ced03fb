import { confirm } from '@/components/dialogs/dialogs';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { type SaveOptions, useSave } from '@/navigation/useSave';
import type { RestoreRuns } from '@/store/baseball/gameSettings';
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
  /** Counts the form's runs as typed. */
  keepRuns: () => unknown;
  /** Sends them again. */
  restoreRuns: RestoreRuns;
}

/**
 * The `save` of a form that also sets which team bats first. The server then resets the runs. They come back with the same
 * save or, if the session ends before that, with the one that the user continues with.
 */
export function useSaveWithHalf(
  { actions, getState }: ScreenContext,
  { gameId, half, savedHalf, keepRuns, restoreRuns }: Half,
  options: SaveOptions<unknown>,
) {
  function saveHalf() {
    actions.setBaseballGameSettingsFormData(gameId);
    actions.change('baseballGameSettings.formData.half', half);
    return getState().baseballGameSettings.isStored
      ? actions.updateBaseballGameSettings(gameId, restoreRuns)
      : actions.createBaseballGameSettings(gameId);
  }
  function saveAll() {
    const writes = [saveHalf(), options.send()];
    if (savedHalf !== undefined) keepRuns(); // not sooner: they send only what was typed
    return writes;
  }
  const isChanged = half !== savedHalf;
  const { save } = useSave({
    ...options,
    send: () => (isChanged ? sendTogether(saveAll) : options.send()),
  });
  return () =>
    isChanged && savedHalf !== undefined ? confirm(t('confirmChangingTopOrBottom'), save, { danger: true }) : save();
}
