import type { ScreenProps } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';

export const useSaveProfile = ({ actions }: ScreenProps) =>
  useSave({ keys: ['auth.formData', 'files'], send: actions.updateUser, savedText: 'profileUpdated' });

/** Goes back to the screen that opened the account settings. */
export function leaveSettings({ navigator }: ScreenProps) {
  const isOverSettings = navigator.getCurrentRoutes().at(-2)?.name === 'accountSettings';
  void navigator.popN(isOverSettings ? 2 : 1);
}
