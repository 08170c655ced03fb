/*
 * Drives the album's lists of folders and files through the whole mounted app, with
 * `standIn.store` as the server's data. Tests put their files into the store before `openAlbum`,
 * so that the first load finds them. Later they change rows directly, as another user would, and
 * compare what the screen shows with what the store holds. Calls such as `failNext`, `holdNext`
 * and `afterNext` take effect on the next request that matches, so their place between the steps
 * decides which load they hit.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { addAlbumFiles } from '../../../../test/album';
import { mountApp } from '../../../../test/app';
import { markGuidesSeen } from '../../../../test/markGuidesSeen';
import { tapPush } from '../../../../test/pushAndLinkMocks';

const { standIn } = globalThis;
const { store } = standIn;
/**
 * Finds the first event with an opponent that is already over. It searches the current rows on
 * each call, so a test that deletes this event would get another one, or `undefined`, from a later
 * call.
 */
const game = () => store.rows('events').find((it) => it.opponentId && Date.parse(it.endsAt) < Date.now())!;

/**
 * Without `as` the app is mounted for its default user. The guides are marked as seen before
 * mounting, so that they can't cover what a test wants to press.
 */
async function openAlbum(as?: string) {
  await markGuidesSeen();
  const app = await mountApp({ as });
  await app.press('Album', 'tab');
  return app;
}

// The callback gets the index: file 0 has no event and becomes "Photo 1", file 1 belongs to the
// game and becomes "Photo 2". So the opponent's folder must show only Photo 2, and "All Media" is
// recognised by Photo 1.
test('a folder and "All Media" each keep their files, which are in view again on a dead line', async () => {
  addAlbumFiles(2, (i) => (i ? { eventId: game().id } : {}));
  const { name } = store.get('opponents', game().opponentId)!;
  const { press, back, open } = await openAlbum();
  await press(name);
  await screen.findByRole('heading', { name });
  await screen.findByRole('button', { name: 'Photo 2' });
  // This opens the full list on top of the folder. Both show files from shared state, so going
  // back must bring the folder's own files into view again and not leave Photo 1 there.
  await open('albumFiles');
  await screen.findByRole('button', { name: 'Photo 1' });
  await back();
  await screen.findByRole('button', { name: 'Photo 2' });
  expect(screen.queryByRole('button', { name: 'Photo 1' })).toBeNull();

  // From here on nothing can be loaded, so each list has to come from what the app kept on the
  // earlier visits.
  standIn.cutLine();
  await back();
  await press('All Media');
  await screen.findByRole('button', { name: 'Photo 1' });
  await back();
  await press(name);
  await screen.findByRole('button', { name: 'Photo 2' });
  expect(screen.queryByRole('button', { name: 'Photo 1' })).toBeNull();
});

test('a folder that is opened again has its files at once', async () => {
  addAlbumFiles(1, () => ({ eventId: game().id }));
  const { name } = store.get('opponents', game().opponentId)!;
  const { press, back } = await openAlbum();
  await press(name);
  await screen.findByRole('button', { name: 'Photo 1' });
  await back();
  // The reply to the second load is held back until `answer` is called. `getByRole` doesn't wait,
  // so the photo must already be there while that request is still open.
  const answer = standIn.holdNext(/fetchFiles/);
  await press(name);
  expect(screen.getByRole('button', { name: 'Photo 1' })).toBeVisible();
  await act(async () => answer());
});

test('a folder is gone once its only event is', async () => {
  addAlbumFiles(1, () => ({ eventId: game().id }));
  const { name } = store.get('opponents', game().opponentId)!;
  const { actions } = await openAlbum();
  await screen.findByRole('button', { name });
  await act(async () => void (await actions.deleteEvent(game())));
  await waitFor(() => expect(screen.queryByRole('button', { name })).toBeNull());
});

test('failed loads of the folders, the files and a further page each offer a retry', async () => {
  // 22 files don't fit on one page, so the list has a further page that can fail by itself.
  addAlbumFiles(22);
  standIn.failNext(/fetchSeasonFileFolders/, 'offline');
  const { press, getState, actions } = await openAlbum();
  await press('Retry');
  // The first page of files has to be in by now. Otherwise the `fetchFiles` failure that is queued
  // below would hit that page and not the next one.
  await waitFor(() => expect(getState().albumFiles.refreshed).toBe(true));
  // The same request fails a second time, now with folders already loaded. The error must then
  // show as well.
  standIn.failNext(/fetchSeasonFileFolders/, 'offline');
  await act(() => actions.refreshAllAlbumFileFolders());
  await screen.findByText('Network request failed');
  standIn.failNext(/fetchFiles/, 'offline');
  await press('All Media'); // in a test the whole list is in view, so it asks for its next page at once
  await press('Retry');
  await waitFor(() => expect(getState().albumFiles.data).toHaveLength(22));
  // Now all 22 files are loaded and a refresh fails, so this "Retry" has to refresh the list,
  // where the one before asked for the further page.
  standIn.failNext(/fetchFiles/, 'offline');
  await act(() => actions.refreshAlbumFiles());
  await press('Retry');
  await waitFor(() => expect(getState().albumFiles.refreshed).toBe(true));
});

