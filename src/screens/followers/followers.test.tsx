import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { mountApp } from '../../../test/app';
import { addCandidate, addFollower } from '../../../test/seedFollowers';

const { standIn } = globalThis;
const { store } = standIn;

async function openApp(as?: string) {
  const app = await mountApp({ as });
  const counts = () => {
    const team = app.getState().currentTeam;
    return [team.followersCount, team.followerApplicationsCount, team.followerInvitationsCount];
  };
  // The expected numbers are followers, applications and invitations, in this order. They are
  // waited for, as the team's record may be updated later than the lists.
  return { ...app, hasCounts: (...expected: number[]) => waitFor(() => expect(counts()).toEqual(expected)) };
}
const isGone = (text: string | RegExp) => waitFor(() => expect(screen.queryByText(text)).toBeNull());
const followerNames = () => store.rows('followers').map(({ name }) => name);

// The first test, as a later one would find what this user has read before.
test('the followers wait for the suggestions, which would push them away', async () => {
  addFollower('Rosa Baker');
  addCandidate('suggestion', 'Ned Fox');
  const { open } = await openApp();
  // Has to be set before the screen opens, or the request would already have been answered.
  const answer = standIn.holdNext(/fetchFollowerSuggestions/);
  await open('followers');
  await waitFor(() => expect(standIn.calls.join()).toMatch(/fetchFollowerList/));
  // The followers' request has been sent and isn't held. The 50 ms give its reply time to arrive;
  // without them the missing name would prove nothing.
  await act(() => new Promise((done) => setTimeout(done, 50)));
  expect(screen.queryByText('Rosa Baker')).toBeNull();
  answer();
  await screen.findByText('Rosa Baker');
  expect(screen.getByText('Ned Fox')).toBeOnTheScreen();
});

test('the followers stay in view while the suggestions, which have failed to load, load again', async () => {
  addFollower('Rosa Baker');
  addCandidate('suggestion', 'Ned Fox');
  // Uses a different user from the test before, whose suggestions have been read already. The
  // failed load thus has no earlier rows to fall back on.
  const { open, press } = await openApp('lee@example.com');
  standIn.failNext(/fetchFollowerSuggestions/, 'offline');
  await open('followers');
  await screen.findByText('Rosa Baker');
  const answer = standIn.holdNext(/fetchFollowerSuggestions/);
  await press('Retry');
  // Checked while the second request is still held, which is the moment when waiting for the
  // suggestions could hide the followers again.
  expect(screen.getByText('Rosa Baker')).toBeOnTheScreen();
  await act(async () => answer());
  await screen.findByText('Ned Fox');
});

test('an administrator answers requests and removes a follower; lists and counts follow', async () => {
  // The empty name makes the row fall back to the username, which is looked for below.
  addFollower('', { username: 'rosa01' });
  addCandidate('application', 'Vic Stone', { bio: 'I umpire.' });
  addCandidate('application', 'Wes Young');
  addCandidate('invitation', 'Tess Long');
  const { open, back, press, hasCounts } = await openApp();
  await open('followers');
  // Two applications and one invitation make 3.
  await screen.findByText('Follower Candidates(3)');
  expect(screen.getByText('rosa01')).toBeOnTheScreen();

  // The label names one candidate and counts the other two.
  await press(/Vic Stone.*\+2/);
  await screen.findByText('Follower Requests(2)');
  await press(/^Vic Stone/);
  await screen.findByText('I umpire.');
  // The slow reply leaves time to check the page while the approval is under way.
  standIn.slowNext(/approveFollowerApplication/, 200);
  await press('Approve');
  // Both buttons have to go at the first press, or the same request could be answered twice.
  for (const name of ['Approve', 'Disapprove']) expect(screen.queryByRole('button', { name })).toBeNull();
  await screen.findByText('Follower Requests(1)');
  // Vic has moved from the applications to the followers: 1 + 1 = 2 followers and 2 - 1 = 1
  // application, with the invitation untouched.
  await hasCounts(2, 1, 1);

  await press(/^Wes Young/);
  await press('Disapprove');
  await screen.findByText('Invitees(1)');
  // The heading of a group goes with its last row.
  await isGone(/Follower Requests/);
  await back();
  await screen.findByText('Followers(2)');
  await screen.findByText('Follower Candidates(1)');

  await press(/^Vic Stone/);
  await press('Remove from Follower');
  await press('OK');
  await screen.findByText('Followers(1)');
  // Removing Vic leaves the follower without a name and the one invitation.
  await hasCounts(1, 0, 1);
});

