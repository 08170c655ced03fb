import { act, screen, waitFor } from '@testing-library/react-native';
import { get } from '@/api/rest';
import { storage } from '@/api/storage';
import { signInWithFacebook } from '@/platform/facebookSignIn';
import { mountApp } from '../../../test/app';
import { untilQuiet } from '../../../test/faults/faultTable';

// Declared available so that the button is shown. The function returns nothing by itself, so a
// test that presses the button has to give it an answer first.
jest.mock('@/platform/facebookSignIn', () => ({ isFacebookSignInAvailable: true, signInWithFacebook: jest.fn() }));

const { standIn } = globalThis;
const { store } = standIn;
const asked = (call: RegExp) => standIn.calls.filter((one) => call.test(one)).length;
const button = (name: string | RegExp) => screen.getByRole('button', { name });

test('somebody new gets from the first launch to an account, and to the way to a team', async () => {
  await storage.delete('launchApp');
  await storage.delete('agreedWithTermsOfService');
  const { user } = await mountApp({ as: null });
  await user.press(await screen.findByRole('button', { name: 'Close' })); // the walkthrough
  expect(await storage.get('launchApp')).toEqual({ launched: true });

  await user.press(await screen.findByRole('button', { name: 'Sign Up with Email' }));
  expect(button('Sign Up')).toBeDisabled();
  await user.type(screen.getByLabelText('Email'), 'ann@example.com');
  await user.type(screen.getByLabelText('Password'), 'short');
  await user.type(screen.getByLabelText('Name'), 'Nora New');
  await user.press(button('Sign Up'));
  // Nothing may be sent before the terms are agreed to. The complaints about address and password
  // come after "Agree".
  expect(asked(/confirmEmail/)).toBe(0);
  await user.press(await screen.findByRole('button', { name: 'Agree' }));
  await screen.findByText('This e-mail address already has an account.');
  await screen.findByText('Use at least 8 characters.');

  await user.clear(screen.getByLabelText('Email'));
  await user.type(screen.getByLabelText('Email'), 'nora@example.com');
  // Added to what is still in the field: 'short' has 5 characters and is refused, 'short but long'
  // has 14. The sign-in below uses the joined text.
  await user.type(screen.getByLabelText('Password'), ' but long');
  await user.press(button('Sign Up'));
  await screen.findByText('Thanks for signing up!');
  // Follows the link of the confirmation mail, found by its key, before the first sign-in.
  await fetch(`http://localhost/mails/${store.find('mails', { to: 'nora@example.com' })!.key}`);

  await user.press(button('Close'));
  await user.type(screen.getByLabelText('Email'), 'nora@example.com');
  // Submits from the keyboard, without a press on "Log In".
  await user.type(screen.getByLabelText('Password'), 'short but long', { submitEditing: true });
  await screen.findByText('Nora New');
  await user.press(button('Create Team'));
  expect(await screen.findByText('Please enter team name.')).toBeOnTheScreen();
});

test('a refused or lost sign-in says why and keeps what was typed', async () => {
  const { user, getState } = await mountApp({ as: null });
  await user.press(await screen.findByRole('button', { name: 'Log In with Email' }));
  // The blank at the end stays in the field throughout, and the last attempt must succeed in spite
  // of it.
  await user.type(screen.getByLabelText('Email'), 'ann@example.com ');
  await user.type(screen.getByLabelText('Password'), 'dem');
  await user.press(button('Log In'));
  await screen.findByText('The e-mail address or the password is wrong.');
  const reconnect = standIn.cutLine();
  await user.press(button('Log In'));
  await screen.findByText('Network request failed');
  reconnect();
  // Only the next login gets this status; the one after it is answered normally again.
  standIn.refuseNext(/login/, 503);
  await user.press(button('Log In'));
  await screen.findByText('An error occurred, please try again later.');
  // Completes the 'dem' typed at the start to 'demo'. That works only if three failures in a row
  // have left both fields as they were.
  await user.type(screen.getByLabelText('Password'), 'o');
  await user.press(button('Log In'));
  await waitFor(() => expect(getState().currentTeam.name).toBe('Alder Park Comets'));
});

const facebookIdentity = { idStr: 'new', accessToken: 'x', expirationDate: '2030-01-01T00:00:00Z' };

/** With an identity that has no account yet. */
async function fillInSocialSignUp() {
  const { user, actions } = await mountApp({ as: null });
  await screen.findByRole('button', { name: 'Sign Up with Email' });
  // Calls the action directly, so the mocked sign-in isn't needed. No account has this identity,
  // and the sign-up form opens instead.
  await act(() => actions.fblogin(facebookIdentity));
  await user.type(await screen.findByLabelText('Email'), 'finn@example.com');
  await user.type(screen.getByLabelText('Name'), 'Finn');
  await user.type(screen.getByLabelText('Password'), 'long enough');
  return user;
}

test('without an account at Facebook’s friend the sign-up begins, and its terms can be turned down', async () => {
  await storage.delete('agreedWithTermsOfService');
  const user = await fillInSocialSignUp();
  await user.press(button('Sign Up'));
  // The form has a "Cancel" of its own, so the last one found is taken, which belongs to the
  // question about the terms.
  await user.press((await screen.findAllByRole('button', { name: 'Cancel' })).at(-1)!);
  expect(asked(/fblink/)).toBe(0);
  await user.press(button('Sign Up'));
  await user.press(await screen.findByRole('button', { name: 'Agree' }));
  await screen.findByText('Finn');
  expect(store.find('users', { facebook: 'new' })).toMatchObject({ name: 'Finn' });
  const reply = standIn.holdNext(/logout/);
  await user.press(button('Logout'));
  // Lets the app settle while the logout is still unanswered, so that the missing button isn't
  // just one that hasn't been drawn yet.
  await untilQuiet();
  expect(screen.queryByRole('button', { name: 'Log In with Email' })).toBeNull(); // the reply would end the next session
  await act(async () => reply());
  await screen.findByRole('button', { name: 'Sign Up with Email' });
});

