// Deletions whose replies are lost, of each kind of record.

import type { TeamMemberRecord } from '@/api/records';
import { appConstants } from '@/config/appConstants';
import type { Row } from '../../standin/tables';
import { addAlbumFiles } from '../../test/album';
import { settled, signedIn } from '../../test/signedIn';
import type { AppStore } from '.';
import { type WriteFailure, withFailureHandler } from './kit/failures';
import type { Comment } from './shared/comments';

const { standIn } = globalThis;
const { store: stored } = standIn;
const REPEAT_DELAY = 20;
const wait = (ms: number) => new Promise((done) => setTimeout(done, ms));
/**
 * Calls are logged as strings, so one pattern covers both REST deletions (`DELETE`) and calls
 * named `deleteFile` or `deleteComment`. `sentCount` and the simulated failures share it, so a new
 * kind of deletion that it doesn't match would be neither failed nor counted.
 */
const DELETION = /DELETE|delete(File|Comment)/;
const sentCount = () => standIn.calls.filter((call) => DELETION.test(call)).length;

/** Deletes a record in the app, and returns what the server has of it. */
type Deletion = (store: AppStore) => Promise<() => unknown>;

const deleteEvent: Deletion = async ({ actions, getState }) => {
  const event = getState().upcomingEvents.data[0]!;
  await actions.deleteEvent(event);
  return () => stored.get('events', event.id);
};
const deletePost: Deletion = async ({ actions, getState }) => {
  const post = getState().posts.data[0]!;
  await actions.deletePost(post);
  return () => stored.get('posts', post.id);
};
/**
 * The comment goes straight into the server's table and not through the app, so a deletion is the
 * first thing that the app sends about it. The author is Ann, with the team of her membership.
 */
function addComment(to: Pick<Row<'comments'>, 'about' | 'aboutId'>) {
  const { id: userId } = stored.find('users', { email: 'ann@example.com' })!;
  const { teamId } = stored.find('members', { userId })!;
  return stored.add('comments', { ...to, teamId, userId, content: 'Me too' });
}
const deleteComment: Deletion = async ({ actions, getState }) => {
  const { id: aboutId } = getState().posts.data[0]!;
  const { id, content } = addComment({ about: 'post', aboutId });
  await actions.deletePostComment(aboutId, { id, content } as Comment);
  return () => stored.get('comments', id);
};
const deletePhoto: Deletion = async ({ actions }) => {
  const [{ id, title }] = addAlbumFiles(1) as [Row<'albumFiles'>];
  await actions.deleteAlbumFile({ id, title } as never);
  return () => stored.get('albumFiles', id);
};
const deletePhotoComment: Deletion = async ({ actions }) => {
  const [file] = addAlbumFiles(1) as [Row<'albumFiles'>];
  const { id } = addComment({ about: 'file', aboutId: file.id });
  await actions.deleteFileComment(`${file.id}`, `${id}`);
  return () => stored.get('comments', id);
};
const deleteMember: Deletion = async ({ actions }) => {
  const { id, name } = stored.find('members', { name: 'Cy Diaz' })!;
  await actions.deleteTeamMember({ id, userName: name } as TeamMemberRecord, false);
  return () => stored.get('members', id);
};
/**
 * The team is taken from the event's own row, so the event must already be stored.
 */
const addScore = (eventId: number) => stored.add('scores', { eventId, teamId: stored.get('events', eventId)!.teamId });
const deleteScore: Deletion = async ({ actions, getState }) => {
  // A past event is preferred, and the first upcoming one stands in when there is none.
  const event = getState().pastEvents.data[0] ?? getState().upcomingEvents.data[0]!;
  const { id } = addScore(event.id);
  await actions.deleteScore(event, id);
  return () => stored.get('scores', id);
};

// At 20 ms a repeat comes within the test's time. The waits below are multiples of the same
// constant, so they keep their proportion if it changes.
beforeAll(() => Object.assign(appConstants, { REPEAT_DELAY }));

