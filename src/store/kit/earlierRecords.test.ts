import { settled, signedIn } from '../../../test/signedIn';
import { subjectForUser } from '../shared/loadedMember';
import type { Actions } from './types';

const { standIn } = globalThis;
const { store } = standIn;

async function openDemo() {
  standIn.loadDemo();
  const app = await signedIn();
  const teamId = app.getState().currentTeam.id;
  // Keeps only rows of the current team, so that the records picked below are ones of the team
  // that is open.
  const own = <T extends { teamId: number }>(rows: readonly T[]) => rows.filter((row) => row.teamId === teamId);
  return { ...app, own, settle: () => settled(app) };
}

test.each<{
  key: 'albumFile' | 'eventHourWeather' | 'tournamentScores';
  table: 'albumFiles' | 'events' | 'tournaments';
  load: (actions: Actions, record: { id: number }) => unknown;
}>([
  { key: 'albumFile', table: 'albumFiles', load: (actions, { id }) => actions.fetchAlbumFile(`${id}`) },
  { key: 'eventHourWeather', table: 'events', load: (actions, { id }) => actions.fetchEventHourWeather(id) },
  {
    key: 'tournamentScores',
    table: 'tournaments',
    load: (actions, tournament) =>
      actions.fetchTournamentScores(store.find('seasons', { name: 'This season' })!.id, tournament as never),
  },
])('$key has on a dead line what was read before another one', async ({ key, table, load }) => {
  const { actions, getState, own, settle } = await openDemo();
  const [one, other] = own<{ id: number; teamId: number }>(store.rows(table)).slice(-2);
  load(actions, one!);
  await settle();
  // `updatedAt` is left out, so the later match is about what was read and not about when.
  const { updatedAt: _, ...read } = getState()[key];
  load(actions, other!);
  await settle();
  // Without this, two records that look alike would let the last check pass with nothing restored.
  expect(getState()[key]).not.toMatchObject(read);
  const reconnect = standIn.cutLine();
  load(actions, one!);
  await settle();
  expect(getState()[key]).toMatchObject(read);
  reconnect();
});

test('a profile that is asked for by its user, and isn’t known any more, is the one that its page waits for', async () => {
  const { actions, getState, own, settle } = await openDemo();
  // Members without a `userId` can't be asked for by one, so they are skipped.
  const [one, other] = own(store.rows('members')).filter(({ userId }) => userId);
  actions.fetchTeamMemberByUserId(one!.userId);
  await settle();
  // With this write still unanswered, `note` doesn't keep the slice as it is left; only the copy
  // that came with the read's reply remains.
  const answer = standIn.holdNext(/emailNotification/);
  void actions.updateEmailNotification(true); // what shows meanwhile isn't kept
  actions.fetchTeamMemberByUserId(other!.userId);
  answer();
  await settle();
  const reconnect = standIn.cutLine();
  actions.fetchTeamMemberByUserId(one!.userId);
  await settle();
  const { data, subject } = getState().teamMember;
  expect(subject).toBe(subjectForUser(one!.userId, data));
  reconnect();
});

test('a like that is stored while another photo is open shows on a dead line', async () => {
  const { actions, getState, own, settle } = await openDemo();
  const [one, other] = own(store.rows('albumFiles')).map(({ id }) => `${id}`);
  actions.fetchAlbumFile(one!);
  await settle();
  // Either state will do: the test sends the opposite one and expects it at the end.
  const { liked } = getState().albumFile.data!;
  const answer = standIn.holdNext(/likeFile/i);
  void (liked ? actions.unlikeFile : actions.likeFile)(getState().albumFile.data!);
  actions.fetchAlbumFile(other!);
  // Released only now, so the reply is about a photo that the slice has left, and has to reach its
  // kept copy.
  answer();
  await settle();
  const reconnect = standIn.cutLine();
  actions.fetchAlbumFile(one!);
  await settle();
  expect(getState().albumFile.data).toMatchObject({ id: one, liked: !liked });
  reconnect();
});

test('whether an event has new comments isn’t taken over from another one', async () => {
  const { actions, getState, own, settle } = await openDemo();
  const [one, other] = own(store.rows('events'));
  const isNew = () => getState().openEventComments.isLatestBatch;
  const { id: userId } = store.find('users', { email: 'bob@example.com' })!;
  store.add('comments', { teamId: one!.teamId, about: 'openEvent', aboutId: one!.id, userId, content: 'New' });
  actions.fetchOpenEventComments(one!.id);
  await settle();
  // The flag has to be true first, or the false below would prove nothing.
  expect(isNew()).toBe(true);
  const reconnect = standIn.cutLine();
  actions.fetchOpenEventComments(other!.id);
  await settle();
  expect(isNew()).toBe(false);
  reconnect();
});

test('answers that were read outlast one that the server has refused', async () => {
  const { actions, getState, own, settle } = await openDemo();
  const [one, other] = own(store.rows('events'));
  actions.fetchAttendance(one!.id);
  await settle();
  standIn.refuseNext(/attendances/, 403);
  // Awaited, so that the refusal has arrived before the other event opens.
  await actions.updateAttendance(one!.id, !getState().attendance.data.going);
  const answer = standIn.holdNext(/emailNotification/);
  void actions.updateEmailNotification(true); // what shows meanwhile isn't kept
  actions.fetchAttendance(other!.id);
  answer();
  await settle();
  const reconnect = standIn.cutLine();
  actions.fetchAttendance(one!.id);
  await settle();
  expect(getState().attendance).toMatchObject({ loaded: true, subject: one!.id });
  reconnect();
});
