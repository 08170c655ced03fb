import { act, screen, waitFor } from '@testing-library/react-native';
import { mountApp } from '../../../test/app';

const { standIn } = globalThis;
const { store } = standIn;
/**
 * Looked up anew at each use, so an assertion sees the row as it is by then and not a copy from
 * the start of the test.
 */
const ann = () => store.get('users', store.find('members', { number: '7' })!.userId)!;
const asked = (call: RegExp) => standIn.calls.filter((one) => call.test(one)).length;

async function openSettings() {
  const app = await mountApp();
  const { press } = app;
  // Presses a button of a dialog and waits until it is gone, so that the next step doesn't meet
  // the dialog still open.
  const answer = async (name: string) => {
    await press(name);
    await waitFor(() => expect(screen.queryByRole('button', { name })).toBeNull());
  };
  // Replaces what the field holds: it is cleared first, as typing alone would add to the old text.
  const type = async (label: string, text: string) => {
    await app.user.clear(await screen.findByLabelText(label));
    await app.user.type(screen.getByLabelText(label), text);
  };
  const openAccount = () => press(/^Account Settings/);
  await app.open('settings');
  return { ...app, answer, type, openAccount };
}

test('the profile is saved once, without blanks around the name and without the photo that another form has left', async () => {
  const { actions, press, type, openAccount } = await openSettings();
  // The file is read before the account page opens, so it is already in the app when the profile
  // is saved. The last assertion looks for its name in the profile's image.
  await act(() => actions.readFile({ path: 'data:image/png;base64,aGk=', filename: 'plan.png', mime: 'image/png' }));
  await openAccount();
  expect(screen.queryByRole('button', { name: 'SAVE' })).toBeNull();
  await type('Name', '');
  await press('SAVE');
  expect(await screen.findByRole('alert')).toHaveTextContent('Enter your name.');
  await type('Name', '  Ann Bakerson ');
  // The slow reply leaves time to see the button disabled while the save is under way.
  standIn.slowNext(/PUT .*users/, 300);
  await press('SAVE');
  expect(screen.getByRole('button', { name: 'SAVE' })).toBeDisabled();
  await screen.findByText('Profile successfully updated');
  await screen.findByRole('button', { name: /^Account Settings.*Ann Bakerson/ });
  // One request carried the empty name and was refused, the other saved the name; the disabled
  // button allowed no third.
  expect(asked(/PUT .*users/)).toBe(2);
  expect(ann()).toMatchObject({ name: 'Ann Bakerson', profileImage: expect.not.stringContaining('plan') });
});

test('a new address waits for its confirmation; one that was given up goes nowhere', async () => {
  const { press, answer, type, openAccount, getState } = await openSettings();
  await openAccount();
  await press('Update Email');
  await type('Email', 'bob@example.com');
  await press('SAVE');
  await screen.findAllByText('This e-mail address already has an account.');
  expect(screen.getByLabelText('Email')).toHaveDisplayValue('bob@example.com');
  await press('Back');
  // The page must really be closed before it is opened again, or the old error could still be
  // there for a different reason.
  await waitFor(() => expect(getState().auth.underEditing).toBe(false));

  await press('Update Email');
  expect(screen.queryByText('This e-mail address already has an account.')).toBeNull();
  await type('Email', 'ann@bakers.example');
  await press('SAVE');
  await screen.findByText("We've sent you a confirmation email.");
  await answer('OK');
  await screen.findByRole('heading', { name: 'Settings' });
  // The confirmation link wasn't followed, so the account keeps its old address.
  expect(ann().email).toBe('ann@example.com');
});

test.each([
  ['"Retry"', 'offline'],
  ['a save that takes long', undefined],
] as const)('who has left the page is told of the confirmation mail too, after %s', async (_, fault) => {
  const { back, press, answer, type, openAccount } = await openSettings();
  await openAccount();
  await press('Update Email');
  await type('Email', 'ann@bakers.example');
  // With a fault, the held request fails once it is released and "Retry" has to send it again.
  // Without one it merely arrives after the page was left.
  if (fault) standIn.failNext(/PUT .*email/, fault);
  const release = standIn.holdNext(/PUT .*email/);
  await press('SAVE');
  await back();
  release();
  if (fault) await press('Retry');
  await screen.findByText("We've sent you a confirmation email.");
  await answer('OK');
  await screen.findByRole('button', { name: 'Update Email' }); // the page in view stays
});

test('a password is saved as it was typed; one that was not taken stays in its field, and nowhere else', async () => {
  const { press, type, openAccount, getState } = await openSettings();
  await openAccount();
  await press('Change Password');
  await type('New Password', 'secret');
  await press('SAVE');
  await screen.findAllByText('Use at least 8 characters.');
  // Unlike failNext, this keeps the connection down until reconnect is called.
  const reconnect = standIn.cutLine();
  await press('SAVE');
  await screen.findByText('Network request failed');
  reconnect();
  expect(screen.getByLabelText('New Password')).toHaveDisplayValue('secret');
  await press('Back');
  // The whole state is searched as text, so a password left in any slice would be found.
  await waitFor(() => expect(JSON.stringify(getState())).not.toContain('secret'));

  await press('Change Password');
  // The blanks at both ends must survive here, whereas the profile's name loses them.
  await type('New Password', ' secret enough ');
  // The server makes the change and only its reply is lost, yet the page has to report success.
  standIn.failNext(/PUT .*changePassword/, 'replyLost'); // nobody may think that the old one still holds
  await press('SAVE');
  await screen.findByText('Password successfully changed');
  await screen.findByRole('heading', { name: 'Settings' });
  expect(ann().password).toBe(' secret enough ');
});

