import { useState } from 'react';
import { Button } from '@/components/Button';
import { TextRow } from '@/components/fields';
import { emailInput } from '../inputs';
import { Fields } from './Fields';
import type { SceneProps } from './scene';
import { standIn } from './standIn';

/** Requests a password reset mail. */
export function ResetPassword({ actions, go }: SceneProps) {
  const [isBusy, setBusy] = useState(false);
  const submit = async () => {
    setBusy(true);
    await actions.resetPassword();
    setBusy(false);
  };
  return (
    <>
      <Fields>
        <TextRow
          model="credentials.email"
          placeholder="email"
          {...emailInput}
          returnKeyType="go"
          onSubmitEditing={submit}
        />
      </Fields>
      <Button text="reset" busy={isBusy} onPress={submit} />
      <Button type="normal" text="cancel" onPress={() => go('loginWithEmail')} />
      {standIn && <standIn.Mails />}
    </>
  );
}
