/*
 * Shows the e-mail and password rows and logs in with what they hold. The rows write to the paths
 * in their model props, so submit hands no values to postLogin. The keyboard leads from the e-mail
 * row to the password row, whose Go key runs the same submit as the button.
 */
import { useRef } from 'react';
import { Button } from '@/components/Button';
import { TextRow } from '@/components/fields';
import { animateNext } from '@/platform/animateNext';
import { useStore } from '@/store/kit/use';
import { emailInput, passwordInput } from '../inputs';
import { Fields } from './Fields';
import { isBusy, type SceneProps } from './scene';
import { standIn } from './standIn';

export function LogIn({ actions, go }: SceneProps) {
  // Null until the password row has mounted, hence the optional call in the e-mail row's handler.
  const password = useRef<{ focus: () => void }>(null);
  // Read from the store, so submit needn't await the login to show progress.
  const isSubmitting = useStore(isBusy);
  const submit = () => {
    animateNext();
    void actions.postLogin();
  };
  return (
    <>
      <Fields>
        <TextRow
          model="credentials.email"
          placeholder="email"
          {...emailInput}
          returnKeyType="next"
          submitBehavior="submit"
          onSubmitEditing={() => password.current?.focus()}
        />
        <TextRow
          ref={password}
          model="credentials.password"
          placeholder="password"
          {...passwordInput}
          autoComplete="current-password"
          returnKeyType="go"
          onSubmitEditing={submit}
        />
      </Fields>
      <Button text="login" busy={isSubmitting} onPress={submit} />
      <Button type="normal" text="cancel" onPress={() => go(false)} />
      <Button type="flat" icon="help-outline" text="forgotPassword" onPress={() => go('resetPassword')} />
      {standIn && <standIn.Accounts actions={actions} />}
    </>
  );
}
