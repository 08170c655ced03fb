import type { ScreenProps } from '@/navigation/screen';
import { useRecordForm } from '@/navigation/useRecordForm';
import { useSave } from '@/navigation/useSave';

/** Fills the profile form, and returns the function that saves it. */
export function useProfileForm({ actions }: ScreenProps) {
  useRecordForm('auth', undefined, { fill: actions.setUserFormData, load: actions.fetchMeOnly });
  return useSave({ keys: ['auth.formData', 'files'], send: actions.updateUser, savedMessage: 'profileUpdated' }).save;
}

/** Goes back to the screen that opened the account settings. */
export function leaveSettings({ navigator }: ScreenProps) {
  const isOverSettings = navigator.getCurrentRoutes().at(-2)?.name === 'accountSettings';
  void navigator.popN(isOverSettings ? 2 : 1);
}
