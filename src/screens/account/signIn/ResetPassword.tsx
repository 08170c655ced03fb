/*
 * Sends the reset request for the e-mail address in the credentials, the same model path as the
 * login form's, so an address typed there needn't be typed again. Cancel leads back to that form,
 * not to the first scene.
 */
import { useContext, useState } from 'react';
import { Button } from '@/components/buttons/Button';
import { TextRow } from '@/components/fields';
import { FormHostContext } from '@/navigation/useOwnForm';
import { emailInput } from '../credentialInputs';
import { FieldCard } from './FieldCard';
import type { SceneProps } from './scene';
import { standIn } from './standIn';

/** Requests a password reset mail. */
export function ResetPassword({ actions, showScene }: SceneProps) {
  // Local state, unlike the login form's store flag, so the button follows just the request
  // started here.
  const [isBusy, setBusy] = useState(false);
  const { passesChecks } = useContext(FormHostContext)!;
  const submit = async () => {
    if (isBusy || !passesChecks()) return; // the Enter key isn't disabled
    setBusy(true);
    await actions.resetPassword();
    setBusy(false);
  };
  return (
    <>
      <FieldCard>
        <TextRow
          model="credentials.email"
          placeholder="email"
          {...emailInput}
          returnKeyType="go"
          onSubmitEditing={submit}
        />
      </FieldCard>
      <Button text="reset" busy={isBusy} onPress={submit} />
      <Button type="normal" text="cancel" onPress={() => showScene('loginWithEmail')} />
      {standIn && <standIn.MailsLink />}
    </>
  );
}
