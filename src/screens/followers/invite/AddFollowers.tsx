/*
 * Collects addresses in rows and sends them as invitations. The rows live in the store under
 * `followers.formData`, where the fields, the top bar's button and the saving all find them.
 */
import { showSnackbar } from '@/components/feedback/snackbar';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { EmailRows } from '@/screens/shared/invitations/EmailRows';
import { useStore } from '@/store/kit/hooks';
import { rowKey } from '@/utils/ids';
import { isEmailAddress, matchEmailRegex } from '@/utils/text';

/** Invites followers by the addresses that are typed here. */
export const AddFollowers: Screen = ({ actions, getState }) => {
  const ids = useStore(({ followers }) => followers.formData.map(({ id }) => id));
  // One row with a match is enough to show the button; the other rows are checked only when it is
  // pressed.
  const isReady = useStore(({ followers }) => followers.formData.some(({ email }) => matchEmailRegex(email.trim())));
  const { save } = useSave({ keys: ['followers.formData'], send: () => actions.updateFollowers(), closes: 'atOnce' });
  const invite = () => {
    // Reads the store at the time of the press, so the check sees the latest typing.
    const typed = getState().followers.formData.map(({ email }) => email.trim());
    // Empty rows pass, so a spare one doesn't block the saving. The first wrong address does, even
    // if the others are fine.
    const wrong = typed.find((email) => email && !isEmailAddress(email));
    return wrong ? showSnackbar(`${t('label.wrongEmail')}: ${wrong}`) : save(); // it would be skipped without a message
  };
  useTopBar({ right: isReady ? [{ text: 'saveNavButton' }] : [], onPressAction: invite });

  const addRow = () => actions.push('followers.formData', { email: '', id: rowKey() });
  return <EmailRows model="followers.formData" ids={ids} onAddRow={addRow} />;
};
AddFollowers.prepare = ({ actions }) => actions.createDefaultFollowers();