test('"Retry" saves the profile, and not the password that is being typed by then', async () => {
  const { press, type, openAccount } = await openSettings();
  // Remembered before anything is typed, to compare with after the retry.
  const { password } = ann();
  await openAccount();
  await type('Name', 'Ann Bakerson');
  standIn.failNext(/PUT .*users/, 'offline');
  await press('SAVE');
  // The failed save is still open to "Retry" while another page of the same settings is being
  // filled in.
  await press('Change Password');
  await type('New Password', 'half of a secret');
  await press('Retry');
  await waitFor(() => expect(ann()).toMatchObject({ name: 'Ann Bakerson', password }));
  expect(screen.getByLabelText('New Password')).toHaveDisplayValue('half of a secret');
});

test('a profile that is not saved yet can be continued after a change of the address', async () => {
  const { press, answer, type, openAccount } = await openSettings();
  await openAccount();
  await type('Name', 'Ann Bakerson');
  await press('Update Email');
  await type('Email', 'ann@bakers.example');
  await press('SAVE');
  await answer('OK');
  // The change of address has led out of the settings, and the profile form left on the way is
  // taken up again with its typed name.
  await press('Continue');
  await press('SAVE');
  await screen.findByText('Profile successfully updated');
  // The name is saved, but the address still waiting for confirmation isn't sent along with it.
  expect(ann()).toMatchObject({ name: 'Ann Bakerson', email: 'ann@example.com' });
});

test('an account is deleted after two questions, and the app begins anew', async () => {
  const { press, answer, openAccount } = await openSettings();
  // Taken beforehand, so that the check for the missing row doesn't depend on the member that
  // ann() goes through.
  const { id } = ann();
  await openAccount();
  await press('Delete Account');
  await press('Delete');
  await answer('Cancel');
  expect(asked(/DELETE .*users/)).toBe(0);
  standIn.failNext(/GET .*users.me/, 'offline', /GET .*users.me/);
  await press('Delete');
  await answer('OK');
  await screen.findByText('Your account was not deleted.');
  // This time the account is deleted but the reply is lost, so the app can't be sure and says so.
  // The row is already gone when the message appears, and the next attempt ends at the sign-in
  // page.
  standIn.failNext(/DELETE .*users/, 'replyLost', /GET .*users.me/);
  await press('Delete');
  await answer('OK');
  await screen.findByText('It isn’t certain whether your account was deleted.');
  expect(store.get('users', id)).toBeUndefined();
  await press('Delete');
  await answer('OK');
  await screen.findByRole('button', { name: 'Log In with Email' });
  expect(screen.queryByText(/account was/)).toBeNull();
});

test('whose session expires while the connection is bad isn’t told that the account is gone', async () => {
  const { press, answer, openAccount } = await openSettings();
  await openAccount();
  await press('Delete Account');
  standIn.failNext(/GET .*users.me/, 'offline');
  // Only the session is removed and the account stays, so the two messages expected below are that
  // it wasn't deleted and that the session has ended.
  store.remove('sessions', { userId: ann().id });
  await press('Delete');
  await answer('OK');
  await screen.findByRole('button', { name: 'Log In with Email' });
  expect(await screen.findByText('Your account was not deleted.')).toBeVisible();
  expect(screen.getByText(/session has ended/)).toBeVisible();
  expect(ann()).toBeDefined();
});

test('for a coupon the user and the team tell what is still missing', async () => {
  // One required value is blanked for the user and one for the team, so both pages have something
  // to ask and neither shows its button at first.
  store.update('users', ann(), { gender: '' });
  store.update('teams', store.rows('teams')[0]!, { ageGroup: '' });
  const { getState, press, open } = await openSettings();
  await open('coupon');
  await open('questionnaireUser');
  expect(screen.queryByRole('button', { name: 'NEXT' })).toBeNull();
  await press(/^Gender/);
  await press('Female');
  await press('NEXT');
  await screen.findByRole('heading', { name: 'Questionnaire(2/2)' });
  expect(screen.queryByRole('button', { name: 'SEND' })).toBeNull();
  await press(/^Age Group/);
  await press('Adult');
  await press('SEND');
  // Sending takes away both questionnaire pages, and the missing "Continue" shows that neither
  // form was left behind unfinished.
  await waitFor(() => expect(getState().route.names.at(-1)).toBe('coupon'));
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
  expect(ann().gender).toBe('female');
  expect(getState().currentTeam.ageGroup).toBe('adult');
});