test.each([
  ['an event', deleteEvent],
  ['a post', deletePost],
  ['a comment', deleteComment],
  ['a photo', deletePhoto],
  ['a comment on a photo', deletePhotoComment],
  ['a member', deleteMember],
  ['a score', deleteScore],
])('that %s was not deleted is no longer said once the server answers again', async (_, remove) => {
  const store = await signedIn();
  // The last pattern also takes in a GET that ends in `score`, so that reading the score can't
  // reveal that the deletion went through.
  standIn.failNext(DELETION, 'replyLost', /DELETE|delete(File|Comment)|GET .*score$/);
  const find = await remove(store);
  // The server no longer has the record, yet one failure is open: without a reply the app can't
  // know that the deletion worked.
  expect([find(), store.requests.openFailures.size]).toEqual([undefined, 1]);
  // Three delays, 60 ms, leave time for a repeat to get its answer, which has to close the failure
  // without the user doing anything.
  await wait(REPEAT_DELAY * 3);
  await settled(store);
  expect(store.requests.openFailures.size).toBe(0);
});

describe('a deletion that has failed', () => {
  // Each refusal uses up one send. With the default of 2, a third send would get through and
  // remove the event, so a count of 2 shows that nothing was repeated. `send` lets a test wrap the
  // deletion, for instance in a failure handler.
  async function failToDelete(failureCount = 2, send = (deletion: () => Promise<unknown>) => deletion()) {
    const store = await signedIn();
    for (let i = 0; i < failureCount; i++) standIn.refuseNext(DELETION, 503);
    const failures: WriteFailure[] = [];
    store.requests.failures.subscribe((failure) => failures.push(failure));
    // Empties the log in place, so that `sentCount` starts from 0 after signing in.
    standIn.calls.length = 0;
    const event = store.getState().upcomingEvents.data[0]!;
    await send(() => store.actions.deleteEvent(event));
    return { ...store, event, failures, find: () => stored.get('events', event.id) };
  }

  test('is not sent again after its message was closed', async () => {
    const { failures, find } = await failToDelete();
    // Closing the message gives the deletion up. The 100 ms that follow are five times the repeat
    // delay, and the event must still be there after them.
    failures[0]!.close();
    await wait(REPEAT_DELAY * 5);
    expect([sentCount(), !!find()]).toEqual([2, true]);
  });

  test('is not sent again by itself long after its message', async () => {
    // A limit of 1 ms has passed before the first repeat is due at 20 ms. The cast is there
    // because the constant has a literal type.
    const longTime = jest.replaceProperty(appConstants, 'MAX_REPEAT_TIME', 1 as 300_000);
    await failToDelete();
    await wait(REPEAT_DELAY * 5);
    expect(sentCount()).toBe(2);
    longTime.restore();
  });

  test('is not sent again behind a form that shows the failure itself', async () => {
    // The handler does nothing, but its presence means that the caller deals with the failure, and
    // that is enough to stop repeats.
    await failToDelete(2, (deletion) => withFailureHandler(() => {}, deletion));
    await wait(REPEAT_DELAY * 5);
    expect(sentCount()).toBe(2);
  });

  test('is sent less and less often, behind one message', async () => {
    const { failures, requests, find } = await failToDelete(5);
    // At an even 20 ms, about four repeats would fit into these 80 ms on top of the first two
    // sends. A total of 4 shows that the gaps grow. All four fall within the five refusals, so the
    // event is still stored.
    await wait(REPEAT_DELAY * 4);
    expect([sentCount(), failures.length, requests.openFailures.size]).toEqual([4, 1, 1]);
    expect(find()).toBeDefined();
  });

  test('doesn’t take what the user has changed since', async () => {
    const { actions, event, find, requests } = await failToDelete();
    actions.selectEvent(event);
    actions.setEventFormData();
    actions.change('event.formData.content', 'It takes place after all');
    // Saving the event shows that the user wants to keep it, so it must end the waiting deletion.
    // The failure count is checked at once, and the content after 100 ms, when a leftover repeat
    // would have removed the event.
    await actions.updateEvent(event.id);
    expect(requests.openFailures.size).toBe(0);
    await wait(REPEAT_DELAY * 5);
    expect(find()).toMatchObject({ content: 'It takes place after all' });
  });
});

