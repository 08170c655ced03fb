/*
 * Takes a new password and saves it. The input lives in the store at `auth.user.password`:
 * `prepare` blanks it, the row edits it, `useSave` sends it, and the effect's cleanup removes it
 * so that it doesn't stay on the user object.
 */
import { useEffect } from 'react';
import { TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import type { Screen } from '@/navigation/screen';
import { useOwnForm } from '@/navigation/useOwnForm';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { passwordInput } from './credentialInputs';
import { leaveSettings } from './useProfileForm';

export const ChangePassword: Screen = (screen) => {
  const { actions, getState } = screen;
  useOwnForm(['auth.user.password'], { isDroppedOnBack: true }); // a password isn't offered again
  const { save } = useSave({
    keys: ['auth.user.password'],
    send: actions.changePassword,
    closes: 'never',
    savedMessage: 'changePasswordSuccess',
    // `closes` is 'never', so leaving after a successful save is up to this callback.
    onSaved: () => leaveSettings(screen),
  });
  useTopBar({ onPressAction: save });
  useEffect(
    () => () => {
      // Reads the state at unmounting, not at rendering, because the user may be gone by then, and
      // with it the object to remove the password from.
      if (getState().auth.user) actions.omit('auth.user', 'password');
    },
    [actions, getState],
  );
  return (
    <Form>
      <Section>
        <TextRow model="auth.user.password" placeholder="newPassword" {...passwordInput} autoComplete="new-password" />
      </Section>
    </Form>
  );
};
ChangePassword.prepare = ({ actions }) => {
  actions.change('auth.user.password', '');
};