test('who taps "Sign Up" again after a lost reply is let in by the identity that the account was made with', async () => {
  await storage.save('agreedWithTermsOfService', { agreed: true });
  const user = await fillInSocialSignUp();
  // The account is made although the app sees a failure, so the next attempt meets an address that
  // is already taken.
  standIn.failNext(/fblink/, 'replyLost');
  await user.press(button('Sign Up'));
  await screen.findByText('Network request failed');

  const signUpAs = async (email: string) => {
    await user.clear(screen.getByLabelText('Email'));
    await user.type(screen.getByLabelText('Email'), email);
    await user.press(button('Sign Up'));
  };
  await signUpAs('ann@example.com'); // somebody else isn't
  await screen.findByText('This e-mail address already has an account.');
  await signUpAs('finn@example.com');
  await screen.findByText('Welcome to Kolvane');
  // The repeated sign-up led into the account from the first attempt and made no second one.
  expect(store.where('users', { email: 'finn@example.com' })).toHaveLength(1);
});

test('an identity whose sign-up was cancelled isn’t linked to the next account', async () => {
  await storage.save('agreedWithTermsOfService', { agreed: true });
  const user = await fillInSocialSignUp();
  await user.press(button('Cancel'));
  await user.press(button('Sign Up with Email'));
  // Address and name aren't typed again: they stay from the cancelled form, and only the identity
  // must be dropped.
  await user.type(screen.getByLabelText('Password'), 'long enough');
  await user.press(button('Sign Up'));
  await screen.findByText('Thanks for signing up!');
  expect(store.find('users', { email: 'finn@example.com' })).toMatchObject({ facebook: '', confirmed: false });
});

test('Facebook’s late answer moves nobody; after it has failed, a sign-up with Apple is linked to that', async () => {
  await storage.save('agreedWithTermsOfService', { agreed: true });
  const { user, actions } = await mountApp({ as: null });
  // Going to the e-mail page and back is enough to count as having turned to something else.
  const turnToEmail = async () => {
    await user.press(await screen.findByRole('button', { name: 'Log In with Email' }));
    await user.press(button('Cancel'));
  };
  await turnToEmail();
  const { promise, resolve } = Promise.withResolvers<typeof facebookIdentity>();
  // The first press gets the promise that the test resolves later, the second an identity at once.
  jest.mocked(signInWithFacebook).mockReturnValueOnce(promise).mockResolvedValueOnce(facebookIdentity);
  await user.press(await screen.findByRole('button', { name: /Facebook/ }));
  expect(button(/Facebook/)).toBeBusy();
  await turnToEmail();
  await act(async () => resolve(facebookIdentity));
  // The identity arrived after the user had moved on, so it isn't even sent to the server.
  expect(asked(/fblogin/)).toBe(0);

  // Now the identity is in time but its login fails. The Apple sign-up that follows must not carry
  // it along, as the last assertion checks.
  standIn.failNext(/fblogin/, 'offline');
  await user.press(button(/Facebook/));
  await screen.findByText('Network request failed');
  const apple = { idStr: 'apple', email: 'finn@example.com', name: 'Finn', idToken: '', authCode: '', nonce: '' };
  await act(() => actions.appleLogin(apple));
  await user.type(await screen.findByLabelText('Password'), 'long enough');
  await user.press(button('Sign Up'));
  await screen.findByText('Welcome to Kolvane');
  expect(store.find('users', { email: 'finn@example.com' })).toMatchObject({ facebook: '', apple: 'apple' });
});

test('whoever turns to something else while a slow request of the sign-in page is sent isn’t signed in by its late reply', async () => {
  await storage.save('agreedWithTermsOfService', { agreed: true });
  const user = await fillInSocialSignUp();
  // Holds the reply, presses, and leaves only once the request is counted, so that it is truly
  // under way. The reply is then released and the app left to settle. The count must be exactly 1,
  // so each pattern can be used once in this test.
  const leaveWhileSending = async (call: RegExp, name: string, leave = 'Cancel') => {
    const reply = standIn.holdNext(call);
    await user.press(button(name));
    await waitFor(() => expect(asked(call)).toBe(1));
    await user.press(button(leave));
    await act(async () => reply());
    await untilQuiet();
  };
  await leaveWhileSending(/fblink/, 'Sign Up');
  await user.press(button('Log In with Email'));
  await user.type(screen.getByLabelText('Email'), 'ann@example.com');
  await user.type(screen.getByLabelText('Password'), 'demo');
  // The slash matters: fillInSocialSignUp has already called fblogin, which a bare 'login' would
  // count too.
  await leaveWhileSending(/\/login/, 'Log In', 'Forgot Password?');
  await leaveWhileSending(/requestPasswordReset/, 'Reset');
  expect(screen.getByLabelText('Email')).toHaveDisplayValue('ann@example.com');
  expect(button('Log In')).toBeEnabled();
  // Asks the server itself: 401 shows that none of the three late replies has left a session
  // behind.
  expect((await get('users/me')).status).toBe(401);
});
