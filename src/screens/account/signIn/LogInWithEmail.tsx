/*
 * Logs in with an e-mail address and a password once the form's checks pass. The rows fill the
 * credentials by their model paths, and postLogin is called without arguments. Progress comes back
 * through the store, not through the promise, which submit drops.
 */
import { useContext, useRef } from 'react';
import { Button } from '@/components/buttons/Button';
import { TextRow } from '@/components/fields';
import { FormHostContext } from '@/navigation/useOwnForm';
import { animateNext } from '@/platform/animateNext';
import { useStore } from '@/store/kit/hooks';
import { emailInput, passwordInput } from '../credentialInputs';
import { FieldCard } from './FieldCard';
import { isBusy, type SceneProps } from './scene';
import { standIn } from './standIn';

export function LogInWithEmail({ actions, showScene }: SceneProps) {
  const password = useRef<{ focus: () => void }>(null);
  const isSubmitting = useStore(isBusy);
  // The scene has to be rendered below a provider of this context: with a null value the
  // destructuring would throw on the first render.
  const { passesChecks } = useContext(FormHostContext)!;
  const submit = () => {
    // The check sits here and not in the button, because the password row's Go key also calls
    // submit.
    if (!passesChecks()) return;
    animateNext();
    void actions.postLogin();
  };
  return (
    <>
      <FieldCard>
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
      </FieldCard>
      <Button text="login" busy={isSubmitting} onPress={submit} />
      <Button type="normal" text="cancel" onPress={() => showScene(false)} />
      <Button type="flat" icon="help-outline" text="forgotPassword" onPress={() => showScene('resetPassword')} />
      {standIn && <standIn.DemoAccounts actions={actions} />}
    </>
  );
}
