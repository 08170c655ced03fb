/*
 * Runs the store's album actions against `standIn`, which plays the server, and checks the
 * resulting state, the server's rows or both. Many tests are about timing: they hold back a reply,
 * lose it or cut the line, let another action run meanwhile, and then release what was held. Tests
 * that begin with `start` load the lists they need themselves, while those that begin with
 * `signedIn` find the album loaded and use `settled` to wait for the reloads that a write sets
 * off. Files are added before the sign-in wherever the first load has to show them.
 */
import { waitFor } from '@testing-library/react-native';
import { appConstants } from '@/config/appConstants';
import { addAlbumFiles } from '../../../test/album';
import { settled, signedIn } from '../../../test/signedIn';
import { configureStore } from '..';
import { saveOpenUpload } from './openUploads';

const { standIn } = globalThis;

/**
 * Signs in without loading any album list. The order matters: the current team is picked from the
 * teams that were fetched just before.
 */
async function start() {
  standIn.signIn('ann@example.com');
  const { actions, getState } = configureStore();
  await actions.fetchMeOnly();
  await actions.fetchMyTeams();
  actions.setCurrentTeam(getState().myTeams.data[0]!);
  return { actions, getState };
}

test('a late page of the whole album never lands in a folder, which leaves the album’s size alone', async () => {
  const event = standIn.store.rows('events').find((it) => it.locationId)!;
  // 30 files are more than one page, so there is a next page to ask for. Only the fourth file,
  // 'Photo 4', belongs to the event and thus to the folder.
  addAlbumFiles(30, (i) => (i === 3 ? { eventId: event.id } : {}));
  const { actions, getState } = await start();
  await actions.fetchAlbumFiles();
  const release = standIn.holdNext(/fetchFiles/);
  const more = actions.fetchMoreAlbumFiles();
  const folder = actions.fetchAlbumFiles({ event: { locationId: event.locationId } });
  // `LOAD` empties the list at once, before the folder's reply is there.
  expect(getState().albumFiles.data).toEqual([]);
  await folder;
  release();
  await more;
  // The folder's own total would be 1. The 30 stays because totals are only taken over while the
  // list has no filter.
  expect(getState().albumFiles).toMatchObject({ data: [{ title: 'Photo 4' }], allAlbumFilesCount: 30 });
});

test.each([
  ['a refresh of a long album', 231, 'refreshAlbumFiles'],
  ['what others have added', 42, 'refreshAlbum'],
] as const)('%s leaves the files that somebody has scrolled to, but for deleted ones', async (_, loaded, refresh) => {
  // One page of 21 more than the test scrolls to, so that the list still has a next page at the
  // end.
  const added = addAlbumFiles(loaded + 21);
  const app = await signedIn();
  const { actions, getState } = app;
  while (getState().albumFiles.data.length < loaded) await actions.fetchMoreAlbumFiles();
  const shown = () => getState().albumFiles.data.map(({ id }) => id);
  const ids = shown();
  // For 231 loaded files this is index 220, past the 200 that a refresh loads at first, so only
  // the following load of all files can notice the deletion.
  standIn.store.remove('albumFiles', { id: added[loaded - 11]!.id });
  // Each file is a second older than the one before, so newest first is also the order in which
  // they were added.
  const others = addAlbumFiles(3, (i) => ({ recordedAt: new Date(2026, 5, 1, 12, 0, -i).toISOString() }));

  await actions[refresh]();
  await settled(app);
  const expected = [...others.map(({ id }) => `${id}`), ...ids.toSpliced(loaded - 11, 1)];
  expect(shown().slice(0, expected.length)).toEqual(expected);
  await actions.fetchMoreAlbumFiles();
  // Three files came and one went: 252 + 3 - 1 = 254 for the long album. A gap or a duplicate at
  // the seam would change the number.
  expect(shown()).toHaveLength(added.length + 2);
});

