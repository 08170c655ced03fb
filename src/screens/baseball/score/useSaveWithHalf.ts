import { confirm } from '@/components/dialogs/dialogs';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { type SaveOptions, useSave } from '@/navigation/useSave';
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
}

/**
 * `useSave` for a form that also sets which team bats first. That is saved before the rest, because the server then
 * resets the score.
 */
export function useSaveWithHalf<Data>(
  { actions, getState }: ScreenContext,
  { gameId, half, savedHalf }: Half,
  options: SaveOptions<Data>,
) {
  const form = useSave(options);
  const settings = useSave({
    keys: options.keys,
    closes: 'never',
    send() {
      const { data, isStored } = getState().baseballGameSettings;
      actions.change('baseballGameSettings.formData', { ...data, half });
      return isStored ? actions.updateBaseballGameSettings(gameId) : actions.createBaseballGameSettings(gameId);
    },
    onSaved: form.save,
  });
  function save() {
    if (half === savedHalf) return form.save();
    if (savedHalf === undefined) return settings.save();
    return confirm(t('confirmChangingTopOrBottom'), settings.save, { danger: true });
  }
  return { save, isSaving: settings.isSaving || form.isSaving };
}