test('selected files are linked to an event, and keep what was changed meanwhile; a failed link keeps the selection', async () => {
  // Months count from 0, so this is noon on 4 April 2026 in local time. Photos 3 and 4 get this
  // day, which puts them in another section than Photos 1 and 2.
  const dayBefore = new Date(2026, 3, 4, 12).toISOString();
  const other = store.rows('events').find(({ id }) => id !== game().id)!;
  const files = addAlbumFiles(4, (i) =>
    i < 2 ? { publishLevel: 'fan' } : { recordedAt: dayBefore, eventId: other.id },
  );
  const { press, user, back } = await openAlbum();
  await press('All Media');
  await user.longPress(await screen.findByRole('button', { name: 'Photo 4' }));
  await screen.findByRole('heading', { name: '1 Item Selected' });
  // While files are selected, going back only ends the selection: the heading changes and the list
  // stays open.
  await back();
  await screen.findByRole('heading', { name: 'All Media' });

  // The day's check selects Photos 1 and 2 at once, and Photo 3 from the day before makes three.
  await user.press(screen.getAllByRole('checkbox', { name: '2026/04/05 (Sun)' })[0]!); // the other is its sticky copy
  await press('Photo 3', 'checkbox');
  // Both rows change after they were selected, so the app's copies are out of date: Photo 1 is
  // private now, and Photo 2 is gone.
  store.update('albumFiles', files[0]!, { publishLevel: 'private' });
  store.remove('albumFiles', { id: files[1]!.id });
  await press('Link to Event');
  await press('OK'); // one of them has an event already
  await user.press((await screen.findAllByText(game().title))[0]!);
  // The loop runs for `i` = 2 and 1, so two refusals are queued before saving.
  for (let i = 2; i; i--) standIn.refuseNext(/updateFiles/, 503);
  await press('SAVE');
  await screen.findByText(/^Failed to link media/);
  // The count is still 3 after the failure, so "Retry" works on the same selection. Only 2 are
  // linked then, as Photo 2 no longer exists.
  await screen.findByRole('heading', { name: '3 Items Selected' });
  await press('Retry');
  await screen.findByText('Successfully linked 2 media');
  await screen.findByRole('heading', { name: 'All Media' });
  const linked = game().id;
  // The three rows left are Photos 1, 3 and 4. Photo 3 has moved from `other` to the game, while
  // Photo 4, whose selection was ended, keeps `other`.
  expect(store.rows('albumFiles').map(({ eventId }) => eventId)).toEqual([linked, linked, other.id]);
  // The link must not write back the level "fan" that Photo 1 had when it was selected.
  expect(store.get('albumFiles', files[0]!.id)?.publishLevel).toBe('private');
});

test('a selected file that somebody else deletes is no longer counted', async () => {
  const [newest] = addAlbumFiles(23); // the last is on another page
  const { press, user, actions } = await openAlbum();
  await press('All Media');
  await user.longPress(await screen.findByRole('button', { name: 'Photo 23' }));
  await press('Photo 1', 'checkbox');
  await screen.findByRole('heading', { name: '2 Items Selected' });
  store.remove('albumFiles', { id: newest!.id });
  // After this load neither photo is in the answer: Photo 1 is deleted, and Photo 23 is merely on
  // a later page. Only the first may drop out of the selection, so the count goes from 2 to 1.
  await act(() => actions.fetchAlbumFiles()); // the first page alone
  await screen.findByRole('heading', { name: '1 Item Selected' });
  expect(await screen.findByRole('checkbox', { name: 'Photo 23' })).toBeChecked();
});

test('the event that is picked for a photo stays if another photo is linked from a push message', async () => {
  const [first, second] = addAlbumFiles(2);
  const { press, user, back } = await openAlbum();
  // Takes the last match, because screens further down the stack can hold the same button or
  // title.
  const pick = async (title: string) => {
    await user.press((await screen.findAllByRole('button', { name: 'Link to Event' })).at(-1)!);
    await user.press((await screen.findAllByText(title)).at(-1)!);
  };
  await press('All Media');
  await user.longPress(await screen.findByRole('button', { name: 'Photo 1' }));
  // This choice isn't saved yet. It has to survive while the pushed photo opens on top, gets River
  // Foxes and is saved.
  await pick('League game: Hill Bears');
  await act(async () => tapPush({ teamId: `${first!.teamId}`, type: 'videos', id: `${second!.id}` }));
  await waitFor(() => expect(screen.queryByRole('button', { name: 'SAVE' })).toBeNull());
  await press('More actions');
  await pick('League game: River Foxes');
  await press('SAVE');
  await waitFor(() => expect(store.get('albumFiles', second!.id)?.eventId).toBeTruthy());
  await back();
  await press('SAVE');
  await waitFor(() => expect(store.get('albumFiles', first!.id)?.eventId).toBeTruthy());
  const linked = store.get('events', store.get('albumFiles', first!.id)!.eventId);
  expect(linked?.title).toBe('League game: Hill Bears');
});

