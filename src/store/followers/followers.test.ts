/*
 * Runs the store's REST actions for followers and applications against `standIn`, which can refuse
 * a request or lose a reply on demand. The tests check what is left in the slices afterwards.
 */
import { addCandidate, addFollower } from '../../../test/seedFollowers';
import { settled, signedIn } from '../../../test/signedIn';

const { standIn } = globalThis;

// Fifteen followers take two fetches. The count is in `currentTeam`, another slice, so the test
// waits for the store to settle before it expects 15 - 1 = 14.
test('followers are loaded page by page, and a deletion reloads the list and the count', async () => {
  for (let i = 1; i <= 15; i++) addFollower(`Fan ${i}`);
  const store = await signedIn();
  const { actions, getState } = store;
  await actions.fetchFollowers();
  await actions.fetchMoreFollowers();
  expect(getState().followers.data).toHaveLength(15);

  const { id } = getState().followers.data[0]!;
  await actions.fetchFollower(id);
  expect(getState().follower.data).toMatchObject({ id });
  await actions.deleteFollower(id);
  await settled(store);
  expect(getState().followers.data.map((row) => row.id)).not.toContain(id);
  expect(getState().currentTeam.followersCount).toBe(14);
});

// The first attempt meets two refusals and must leave the row. The second loses its reply and must
// still remove it, and the empty `followers` table shows that nobody was approved by mistake.
test('a refused application leaves the list only once the server has accepted that, also if its reply is lost', async () => {
  const applicant = addCandidate('application', 'Vic Stone');
  const { actions, getState } = await signedIn();
  await actions.fetchFollowerApplications();
  for (let i = 0; i < 2; i++) standIn.refuseNext(/GET .*disapprove/, 503);
  await actions.disapproveFollowerApplication(applicant);
  expect(getState().followerApplications.data).toHaveLength(1);
  standIn.failNext(/GET .*disapprove/, 'replyLost');
  await actions.disapproveFollowerApplication(applicant);
  expect(getState().followerApplications.data).toEqual([]);
  expect(standIn.store.rows('followers')).toEqual([]);
});