test('an album that is loaded again while somebody scrolls on is loaded once', async () => {
  addAlbumFiles(84);
  const app = await signedIn();
  const { actions, getState } = app;
  while (getState().albumFiles.data.length < 42) await actions.fetchMoreAlbumFiles();
  const release = standIn.holdNext(/fetchFiles/);
  const countLoads = () => standIn.calls.filter((call) => call.includes('fetchFiles')).length;
  const before = countLoads();
  actions.refreshAlbum();
  // Waits until the reload has been sent and is held; otherwise the hold could catch the scrolling
  // request instead.
  await waitFor(() => expect(countLoads()).toBe(before + 1));
  await actions.fetchMoreAlbumFiles();
  release();
  await settled(app);
  // One reload and one further page. A reload that started over because of the new page would make
  // it three.
  expect(countLoads()).toBe(before + 2);
  expect(getState().albumFiles.data.map(({ title }) => title)).toEqual(
    Array.from({ length: 63 }, (_, i) => `Photo ${i + 1}`),
  );
});

test('an upload that the closing of the app has cut off is named at the next start, and leaves no tiles', async () => {
  const { actions, getState } = await start();
  const { auth, currentTeam } = getState();
  const metadata = { width: 4, height: 3, recordedAt: new Date().toISOString(), originType: 'image' };
  const file = { fileUrl: 'data:,', name: 'a.jpg', duration: 0, metadata };
  await saveOpenUpload({ uploadId: 'u', userId: auth.user?.id, teamId: currentTeam.id!, names: ['a.jpg'] });
  await actions.createAlbumFiles('u', [file], { teamId: currentTeam.id!, publishLevel: 'private' });
  expect(standIn.store.rows('albumFiles')).toHaveLength(1);

  // A second store stands for the next start of the app. It has none of the first one's state, so
  // it can know of the upload only from what `saveOpenUpload` kept.
  const next = configureStore();
  const messages: string[] = [];
  next.requests.failures.subscribe(({ text }) => messages.push(text));
  // The first attempt to cancel fails, so the tiles can only go through a later one, hence the
  // longer timeout below. The message must still come just once.
  standIn.failNext(/cancelUploadingFiles/, 'offline');
  await next.actions.fetchMe();
  await waitFor(() => expect(standIn.store.rows('albumFiles')).toHaveLength(0), { timeout: 4000 });
  expect(messages).toEqual(['Not uploaded (1): a.jpg']);
});

test('the files of a deleted event lose their link', async () => {
  const [one, other] = standIn.store.rows('events');
  // The first file gets the event that is deleted, the second one the event that stays.
  addAlbumFiles(2, (i) => ({ eventId: (i ? other : one)!.id }));
  const app = await signedIn();
  await app.actions.deleteEvent(one!);
  await settled(app);
  const { albumFiles } = app.getState();
  expect(albumFiles.data.map((file) => file.eventMetadata?.id)).toEqual([undefined, other!.id]);
});

test('the album’s cover, its size and its folders follow a file that is deleted or unlinked', async () => {
  const event = standIn.store.rows('events').find((it) => it.locationId)!;
  // Different URLs make it visible which file the cover comes from.
  addAlbumFiles(2, (i) => ({ eventId: event.id, url: `media:drawn/field-hall-${i + 1}.png` }));
  const app = await signedIn();
  const { actions, getState } = app;
  const [first, second] = getState().albumFiles.data;
  const folderSizes = () => getState().locationAlbumFileFolders.data.map(({ filesCount }) => filesCount);
  expect(folderSizes()).toEqual([2]);

  await actions.deleteAlbumFile(first!);
  await settled(app);
  const { allAlbumFilesCount: count, allAlbumFilesThumbnail: cover } = getState().albumFiles;
  expect([count, cover]).toEqual([1, second!.thumbnail!.url]);
  expect(folderSizes()).toEqual([1]);

  actions.selectAlbumFile(second!);
  actions.setAlbumFileForm(second!.id);
  // Undefined, with an event still stored, is what `sendForm` turns into `removeEvent`.
  actions.change('albumFile.formData.eventId', undefined);
  await actions.updateAlbumFile(second!);
  await settled(app);
  // A folder without files is gone from the list, not shown with a size of 0.
  expect(folderSizes()).toEqual([]);
});

