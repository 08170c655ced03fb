/*
 * Collects the data of a new account and signs up with it. The rows write to signupForm in the
 * store, from which canSubmit is derived and written back. Submitting first runs the form's
 * checks, then waits for the terms, and then calls signup, which reads no arguments from here. The
 * keyboard leads through e-mail, password and name, and its Go key submits.
 */
import { useContext, useEffect, useRef } from 'react';
import { Button } from '@/components/buttons/Button';
import { TextRow } from '@/components/fields';
import { t } from '@/i18n/t';
import type { ScreenProps } from '@/navigation/screen';
import { FormHostContext } from '@/navigation/useOwnForm';
import { animateNext } from '@/platform/animateNext';
import { useStore } from '@/store/kit/hooks';
import { emailInput, passwordInput } from '../credentialInputs';
import { PersonalRows } from '../PersonalRows';
import { FieldCard } from './FieldCard';
import { isBusy, type SceneProps, selectAuthError } from './scene';

/**
 * The asterisk goes into the placeholder alone: a label "Name" is drawn as "Name *", while a
 * screen reader gets plain "Name".
 */
const required = (key: 'email' | 'password' | 'name') => ({
  placeholder: { text: `${t(key)} *` },
  accessibilityLabel: t(key),
  errors: selectAuthError,
});

export function SignUp({ actions, showScene, afterTerms, navigator }: SceneProps & Pick<ScreenProps, 'navigator'>) {
  const password = useRef<{ focus: () => void }>(null);
  const name = useRef<{ focus: () => void }>(null);
  const isSubmitting = useStore(isBusy);
  // An empty string counts as missing, so an e-mail and a password with the name '' give false.
  const canSubmit = useStore(({ signupForm }) => !!(signupForm.email && signupForm.password && signupForm.name));
  // Copies the derived value into the store whenever it changes. The void matters: React would
  // take a returned value for the effect's cleanup function.
  useEffect(() => void actions.change('signupForm.canSubmit', canSubmit), [actions, canSubmit]);
  const { passesChecks } = useContext(FormHostContext)!;
  // Checks come first, so nobody is asked to accept terms for a form that can't be sent. The
  // animation is requested inside the callback because the terms dialog may stand between the
  // press and the signup.
  const submit = () =>
    passesChecks() &&
    afterTerms(() => {
      animateNext();
      return actions.signup();
    });
  return (
    <>
      <FieldCard>
        <TextRow
          model="signupForm.email"
          {...required('email')}
          {...emailInput}
          returnKeyType="next"
          submitBehavior="submit"
          onSubmitEditing={() => password.current?.focus()}
        />
        <TextRow
          ref={password}
          model="signupForm.password"
          {...required('password')}
          {...passwordInput}
          autoComplete="new-password"
          returnKeyType="next"
          submitBehavior="submit"
          onSubmitEditing={() => name.current?.focus()}
        />
        <TextRow
          ref={name}
          model="signupForm.name"
          {...required('name')}
          autoComplete="name"
          returnKeyType="go"
          onSubmitEditing={submit}
        />
        <PersonalRows form="signupForm" errors={selectAuthError} />
      </FieldCard>
      <Button text="signup" disabled={!canSubmit} busy={isSubmitting} onPress={submit} />
      <Button type="normal" text="cancel" onPress={() => showScene(false)} />
      <Button
        type="flat"
        icon="help-outline"
        text="registrationNotes.title"
        onPress={() => navigator.showModal('registrationNotes')}
      />
    </>
  );
}