test('a title that a link has undone is put back without linking the photo again', async () => {
  const [photo] = addAlbumFiles(1);
  // Reads the row again at each change, so that the second change builds on the first one and on
  // what the app saved in between.
  const change = (fields: object) => store.update('albumFiles', store.get('albumFiles', photo!.id)!, fields);
  const { press, user } = await openAlbum();
  await press('All Media');
  await user.longPress(await screen.findByRole('button', { name: 'Photo 1' }));
  await press('Link to Event');
  await user.press((await screen.findAllByText(game().title)).at(-1)!);
  // The title changes just after the app has fetched the file, so the link is saved with the old
  // title. The link is then taken off before the app repairs the title.
  standIn.afterNext(/fetchFiles/, () => change({ title: 'Victory' }));
  standIn.afterNext(/updateFiles/, () => change({ eventId: 0 })); // somebody else takes the link off
  await press('SAVE');
  const saves = () => standIn.calls.filter((call) => call.endsWith('updateFiles'));
  // The first save links the photo, the second restores "Victory". If the second sent the event
  // again, `eventId` would not stay 0.
  await waitFor(() => expect(saves()).toHaveLength(2));
  await waitFor(() => expect(store.get('albumFiles', photo!.id)).toMatchObject({ title: 'Victory', eventId: 0 }));
});

test('an unfinished upload can be cancelled by its uploader, and not by another member', async () => {
  const bob = store.find('users', { email: 'bob@example.com' })!;
  // Spreading `0` adds nothing, so Photo 1 keeps its default owner and only Photo 2 belongs to
  // Bob.
  addAlbumFiles(2, (i) => ({ sentAt: null, ...(i && { userId: bob.id }) }));
  const { press } = await openAlbum(bob.email);
  await press('All Media');
  expect(await screen.findByRole('button', { name: 'Photo 1, Processing' })).toBeDisabled();
  await press('Photo 2, Processing');
  await press('Cancel Upload');
  // A reply that gets lost must not be reported as a failed deletion: the photo disappears, and
  // one row is left.
  standIn.failNext(/cancelEncodingFile/, 'replyLost');
  await press('Yes');
  await waitFor(() => expect(screen.queryByRole('button', { name: /Photo 2/ })).toBeNull());
  expect(screen.queryByText('Failed to delete photo')).toBeNull();
  expect(store.rows('albumFiles')).toHaveLength(1);
});

test('a file that has been processed meanwhile shows as soon as the user comes back', async () => {
  const [file] = addAlbumFiles(1, () => ({ sentAt: null }));
  const { press, back } = await openAlbum();
  await press('All Media');
  await screen.findByRole('button', { name: 'Photo 1, Processing' });
  // The app isn't told of this change. It can only find out by asking again when the list comes
  // back into view.
  store.update('albumFiles', file!, { sentAt: file!.recordedAt });
  await back();
  await press('All Media');
  await screen.findByRole('button', { name: 'Photo 1' });
});

test('an event’s page offers a retry for its media, whose grid uploads to that event', async () => {
  const { id: eventId } = game();
  addAlbumFiles(4, () => ({ eventId }));
  const { press, open } = await openAlbum();
  // Waits for the album to settle first, so that the failure hits the event page's own request for
  // files.
  await screen.findByRole('button', { name: 'All Media' });
  standIn.failNext(/fetchFiles/, 'offline');
  await open('event', { eventId });
  await press('Retry');
  await press('Photo 3'); // the last of the strip leads to all
  await screen.findByRole('button', { name: 'Photo 4' });
  await press('Add Photos & Videos');
  // The uploader goes straight to the sharing options and doesn't offer to choose an event, since
  // the grid passes its own along.
  await screen.findByRole('button', { name: 'Team Only' });
  expect(screen.queryByText('Add Media to Existing Event')).toBeNull();
});

test('a score’s "Media" page holds its game’s files', async () => {
  const { id: gameId } = game();
  // Only the second file belongs to the game, and it is still being processed. The score is opened
  // with the event's id as its `gameId`.
  addAlbumFiles(2, (i) => (i ? { eventId: gameId, title: '', sentAt: null } : {}));
  const { press, open } = await openAlbum();
  await open('score', { gameId });
  await press('Media', 'tab');
  await screen.findByRole('button', { name: 'Add Photos & Videos' });
  expect(screen.queryByRole('button', { name: 'Photo 1' })).toBeNull();
  await press(/^photo, .*Processing/);
  await press('Inquiry');
  await screen.findByPlaceholderText('Please tell us what kind of problems you are having.');
});

test('photos that arrive while one is open are there when it closes', async () => {
  // Its own title tells this file apart from the one added later, which is called "Photo 1" too by
  // default.
  addAlbumFiles(1, () => ({ title: 'Dugout' }));
  const { press, back, actions } = await openAlbum();
  await press('All Media');
  await press('Dugout');
  addAlbumFiles(1);
  await act(async () => actions.refreshAlbum()); // as an upload does in the end
  await back();
  await screen.findByRole('button', { name: 'Photo 1' });
});
