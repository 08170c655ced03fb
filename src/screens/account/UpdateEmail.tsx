import { useEffect } from 'react';
import { alert } from '@/components/ask';
import { Form, Section } from '@/components/Form';
import { TextRow } from '@/components/fields';
import { t } from '@/i18n/t';
import type { Screen } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useSave } from '@/screens/kit/useSave';
import { useStore } from '@/store/kit/use';
import { emailInput } from './inputs';
import { leaveSettings } from './save';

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