test('an event’s file stays in its folder if the reply to its new title is lost', async () => {
  const [event] = standIn.store.rows('events');
  addAlbumFiles(1, () => ({ eventId: event!.id }));
  const app = await signedIn();
  const { actions, getState } = app;
  await actions.fetchFolderAlbumFiles({ event: { eventId: event!.id } });
  const [file] = getState().folderAlbumFiles.data;
  actions.selectAlbumFile(file!);
  actions.setAlbumFileForm(file!.id);
  actions.change('albumFile.formData.title', 'Dugout');
  standIn.failNext(/updateFile/, 'replyLost');
  // Holds back any reload of the list, so the new title below must come from the write itself.
  const reload = standIn.holdNext(/fetchFiles/);
  expect(await actions.updateAlbumFile(file!)).toMatchObject({ ok: true });
  expect(getState().folderAlbumFiles.data).toMatchObject([{ title: 'Dugout' }]);
  reload();
});

test('after a lost reply, the next link leaves alone what was only picked for the one before', async () => {
  // Shortens the waiting on a dead line from 30 seconds to 0.3. The cast is needed because the
  // constant's type is the literal number.
  const timeout = jest.replaceProperty(appConstants, 'TIMEOUT', 300 as 30_000);
  addAlbumFiles(3);
  const { store } = standIn;
  const { actions, getState } = await start();
  await actions.fetchAlbumFiles();
  const [first, second] = store.rows('events').map(({ id }) => id) as [number, number];
  function link(titles: string[], id: number) {
    // Comes first because `selectAlbumFiles` adds to an earlier selection instead of replacing it.
    actions.clearUpdateAlbumFiles();
    actions.selectAlbumFiles(getState().albumFiles.data.filter(({ title }) => titles.includes(title)));
    actions.change('searchEvents.selectedEvent', { id } as never);
    return actions.updateAlbumFiles();
  }
  let reconnect = () => {};
  standIn.afterNext(/fetchFiles/, () => store.update('albumFiles', store.rows('albumFiles')[0]!, { title: 'Dugout' }));
  standIn.failNext(/updateFiles/, 'replyLost');
  // With the line cut right after the lost reply, the app can't find out whether the link was
  // saved, so the first call reports a failure.
  standIn.afterNext(/updateFiles/, () => {
    reconnect = standIn.cutLine();
  });
  expect(await link(['Photo 1', 'Photo 2'], first)).toMatchObject({ ok: false });
  reconnect();
  expect(await link(['Photo 2', 'Photo 3'], second)).toMatchObject({ ok: true });
  // 'Photo 1' was picked only for the first event and keeps it. 'Photo 2' was picked both times
  // and ends with the second.
  expect(store.rows('albumFiles').map(({ eventId }) => eventId)).toEqual([first, second, second]);
  timeout.restore();
});

test('a like outlasts a reload that was sent before it', async () => {
  addAlbumFiles(1);
  const { actions, getState } = await start();
  await actions.fetchAlbumFiles();
  const shown = () => getState().albumFiles.data[0]!;
  const before = shown().likesCount;
  const release = standIn.holdNext(/fetchFiles/);
  const reload = actions.refreshAlbumFiles();
  // The held reload was sent before this like.
  await actions.likeFile(shown());
  release();
  await reload;
  await waitFor(() => expect(shown()).toMatchObject({ liked: true, likesCount: before + 1 }));
  // A reload sent after the like shows that the server has it too, not just the list.
  await actions.refreshAlbumFiles();
  expect(shown()).toMatchObject({ liked: true, likesCount: before + 1 });
});

test('a selection keeps its first hundred files, each once', async () => {
  addAlbumFiles(1);
  const { actions, getState } = await start();
  await actions.fetchAlbumFiles();
  const files = Array.from({ length: 110 }, (_, i) => ({ ...getState().albumFiles.data[0]!, id: String(i) }));
  actions.selectAlbumFiles(files.slice(0, 80));
  // 30 of these 50 are selected already, so 80 + 20 makes exactly 100, which is still within the
  // limit.
  actions.selectAlbumFiles(files.slice(50, 100));
  expect(getState().selectedAlbumFiles.limitExceed).toBe(false);
  // Ten known files and ten new ones: the new ones no longer fit, so the data stays as it was and
  // the flag is set.
  actions.selectAlbumFiles(files.slice(90));
  expect(getState().selectedAlbumFiles).toMatchObject({ data: files.slice(0, 100), limitExceed: true });
});
