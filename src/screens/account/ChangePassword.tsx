import { useEffect } from 'react';
import { Form, Section } from '@/components/Form';
import { TextRow } from '@/components/fields';
import type { Screen } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useSave } from '@/screens/kit/useSave';
import { useStore } from '@/store/kit/use';
import { passwordInput } from './inputs';
import { leaveSettings } from './save';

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
