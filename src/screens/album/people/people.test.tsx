/*
 * Exercises the comments and likes of album files through the mounted screens, with `standIn`
 * answering the app's requests. The records are seeded before `mountAlbum`, and a file is then
 * opened and its count button pressed. `standIn.failNext` is set right before the press whose
 * request it should hit. The outcome is read from the screen, from the app's state by `getState`
 * and, for a lost reply, from the records in `store`.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { endVideo, mountAlbum, seedFiles, teamId, userIdOf, video } from '../../../../test/albumViewer';

const { standIn } = globalThis;
const { store } = standIn;
/**
 * These fields tie a comment or like to its file. They are spread into new records and also serve
 * as the filter for counting stored comments.
 */
const onFile = (aboutId = 0) => ({ teamId: teamId(), about: 'file', aboutId }) as const;
const input = () => screen.getByLabelText('Write a comment...');

test('a comment of up to 1,000 characters is sent and counted; after a lost reply it is neither lost nor doubled', async () => {
  const [id] = seedFiles(video);
  const { back, getState, openSwiper, press } = await mountAlbum();
  await openSwiper(0);
  await endVideo();
  await press('Comments: 0');
  await screen.findByText('There is no comment');
  // Two spaces count as blank, and 1,001 characters are one too many. Exactly 1,000 are accepted
  // further down, which pins the limit from both sides.
  for (const refused of ['  ', 'x'.repeat(1001)]) {
    await fireEvent.changeText(input(), refused);
    expect(screen.getByRole('button', { name: 'Send' })).toBeDisabled();
  }
  await fireEvent.changeText(input(), 'x'.repeat(1000));
  await press('Send');
  await screen.findByText('x'.repeat(1000));

  // The comment is stored although its reply never arrives. One earlier comment plus this one must
  // give 2 records: 3 would mean it was sent twice. `findByText` also fails if the text is shown
  // twice.
  standIn.failNext(/createFileComment/, 'replyLost');
  await fireEvent.changeText(input(), 'Nice catch');
  await press('Send');
  await screen.findByText('Nice catch');
  expect(input()).toHaveDisplayValue('');
  expect(store.where('comments', onFile(id))).toHaveLength(2);
  await back();
  // The count has to be right in two places, on the viewer's button and in the list the viewer was
  // opened from.
  expect(screen.getByRole('button', { name: 'Comments: 2' })).toBeOnTheScreen();
  expect(getState().albumFiles.data[0]?.commentsCount).toBe(2);
});

// The columns are the user, whether Delete is offered and whether Report is. Bob wrote the
// comment, so he can't report it; Ann can do both, and Cy can only report.
test.each([
  ['bob', true, false],
  ['ann', true, true],
  ['cy', false, true],
])("what %s may do with Bob's comment", async (name, canDelete, canReport) => {
  const [id] = seedFiles({});
  store.add('comments', { ...onFile(id), userId: userIdOf('bob'), content: 'Mine' });
  const { getState, openFile, press } = await mountAlbum(name);
  await openFile(id);
  await press('Comments: 1');
  await screen.findByText('Mine');
  await press('More actions: Bob Cole');
  // Once Cancel is there the menu has been drawn, so an entry that isn't found below is really
  // absent and not just late.
  await screen.findByText('Cancel');
  expect(['Delete', 'Report an issue'].map((text) => !!screen.queryByText(text))).toEqual([canDelete, canReport]);
  if (!canDelete) return;
  await press('Delete');
  await press('OK');
  await screen.findByText('There is no comment');
  expect(getState().albumFile.data?.commentsCount).toBe(0);
});

test('a deletion whose reply was lost counts as done when it is retried', async () => {
  const [id] = seedFiles({});
  store.add('comments', { ...onFile(id), userId: userIdOf('bob'), content: 'Mine' });
  const { getState, openFile, press } = await mountAlbum('bob');
  await openFile(id);
  await press('Comments: 1');
  await press('More actions: Bob Cole');
  await press('Delete');
  // No Retry is pressed in this test, so the single OK has to lead to the empty list and a count
  // of 0, even though the first reply is lost.
  standIn.failNext(/deleteFileComment/, 'replyLost');
  await press('OK');
  await screen.findByText('There is no comment');
  expect(getState().albumFile.data?.commentsCount).toBe(0);
});

test('comments that failed to load offer a retry, and older ones are loaded at the end of the list', async () => {
  const [id] = seedFiles({});
  // Eleven comments, 'No. 0' to 'No. 10', are listed newest first, so the oldest one has to end up
  // last.
  for (let i = 0; i < 11; i++) store.add('comments', { ...onFile(id), userId: userIdOf('bob'), content: `No. ${i}` });
  const { getState, openFile, press } = await mountAlbum();
  await openFile(id);
  standIn.failNext(/fetchFileComments/, 'offline');
  await press('Comments: 11');
  await press('Retry');
  // `fireEvent` looks for the handler from the text upwards, so the event reaches the list that
  // contains it.
  await fireEvent(await screen.findByText('No. 10'), 'endReached');
  await waitFor(() => expect(getState().albumFileComments.data.at(-1)?.content).toBe('No. 0'));
});

test('the likes are split into members and followers; a private file can be published from the empty tab', async () => {
  const [id] = seedFiles({});
  // A like with a `userId` counts under Members, one with a `followerId` under Followers.
  store.add('likes', { ...onFile(id), userId: userIdOf('cy') });
  const { openFile, press } = await mountAlbum();
  await openFile(id);
  await press('Likes: 1');
  await screen.findByRole('tab', { name: 'Members (1)' });
  expect(await screen.findByText('Cy Diaz')).toBeOnTheScreen();
  await press('Followers (0)', 'tab');
  // This button stands in the empty tab only because followers can't see the file. Once it is
  // published, the tab has to show the plain text for no likes.
  await press('Change the Privacy Settings');
  await press(/Your team members and followers/, 'radio');
  await press('Save and Share');
  await screen.findByText('You have no likes');
});

test("a private file's earlier likes by followers stand below a notice, which only editors can press", async () => {
  const [id] = seedFiles({});
  const follower = store.add('followers', { teamId: teamId(), name: 'Gran', username: 'gran' });
  store.add('likes', { ...onFile(id), followerId: follower.id });
  const { openFile, press } = await mountAlbum('cy');
  await openFile(id);
  await press('Likes: 1');
  await press('Followers (1)', 'tab');
  await screen.findByText('@gran');
  expect(screen.getByText('The privacy of this photo is set to "Team"')).toBeOnTheScreen();
  // The line before has found the notice's text, so this null means that Cy sees it without being
  // able to press it.
  expect(screen.queryByRole('button', { name: /The privacy of this photo/ })).toBeNull();
});
