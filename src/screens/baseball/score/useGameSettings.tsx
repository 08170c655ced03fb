import type { ReactElement } from 'react';
import type { BaseballGameSettings } from '@/api/records';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { confirm } from '@/components/dialogs/dialogs';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useSave } from '@/navigation/useSave';
import { useStore } from '@/store/kit/hooks';

/** The settings of a baseball game, or the spinner or error view to show in their place. */
export function useGameSettings({ actions }: ScreenContext, gameId: number): { settings: BaseballGameSettings; placeholder?: undefined } | { settings?: undefined; placeholder: ReactElement } {
  const load = () => actions.fetchBaseballGameSettings(gameId);
  const isOwn = useOwnRecord('baseballGameSettings', gameId, { load });
  const { data, loaded, loading, error } = useStore(s => s.baseballGameSettings);
  if (isOwn && loaded) return { settings: data };
  if (isOwn && error && !loading) return { placeholder: <ErrorView error={error} buttonText="retry" handleOnPress={load} /> };
  return { placeholder: <LoadingSpinner /> };
}

type SaveOptions = Parameters<typeof useSave>[0];
/**
 * `useSave` for a form that can also change which side bats first. That is saved first, because with it the server resets
 * the game's score.
 */
export function useSaveWithHalf({ actions, getState }: ScreenContext, gameId: number, batsFirst: boolean, options: SaveOptions) {
  const rest = useSave(options);
  const half = useSave({
    keys: options.keys,
    closes: 'never',
    send() {
      const { data, isStored } = getState().baseballGameSettings;
      actions.change('baseballGameSettings.formData', { ...data, half: batsFirst });
      return isStored ? actions.updateBaseballGameSettings(gameId) : actions.createBaseballGameSettings(gameId);
    },
    onSaved: rest.save,
  });
  function save() {
    const { data, isStored } = getState().baseballGameSettings;
    if (!isStored) return half.save();
    return data.half === batsFirst ? rest.save() : confirm(t('confirmChangingTopOrBottom'), half.save);
  }
  return { save, isSaving: half.isSaving || rest.isSaving };
}
