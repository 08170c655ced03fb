import { useEffect } from 'react';
import { alert } from '@/components/dialogs/dialogs';
import { TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useStore } from '@/store/kit/hooks';
import { emailInput } from './credentialInputs';
import { leaveSettings } from './useSaveProfile';

/** Changes the e-mail address. The new one takes effect once the link in the confirmation mail is followed. */
export const UpdateEmail: Screen = (screen) => {
  const { actions, getState } = screen;
  const isBusy = useStore(({ auth }) => !!(auth.loading || auth.updating));
  const { save } = useSave({
    keys: ['auth.formData.email'],
    send: actions.updateUserEmail,
    closes: 'never',
    onSaved: () => alert(t('confirmUpdateEmailDescription'), t('confirmUpdateEmail'), () => leaveSettings(screen)),
  });
  useTopBar({ onPressAction: save });
  // An abandoned address must not be sent with the next change of the profile.
  useEffect(
    () => () => {
      const { formData, user } = getState().auth;
      if (formData && user) actions.change('auth.formData.email', user.email);
    },
    [actions, getState],
  );
  return (
    <Form busy={isBusy}>
      <Section>
        <TextRow model="auth.formData.email" placeholder="email" {...emailInput} />
      </Section>
    </Form>
  );
};
