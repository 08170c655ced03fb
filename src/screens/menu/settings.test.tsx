import { act, screen, waitFor } from '@testing-library/react-native';
import { mountApp } from '../../../test/app';
import { untilQuiet } from '../../../test/faults/faultTable';

const { standIn } = globalThis;

/** Once they are open, the user's teams are loaded again. */
async function openSettings() {
  // The calls are counted before opening, so that the wait ends only with a request made since.
  // Waiting for quiet afterwards matters too: a late answer could otherwise overwrite what a test
  // sets in the store.
  const app = await mountApp();
  const callCount = standIn.calls.length;
  await app.open('settings');
  await waitFor(() => expect(standIn.calls.length).toBeGreaterThan(callCount));
  await untilQuiet();
  return app;
}
/**
 * `queryByRole` gives null when there is no such button, which the checks for absent rows need;
 * the `get` variant would throw.
 */
const button = (name: string | RegExp) => screen.queryByRole('button', { name });

test('the settings show what holds now, and a code can be entered by administrators alone', async () => {
  const { actions, getState } = await openSettings();
  expect(button(/^Account Settings.*Ann Baker/)).toBeOnTheScreen();
  expect(button('Enter Referral Code')).toBeOnTheScreen();
  const team = getState().myTeams.data[0]!;
  // Push is now off but email is untouched, so the notifications must still read "On". The role
  // changes in the same step, which takes the referral code row away.
  await act(async () => actions.setCurrentTeam({ ...team, role: 'member', pushNotification: false }));
  expect(button(/^Notification Settings.*On/)).toBeOnTheScreen();
  expect(button('Enter Referral Code')).toBeNull();
  // `team` is the copy taken before the change of role, so just the two notification flags differ
  // from the start.
  await act(async () => actions.setCurrentTeam({ ...team, pushNotification: false, emailNotification: false }));
  expect(button(/^Notification Settings.*Off/)).toBeOnTheScreen();
});

test('a row that would come late and push the others away is there at the next visit', async () => {
  const { actions, back, open } = await mountApp();
  // The programme must be unknown when the menu opens; only then does its arrival count as late.
  // The row stays hidden for this visit and appears after going back and opening the menu again.
  actions.change('referralProgram', { loaded: false });
  await open('settings');
  await act(async () => void actions.change('referralProgram', { loaded: true, data: { isActive: true } }));
  expect(button('Refer a Team')).toBeNull();
  await back();
  await open('settings');
  expect(button('Refer a Team')).toBeOnTheScreen();
});

test('whoever has no team finds the way to one in place of the settings', async () => {
  const { actions } = await openSettings();
  // The menu is already open here, so this also checks that it gives way to the welcome screen
  // without a new visit.
  await act(async () => void actions.clearMyTeams());
  expect(button('Logout')).toBeNull();
  expect(await screen.findByRole('button', { name: /Create/ })).toBeOnTheScreen();
});
