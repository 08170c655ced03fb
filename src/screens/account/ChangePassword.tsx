import { useEffect } from 'react';
import { TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useStore } from '@/store/kit/hooks';
import { passwordInput } from './credentialInputs';
import { leaveSettings } from './useSaveProfile';

export const ChangePassword: Screen = (screen) => {
  const { actions, getState } = screen;
  const isBusy = useStore(({ auth }) => !!(auth.loading || auth.updating));
  const { save } = useSave({
    keys: ['auth.user.password'],
    send: actions.changePassword,
    closes: 'never',
    savedText: 'changePasswordSuccess',
    onSaved: () => leaveSettings(screen),
  });
  useTopBar({ onPressAction: save });
  useEffect(
    () => () => {
      if (getState().auth.user) actions.omit('auth.user', 'password');
    },
    [actions, getState],
  );
  return (
    <Form busy={isBusy}>
      <Section>
        <TextRow model="auth.user.password" placeholder="newPassword" {...passwordInput} autoComplete="new-password" />
      </Section>
    </Form>
  );
};