test('lists that were read stay on a dead line; one "Retry" brings all up to date', async () => {
  addFollower('Rosa Baker');
  addCandidate('application', 'Vic Stone');
  addCandidate('suggestion', 'Ned Fox');
  const { open, back } = await openApp();
  await open('followers');
  await screen.findByText('Vic Stone');
  await back();
  const reconnect = standIn.cutLine();
  await open('followers');
  // The summary, the suggestions and the followers are loaded by separate queries, and each
  // failure offers its own button.
  await waitFor(() => expect(screen.getAllByRole('button', { name: 'Retry' })).toHaveLength(3));
  reconnect();
  await act(async () => fireEvent.press(screen.getAllByRole('button', { name: 'Retry' }).at(-1)!));
  // Only one button was pressed, so the other two can go only if that press reloads their queries
  // as well.
  await isGone('Retry');
});

test('the list has the new name of a follower whose profile has shown it', async () => {
  const rosa = addFollower('Rosa Baker');
  const { open, back, press } = await openApp();
  await open('followers');
  await screen.findByText('Rosa Baker');
  // Changed on the server alone, so the list still has the old name and only the profile's query
  // can bring the new one.
  store.update('followers', rosa, { name: 'Rosa Cole' });
  await press(/^Rosa Baker/);
  await screen.findByText('Rosa Cole');
  await back();
  await screen.findByRole('button', { name: /^Rosa Cole/ });
});

test('a removal whose reply was lost is reported, and its retry succeeds', async () => {
  const { id } = addFollower('Rosa Baker');
  const handleChange = jest.fn();
  const { open, press } = await openApp();
  await open('followerDetail', { follower: { id }, handleChange }); // as from a push message
  await screen.findByText('Rosa Baker');
  standIn.failNext(/deleteFollower/, 'offline', /deleteFollower/);
  await press('Remove from Follower');
  await press('OK');
  await screen.findByText('The follower was not removed.');
  // Makes the server look as if the first request had got through and only its reply were lost.
  // The retry then asks to remove somebody who is already gone, which must count as success.
  store.remove('followers', { id });
  await press('Retry');
  await isGone('Rosa Baker');
  // Once, for the retry that succeeded; the failed attempt must not report a change.
  expect(handleChange).toHaveBeenCalledTimes(1);

  // The opener still knows a name here, but the server's answer that there is no such person
  // outweighs it, so the error replaces the page and its button.
  await open('followerDetail', { follower: { id, name: 'Rosa Baker' } });
  await screen.findByRole('alert');
  expect(screen.queryByText('Remove from Follower')).toBeNull();
});

test('a member sees only the followers, and a failed load is not an empty list', async () => {
  addFollower('Rosa Baker');
  addCandidate('application', 'Vic Stone');
  addCandidate('suggestion', 'Ned Fox');
  const { open, press } = await openApp('bob@example.com');
  standIn.refuseNext(/fetchFollowerList/, 503);
  await open('followers');
  // `findByRole` fails on several matches, so this also shows that a member's page has just one
  // failed query.
  await screen.findByRole('button', { name: 'Retry' });
  expect(screen.queryByText('Your team have no followers')).toBeNull();
  await press('Retry');
  await screen.findByText('Followers(1)');
  // Both are in the store, so they are missing because of the member's role and not for want of
  // data.
  expect(screen.queryByText(/Vic Stone|Ned Fox/)).toBeNull();
  expect(screen.queryByRole('button', { name: 'Add' })).toBeNull();
  await press(/^Rosa Baker/);
  await screen.findByText('Follower Profile');
  expect(screen.queryByText('Remove from Follower')).toBeNull();
});

test('an invitation is sent again, then cancelled', async () => {
  addCandidate('invitation', 'Tess Long');
  const { open, press, hasCounts } = await openApp();
  await open('followerCandidates');
  await press(/^Tess Long.*Invitees/);
  await screen.findByText(/^You have invited .* ago/);
  await press('Resend Invitation');
  await screen.findByText('Invitations sent: 1');
  await press(/^Tess Long/);
  await press('Cancel Invitation');
  await press('OK');
  await screen.findByText('Your team have no follower candidates');
  await hasCounts(0, 0, 0);
});

test('an invitee who has followed the team before their invitation is cancelled is shown as a follower', async () => {
  const { email } = addCandidate('invitation', 'Tess Long');
  const { open, press, back } = await openApp();
  await open('followers');
  await press(/^Tess Long/);
  // The first press is on the summary above the followers, the second on the row in the list of
  // candidates that it opens.
  await press(/^Tess Long/);
  await screen.findByText(/^You have invited/);
  // While the invitation's page is open, the invitation turns into a follower on the server.
  // Cancelling then finds nothing to cancel, yet the lists must still come up to date.
  store.remove('followerCandidates', { email });
  addFollower('Tess Long');
  await press('Cancel Invitation');
  await press('OK');
  await screen.findByText('Your team have no follower candidates');
  await back();
  await screen.findByText('Followers(1)');
});

