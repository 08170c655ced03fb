import { messageOf } from '@/api/errors';
import { snackbar } from '@/components/snackbar';
import type { ScreenProps } from '@/screens/kit/screen';
import { unshownOf } from './refusals';

type Saving = Pick<ScreenProps, 'getState' | 'navigator' | 'route'>;

const isOpen = ({ navigator, route }: Saving) => navigator.getCurrentRoutes().some(({ name }) => name === route.name);

/** Sends a change of the account, and tells whether it was saved. What the form's fields don't show of a refusal is said. */
export async function saves(screen: Saving, send: () => Promise<unknown>, ...fields: readonly string[]) {
  await send();
  const { updated, error } = screen.getState().auth;
  const unshown = unshownOf(error, ...fields);
  if (unshown && isOpen(screen)) snackbar(messageOf(unshown)); // of a closed screen the app tells by itself
  return !!updated;
}

export async function saveProfile(screen: Saving & Pick<ScreenProps, 'actions'>) {
  if (!(await saves(screen, screen.actions.updateUser, 'name', 'birthday', 'gender'))) return;
  snackbar('profileUpdated');
  void screen.navigator.pop();
}

/** From a page of the account settings back to where those were opened. */
export function leaveSettings({ navigator, route }: Saving) {
  if (navigator.getCurrentRoutes().at(-1)?.name === route.name) void navigator.popN(2);
}
