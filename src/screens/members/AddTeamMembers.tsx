/*
 * Collects addresses in rows that live in the store's `newTeamMembers` and sends them as
 * invitations. `prepare` puts three blank rows there, `EmailRows` gets their ids, and the screen
 * reads the typed text back from the store. Pressing the top bar's button checks the addresses
 * first, and the save starts when none is wrong.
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
import { closeWithParent } from './closeWithParent';

/** Invites people by the addresses that are typed here. */
export const AddTeamMembers: Screen = ({ actions, getState, navigator }) => {
  const ids = useStore(({ newTeamMembers }) => newTeamMembers.map(({ id }) => id));
  // One plausible address is enough to show the button. The stricter look at the other rows waits
  // for the press.
  const isReady = useStore(({ newTeamMembers }) => newTeamMembers.some(({ email }) => matchEmailRegex(email)));
  const typedAddresses = () =>
    [...new Set(getState().newTeamMembers.map(({ email }) => email.trim()))].flatMap((email) =>
      email ? { email } : [],
    );
  const { save } = useSave({
    keys: ['teamMembers', 'newTeamMembers'],
    send: () => actions.updateTeamMembers(typedAddresses()),
    closes: 'atOnce',
    isApart: true,
  });
  const invite = () => {
    // `find` stops at the first wrong address, so several mistakes are reported one press at a
    // time.
    const wrong = typedAddresses().find(({ email }) => !isEmailAddress(email));
    if (wrong) return showSnackbar(`${t('label.wrongEmail')}: ${wrong.email}`); // the server would skip it without a message
    return closeWithParent(navigator, save, ['selectContacts']);
  };
  useTopBar({ right: isReady ? [{ text: 'doneNavButton' }] : [], onPressAction: invite });

  const addRow = () => actions.push('newTeamMembers', { email: '', id: rowKey() });
  return <EmailRows model="newTeamMembers" ids={ids} onAddRow={addRow} />;
};
AddTeamMembers.prepare = ({ actions }) =>
  actions.change(
    'newTeamMembers',
    Array.from({ length: 3 }, () => ({ email: '', id: rowKey() })),
  );