test('a score that somebody begins after a deletion whose reply is lost is not deleted too', async () => {
  const { actions, getState, requests } = await signedIn();
  const event = getState().upcomingEvents.data[0]!;
  const { id } = addScore(event.id);
  // Holding the deletion back opens a gap between its effect on the server and its end in the app,
  // in which the next score can be added.
  const release = standIn.holdNext(DELETION);
  standIn.failNext(DELETION, 'replyLost');
  const deletion = actions.deleteScore(event, id);
  // Polls every 5 ms until the server has dropped the first score. Adding the next one earlier
  // would not test the gap.
  while (stored.get('scores', id)) await wait(5);
  const next = addScore(event.id);
  release();
  // The lost reply still ends in success, as the score with this id is gone. The new score of the
  // same event must not be taken for the old one and deleted.
  expect(await deletion).toMatchObject({ ok: true });
  expect([stored.get('scores', next.id), requests.openFailures.size]).toEqual([next, 0]);
});

test('who is added to the family again after a deletion whose replies are lost isn’t deleted once more', async () => {
  // With 300 ms instead of 20, the member can be added again before the first repeat is due. The
  // wait of 500 ms at the end outlasts that delay, so a wrong repeat would show.
  const delay = jest.replaceProperty(appConstants, 'REPEAT_DELAY', 300 as 4000);
  const { actions, getState } = await signedIn();
  await actions.fetchMyFamilyMembers();
  const member = getState().myFamilyMembers.data[0]!;
  standIn.failNext(DELETION, 'replyLost', DELETION);
  await actions.deleteMyFamilyMember(member);
  await actions.fetchTeamMembersWithoutMyFamily();
  const { player } = getState().teamMembersWithoutMyFamily.data;
  // Selection works by position in the list, so the member's index is looked up by id first.
  actions.selectTeamMemberWithoutMyFamily(
    player!.findIndex(({ id }) => id === member.id),
    'player',
  );
  await actions.addMyFamilyMembers();
  await wait(500);
  expect(stored.find('families', { teamMemberId: member.id })).toBeDefined();
  delay.restore();
});

describe('what was created without a reply', () => {
  /** Adds equipment, of which the server may have the first. No line is left to look for it. */
  async function createBall(isStored: boolean) {
    const store = await signedIn();
    const { actions, getState } = store;
    const { id: teamId } = getState().currentTeam;
    // An older ball with the same name means that the name alone can't tell whether the new one
    // has arrived.
    const older = stored.add('equipments', { teamId, name: 'Ball' });
    await actions.fetchEquipments();
    actions.change('equipment.formData.name', 'Ball');
    // With `replyLost` the server keeps the new ball, with `offline` it never gets it. The app
    // sees a failure either way.
    standIn.failNext(/POST .*equipments/, isStored ? 'replyLost' : 'offline', /GET .*equipments/);
    await actions.createEquipment();
    await settled(store);
    return { ...store, older, balls: () => stored.where('equipments', { teamId, name: 'Ball' }) };
  }

  test.each([
    ['is no longer offered for a "Retry" once it was deleted', true, true, 0],
    ['still is if only an equal one was deleted', true, false, 1],
    ['still is if it never arrived', false, false, 1],
  ])('%s', async (_, isStored, deletesIt, failureCount) => {
    const { actions, requests, older, balls } = await createBall(isStored);
    expect([balls().length, requests.openFailures.size]).toEqual([isStored ? 2 : 1, 1]);
    standIn.failNext(DELETION, 'replyLost', DELETION);
    // The last row is the ball that was just created, as rows are added at the end.
    await actions.deleteEquipment(deletesIt ? balls().at(-1)! : older);
    await wait(REPEAT_DELAY * 5);
    expect(requests.openFailures.size).toBe(failureCount);
    // One ball is left in each case. If the new one was deleted, no retry is open and the older
    // stays. If the older was deleted, the retry must find the stored new ball and not add a
    // second. If the new one never arrived, none is left and the retry creates it.
    for (const { retry } of requests.openFailures.values()) await retry();
    expect(balls()).toHaveLength(1);
  });
});
