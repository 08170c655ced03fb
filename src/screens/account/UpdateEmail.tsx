import { useContext } from 'react';
import { alert } from '@/components/dialogs/dialogs';
import { TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useOnClosed } from '@/navigation/useOnClosed';
import { FormHostContext } from '@/navigation/useOwnForm';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { emailInput } from './credentialInputs';
import { leaveSettings } from './useProfileForm';

/** Changes the e-mail address. The new one takes effect once the link in the confirmation mail is followed. */
export const UpdateEmail: Screen = (screen) => {
  const { actions, getState } = screen;
  const page = useContext(FormHostContext)!;
  const leave = () => page.whenInView(() => leaveSettings(screen));
  const { save } = useSave({
    keys: ['auth.formData.email'],
    send: actions.updateUserEmail,
    closes: 'never',
    savedMessage: () => alert(t('confirmUpdateEmailDescription'), t('confirmUpdateEmail'), leave),
  });
  useTopBar({ onPressAction: save });
  // An abandoned address must not be sent with the next change of the profile.
  useOnClosed(() => {
    const { formOriginal } = getState().auth;
    if (formOriginal) actions.change('auth.formData.email', formOriginal.email);
  });
  return (
    <Form>
      <Section>
        <TextRow model="auth.formData.email" placeholder="email" {...emailInput} />
      </Section>
    </Form>
  );
};
UpdateEmail.prepare = ({ actions, getState }) => {
  actions.change('auth.formData.email', getState().auth.user?.email);
};
