import { Form, Section } from '@/components/Form';
import { TextRow } from '@/components/fields';
import { snackbar } from '@/components/snackbar';
import { t } from '@/i18n/t';
import type { Screen } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useStore } from '@/store/kit/use';
import { shortId } from '@/utils/ids';
import { matchEmailRegex } from '@/utils/text';
import { leave } from './leave';

/** Invites people by the addresses that are typed here. There is always room for another one. */
export const AddTeamMembers: Screen = ({ actions, getState, navigator }) => {
  const ids = useStore(({ newTeamMembers }) => newTeamMembers.map(({ id }) => id));
  const isReady = useStore(({ newTeamMembers }) => newTeamMembers.some(({ email }) => matchEmailRegex(email)));
  const invite = () => {
    const typed = getState().newTeamMembers.flatMap(({ email }) => (email.trim() ? [{ email }] : []));
    const wrong = typed.find(({ email }) => !matchEmailRegex(email));
    if (wrong) return snackbar(`${t('label.wrongEmail')}: ${wrong.email}`); // else it would be left out in silence
    void actions.updateTeamMembers(typed);
    return leave(navigator, ['selectContacts']);
  };
  useTopBar({ right: isReady ? [{ text: 'doneNavButton' }] : [], onPressAction: invite });

  const makeRoom = (i: number, email: string) => {
    if (i === ids.length - 1 && matchEmailRegex(email)) actions.push('newTeamMembers', { email: '', id: shortId() });
  };
  return (
    <Form>
      <Section>
        {ids.map((id, i) => (
          <TextRow
            key={id}
            model={`newTeamMembers[${i}].email` as const}
            placeholder="email"
            keyboardType="email-address"
            autoCapitalize="none"
            autoCorrect={false}
            onChanged={(email) => makeRoom(i, email)}
          />
        ))}
      </Section>
    </Form>
  );
};
