import type { ScreenProps } from '@/navigation/screen';
import { useRecordForm } from '@/navigation/useRecordForm';
import { useSave } from '@/navigation/useSave';
import { hasFileChanges } from '@/store/kit/editRecord';

/** Fills the profile form, and returns the function that saves it. */
export function useProfileForm({ actions }: ScreenProps) {
  useRecordForm('auth', undefined, { fill: actions.setUserFormData, load: actions.fetchMeOnly });
  return useSave({ keys: ['auth.formData', 'files'], send: actions.updateUser, savedText: 'profileUpdated' }).save;
}

/** Goes back to the screen that opened the account settings, or to these if the profile isn't saved there. */
export function leaveSettings({ getState, navigator }: ScreenProps) {
  const { formData, formOriginal } = getState().auth;
  const isEdited =
    hasFileChanges(getState()) ||
    (['name', 'birthday', 'gender'] as const).some((field) => formData?.[field] !== formOriginal?.[field]);
  const isOverSettings = navigator.getCurrentRoutes().at(-2)?.name === 'accountSettings';
  void navigator.popN(isOverSettings && !isEdited ? 2 : 1);
}
