/*
 * Reads which team bats first from a game's settings, and saves a form that may change it.
 * `useSavedHalf` gives the stored value or a placeholder, and the caller passes that value to
 * `useSaveWithHalf`. There it is compared with the form's choice: if they differ, the settings are
 * saved first and their `onSaved` starts the form's own save. Both hooks work on the
 * `baseballGameSettings` slice.
 */
import type { ReactElement } from 'react';
import { confirm } from '@/components/dialogs/dialogs';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { type SaveOptions, useSave } from '@/navigation/useSave';
import { only, useStore } from '@/store/kit/hooks';

type SavedHalf =
  { placeholder?: undefined; savedHalf: boolean | undefined } | { placeholder: ReactElement; savedHalf?: undefined };

/** Whether our team bats first, by the game's settings. Undefined for a game that has none yet. */
export function useSavedHalf({ actions }: ScreenContext, gameId: number): SavedHalf {
  const load = () => actions.fetchBaseballGameSettings(gameId);
  const isOwn = useOwnRecord('baseballGameSettings', gameId, { load });
  const { data, isStored, loaded, error } = useStore((s) =>
    only(s.baseballGameSettings, 'data', 'isStored', 'loaded', 'error'),
  );
  // The slice may hold another game's settings, so `isOwn` is required as well as `loaded`.
  if (isOwn && loaded) return { savedHalf: isStored ? data.half : undefined };
  if (isOwn && error) return { placeholder: <ErrorView error={error} buttonText="retry" handleOnPress={load} /> };
  return { placeholder: <LoadingSpinner /> };
}

/**
 * `useSave` for a form that also sets which team bats first. That is saved before the rest, because the server then
 * resets the score.
 */
export function useSaveWithHalf<Data>(
  { actions, getState }: ScreenContext,
  { gameId, half, savedHalf }: { gameId: number; half: boolean; savedHalf: boolean | undefined },
  options: SaveOptions<Data>,
) {
  const form = useSave(options);
  // It must not close the screen, since the form's save has yet to follow.
  const settings = useSave({
    keys: options.keys,
    closes: 'never',
    send() {
      const { data, isStored } = getState().baseballGameSettings;
      // Spreads the stored settings, so that only `half` changes.
      actions.change('baseballGameSettings.formData', { ...data, half });
      return isStored ? actions.updateBaseballGameSettings(gameId) : actions.createBaseballGameSettings(gameId);
    },
    onSaved: form.save,
  });
  function save() {
    if (half === savedHalf) return form.save();
    // With `savedHalf` undefined nothing is asked. With true saved and false chosen, the settings
    // are saved only once confirmed.
    return savedHalf === undefined ? settings.save() : confirm(t('confirmChangingTopOrBottom'), settings.save);
  }
  return { save, isSaving: settings.isSaving || form.isSaving };
}