test('suggestions are added and removed, and all their lists agree', async () => {
  for (const name of ['Al', 'Bea', 'Cal', 'Dot', 'Eli', 'Flo']) addCandidate('suggestion', name);
  const { open, press, hasCounts, user } = await openApp();
  await open('followers');
  await screen.findByText('Cal');
  // Dot is the fourth suggestion, and the section shows three.
  await isGone('Dot');
  standIn.failNext(/createFollowers/, 'replyLost');
  await press('Add to Followers: Al');
  // Al has to turn up as a follower although the reply to the request was lost.
  await screen.findByText('Followers(1)');
  await fireEvent(screen.getByRole('button', { name: /^Bea/ }), 'accessibilityAction');
  // Without Al and Bea the first three are Cal, Dot and Eli, so Eli's row shows that both have
  // left.
  await screen.findByText('Eli');

  await hasCounts(1, 0, 0);

  await user.press(screen.getByRole('link', { name: /^See More/ }));
  // Six suggestions less Al and Bea make 4.
  await screen.findByText('Suggested for Team (4)');
  await press(/^Cal/);
  await press('Remove from Suggestion');
  await screen.findByText('Are you sure you want to remove Cal from suggestion?');
  await press('OK');
  await screen.findByText('Removed from suggestion');
  await press('Add Them All Followers');
  await press('OK');
  // Al and the remaining Dot, Eli and Flo make 4. The full list has closed by itself, as its last
  // row has gone.
  await screen.findByText('Followers(4)');
  expect(screen.queryByText(/Suggested for/)).toBeNull();
  // Bea and Cal were rejected, so they must not be among those added.
  expect(followerNames()).toEqual(['Al', 'Dot', 'Eli', 'Flo']);
});

test('a request opened from a notification closes at once; a failed answer can be retried', async () => {
  const { id } = addCandidate('application', 'Vic Stone');
  const { open, press, hasCounts } = await openApp();
  await open('followerApplication', { applicationId: id });
  await screen.findByText('@vic.stone');
  for (let i = 0; i < 2; i++) standIn.refuseNext(/GET .*approve/, 503);
  await press('Approve');
  await screen.findByText('Your answer to the follower request from Vic Stone was not saved.');
  // The request's page has closed although the answer failed; the message alone offers the retry.
  expect(screen.queryByText('@vic.stone')).toBeNull();
  await press('Retry');
  await screen.findByText('Approved follower application from Vic Stone');
  await hasCounts(1, 0, 0);
});

test('after a team switch the former team’s followers are not shown while the new ones load', async () => {
  addFollower('Rosa Baker');
  const { open, actions, getState } = await openApp();
  await open('followers');
  await screen.findByText('Rosa Baker');
  const team = store.add('teams', { name: 'Second' });
  store.add('members', { teamId: team.id, userId: getState().auth.user!.id, role: 'administrator' });
  // The app has to load the new team before it can switch to it, as the next line looks it up in
  // the app's own state.
  await act(() => actions.fetchMyTeams());
  await act(() => actions.setCurrentTeamIfNeeded(getState().myTeams.data.find(({ id }) => id === team.id)!));
  // The 300 ms leave a gap between opening the screen and the reply, in which the former team's
  // rows would show if they were kept.
  standIn.slowNext(/fetchFollowerList/, 300);
  await open('followers');
  expect(screen.queryByText('Rosa Baker')).toBeNull();
  await screen.findByText('Your team have no followers');
});

test('who has followed the team meanwhile is shown once the user comes back to the app', async () => {
  // Spied on before the app mounts, so that the listeners it registers are recorded and can be
  // called by hand below.
  const listen = jest.spyOn(AppState, 'addEventListener');
  listen.mockClear();
  const { open } = await openApp();
  await open('followers');
  await screen.findByText('Your team have no followers');
  addFollower('Rosa Baker');
  const now = jest.spyOn(Date, 'now');
  // The app goes to the background at the real time, then the clock jumps 120 seconds ahead before
  // it becomes active again. The reload must come from this return alone, as nothing is pressed.
  await act(async () => {
    for (const state of ['background', 'active'] as const) {
      for (const [event, listener] of listen.mock.calls) if (event === 'change') listener(state);
      now.mockReturnValue(Date.now() + 120_000);
    }
  });
  // Left in place, the mocked clock would stand still for everything that follows.
  now.mockRestore();
  await screen.findByText('Rosa Baker');
});

test('whom another administrator has removed leaves the list once their page has shown it', async () => {
  addFollower('Rosa Baker');
  const { open, back, press } = await openApp();
  await open('followers');
  await screen.findByText('Rosa Baker');
  store.remove('followers', { name: 'Rosa Baker' });
  await press(/^Rosa Baker/);
  await screen.findByText('The requested resource is not available.');
  await back();
  // Nothing refreshes the list by hand; the profile reloaded it when it found the person gone.
  await isGone('Rosa Baker');
});
