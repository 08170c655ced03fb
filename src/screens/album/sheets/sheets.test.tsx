/*
 * Runs the action sheet, the edit form and the publish sheets against `standIn`, from the press of
 * a button to the stored record. The tests seed files, mount the album as a certain user and then
 * compare the screen, the app's state and the records in `store`. Several of them change a record
 * behind the app's back, or make a request fail or wait, to show that a save sends just what the
 * user changed. Others check which screens remain open afterwards.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { share } from '@/platform/share';
import { mountAlbum, seedFiles, video } from '../../../../test/albumViewer';

// Jest moves this above the imports, so the screens get the mock as well and no system share
// dialog is opened.
jest.mock('@/platform/share', () => ({ share: jest.fn() }));

const { standIn } = globalThis;
const { store } = standIn;
const GAME = 'League game: Hill Bears';
const gameId = () => store.find('events', { title: GAME })!.id;
/**
 * Reads the record anew on each call, so it shows the effect of a save and gives undefined after a
 * deletion.
 */
const stored = (id?: number) => store.find('albumFiles', { id });
/**
 * A string has to match the full name, so 'Edit' doesn't also find 'Edit Privacy'. The query gives
 * null when there is no match, where a `getBy` would throw.
 */
const hasButton = (name: string) => !!screen.queryByRole('button', { name });

// Ann and Bob may both edit the photo and read the same message, but only Ann is offered to change
// the privacy on the spot. Cy can't edit it and is referred to somebody who can.
test.each([
  ['ann', true, /you need to change privacy/, 'Change Privacy'],
  ['bob', true, /you need to change privacy/, 'OK'],
  ['cy', false, /contact admin or publisher/, 'OK'],
])("what %s may do with Bob's private photo", async (name, canEdit, refusal, button) => {
  const [id] = seedFiles({});
  const { openFile, press } = await mountAlbum(name);
  await openFile(id);
  await press('More actions');
  await screen.findByText('Link to Event');
  expect(['Edit', 'Edit Privacy', 'Delete'].map(hasButton)).toEqual([canEdit, canEdit, canEdit]);
  await press('Share');
  await screen.findByText(refusal);
  expect(['Change Privacy', 'OK'].filter(hasButton)).toEqual([button]);
  expect(share).not.toHaveBeenCalled();
});

test('a file is published from its sheet, and can then be shared', async () => {
  const [id] = seedFiles(video);
  const { getState, openSwiper, press } = await mountAlbum();
  await openSwiper(0);
  await press('More actions');
  await press('Edit Privacy');
  await screen.findByRole('heading', { name: 'Who can see this video?' });
  await press('Help');
  expect(screen.getByText(/^Video privacy settings can be edited/)).toBeOnTheScreen();
  await press(/Your team members and followers/, 'radio');
  await press('Save and Share');
  await screen.findByText('Video information has been updated');
  // Both the stored record and the list already in the app have to change, without the list being
  // opened again.
  expect([stored(id)?.publishLevel, getState().albumFiles.data[0]?.publishLevel]).toEqual(['fan', 'fan']);
  // The sheet must be gone before More actions is pressed again, so that the next presses go to
  // the new sheet.
  await waitFor(() => expect(hasButton('Save and Share')).toBe(false));
  await press('More actions');
  await press('Share');
  await waitFor(() => expect(share).toHaveBeenCalledTimes(1));
  // The mock is shared by the tests of this file. Clearing its calls keeps this one from being
  // counted in a later test.
  jest.mocked(share).mockClear();
});

test('a level that was chosen for a photo can be gone on with over another, and says which photo it is for', async () => {
  const [dugout, mound] = seedFiles({ title: 'Dugout' }, { title: 'Mound' });
  const { back, openFile, press } = await mountAlbum();
  await openFile(dugout);
  await press('More actions');
  await press('Edit Privacy');
  await press(/Your team members and followers/, 'radio');
  // Leaves the sheet without saving, so the choice for Dugout is still pending when Mound is
  // opened.
  await back();
  await openFile(mound);
  await screen.findByText('2024-06-29');
  await press('Continue');
  // The sheet now lies over Mound but must name Dugout, because that is the photo Save and Share
  // will change. Mound has to stay private.
  await screen.findByText('Dugout');
  await press('Save and Share');
  await waitFor(() => expect([dugout, mound].map((id) => stored(id)?.publishLevel)).toEqual(['fan', 'private']));
  await screen.findByText('2024-06-29');
});

test('whoever saves a photo’s level without a choice leaves it as somebody else has changed it', async () => {
  const [id] = seedFiles({ title: 'Dugout' });
  const { openFile, press } = await mountAlbum();
  await openFile(id);
  await press('More actions');
  // With the detail request held back, the sheet doesn't hear of the change made next and still
  // goes by 'private'. Saving without a choice must not send that outdated level over the new
  // 'fan'.
  standIn.holdNext(/fetchFileDetail/);
  await press('Edit Privacy');
  store.update('albumFiles', stored(id)!, { publishLevel: 'fan' });
  await press('Save');
  await screen.findByText('Photo information has been updated');
  expect(stored(id)?.publishLevel).toBe('fan');
});

test('the edit form saves tags, description and level, unlinks the event, and keeps the title if it is emptied', async () => {
  const [id] = seedFiles({ ...video, title: 'Home run', eventId: gameId() });
  const { getState, openSwiper, press } = await mountAlbum();
  await openSwiper(0);
  await press('More actions');
  await press('Edit');
  await fireEvent.changeText(await screen.findByLabelText('Title'), '');
  // Two spaces, a tab, a repeated tag and a trailing space are all cleaned away, while 'a' and 'A'
  // remain two tags.
  await fireEvent.changeText(screen.getByLabelText(/^Enter tags/), 'a b  a\tA ');
  await fireEvent.changeText(screen.getByLabelText('Description'), 'Ninth inning');
  await press(/^Linked Event/);
  await screen.findByText('League game: Harbor Hawks');
  // The same title also stands in the form's row, so the last match is taken, which is the one in
  // the picker. Tapping the event that is already linked deselects it.
  await fireEvent.press(screen.getAllByText(GAME).at(-1)!);
  await screen.findByText('Please Select...');
  // The link is missing while the file is private and must appear after 'fan' is chosen, before
  // anything is saved.
  expect(screen.queryByText('Manage Followers')).toBeNull();
  await press(/^Privacy/);
  await press(/Your team members and followers/, 'radio');
  await screen.findByText('Manage Followers');
  await press('SAVE');
  await screen.findByText('Video information has been updated');
  // The title was emptied above, yet the old one is expected here. The missing event is stored as
  // id 0, and appears as null metadata in the app's state.
  const saved = { title: 'Home run', tags: ['a', 'b', 'A'], description: 'Ninth inning', publishLevel: 'fan' };
  expect(stored(id)).toMatchObject({ ...saved, eventId: 0 });
  expect(getState().albumFiles.data[0]).toMatchObject({ ...saved, eventMetadata: null });
});

test('tags that were sent without a reply can be changed back, also beside an edit that was left', async () => {
  const [id] = seedFiles({ title: 'Mound', tags: ['cup'] });
  const { back, openFile, press } = await mountAlbum();
  const edit = async (label: string | RegExp, text: string) => {
    await press('More actions');
    await press('Edit');
    await fireEvent.changeText(await screen.findByLabelText(label), text);
  };
  await openFile(id);
  await edit('Title', 'Dugout');
  // The new title is left unsaved on purpose and is taken up again at the end.
  await back();
  await edit(/^Enter tags/, 'night');
  // The tags are stored, but neither the reply nor the detail request that follows gets through,
  // so the app can't know that 'night' was saved.
  standIn.failNext(/updateFile/, 'replyLost', /fetchFileDetail/);
  await press('SAVE');
  await screen.findByText('Failed to update photo');
  expect(stored(id)?.tags).toEqual(['night']);
  // 'cup' is what the app last knew to be stored. It has to be sent all the same, because the
  // record says 'night' by now.
  await edit(/^Enter tags/, 'cup');
  await press('SAVE');
  await waitFor(() => expect(stored(id)?.tags).toEqual(['cup']));
  // Takes up the title that was left earlier. Saving it must not bring back the tags as they were
  // at that time.
  await press('Continue');
  await press('SAVE');
  await waitFor(() => expect(stored(id)).toMatchObject({ title: 'Dugout', tags: ['cup'] }));
});

test('an event that was linked without a reply can be taken out again', async () => {
  const [id] = seedFiles({});
  const { openFile, press } = await mountAlbum();
  // The same taps link the event the first time and unlink it the second time.
  const tapGame = async () => {
    await press('More actions');
    await press('Edit');
    await press(/^Linked Event/);
    await screen.findByText('League game: Harbor Hawks');
    await fireEvent.press(screen.getAllByText(GAME).at(-1)!);
  };
  await openFile(id);
  await tapGame();
  // As with the tags, the link is stored while the app only sees a failure.
  standIn.failNext(/updateFile/, 'replyLost', /fetchFileDetail/);
  await press('SAVE');
  await screen.findByText('Failed to update photo');
  expect(stored(id)?.eventId).toBe(gameId());
  await tapGame();
  // The second tap has to count as taking the event out, even though the app never had
  // confirmation that it was linked. The save must then store 0.
  await screen.findByText('Please Select...');
  await press('SAVE');
  await waitFor(() => expect(stored(id)?.eventId).toBe(0));
});

test('a retried edit undoes no later change of level, and an earlier search links nothing', async () => {
  const [id] = seedFiles({ publishLevel: 'fan' });
  const { actions, getState, openFile, press } = await mountAlbum();
  await openFile(id);
  // Leaves an event selected from a search outside the form. The edit below never opens the
  // picker, so the file must still have event id 0 at the end.
  await act(async () => {
    await actions.searchEvents();
    actions.selectEventSearchResult(gameId());
  });
  await press('More actions');
  await press('Edit');
  await fireEvent.changeText(await screen.findByLabelText('Title'), 'Dugout');
  expect(screen.queryByLabelText('Description')).toBeNull();
  standIn.failNext(/updateFile/, 'offline');
  await press('SAVE');
  await screen.findByText('Failed to update photo');
  // The level changes between the failed save and its retry. Retry may send only the title, or the
  // photo would be back at 'fan'.
  await act(() => actions.unpublishAlbumFile(getState().albumFile.data!));
  await press('Retry');
  await waitFor(() => expect(stored(id)).toMatchObject({ title: 'Dugout', publishLevel: 'private', eventId: 0 }));
});

test('a file is linked to an event, whose page then shows it; a level that was changed meanwhile stays', async () => {
  const [id] = seedFiles({ title: 'Dugout', publishLevel: 'fan' });
  const { actions, openFile, press, routes } = await mountAlbum();
  await act(() => actions.fetchEvent(gameId())); // its media are loaded before the file belongs to them
  await openFile(id);
  store.update('albumFiles', stored(id)!, { publishLevel: 'private' }); // by somebody else
  await press('More actions');
  await press('Link to Event');
  await fireEvent.press(await screen.findByText(GAME));
  await press('SAVE');
  // The app still knew the photo as 'fan' when the event was linked, so this fails if linking
  // sends the level along.
  await waitFor(() => expect(stored(id)).toMatchObject({ eventId: gameId(), publishLevel: 'private' }));
  await press('More actions');
  await press('View Event Details');
  await screen.findByRole('heading', { name: GAME });
  await screen.findByRole('button', { name: 'Dugout' });
  // The viewer is gone from the stack, and the event lies directly on the tab's first screen.
  expect(routes()).toEqual(['feed', 'event']);
});

test("a tag's files replace the viewer, above the event that led there", async () => {
  const [id] = seedFiles({ eventId: gameId() }, {});
  const { getState, open, openFile, press, routes } = await mountAlbum();
  await open('event', { eventId: gameId() });
  await openFile(id);
  await press('More actions');
  await screen.findByText('View Event Details');
  await press('Eastside League');
  // `toMatchObject` also compares the length of an array, so the file without the event must not
  // be in the list. The app's state has ids as strings, the store as numbers.
  await waitFor(() => expect(getState().tagAlbumFiles.data).toMatchObject([{ id: `${id}` }]));
  // The viewer between the event and the tag's files was closed, while the event stays below for
  // going back.
  expect(routes()).toEqual(['feed', 'event', 'tagAlbumFiles']);
  expect(getState().album.tagAlbumFiles.pageTitle).toBe('Eastside League');
});

test('a file that loses the tag of its list leaves that list, and the swiper closes', async () => {
  seedFiles({ tags: ['cup'] }, { tags: ['cup'] });
  const { getState, openSwiper, press, routes } = await mountAlbum();
  await openSwiper(0, { tag: 'cup' });
  await press('More actions');
  await press('Edit');
  await fireEvent.changeText(await screen.findByLabelText(/^Enter tags/), 'league');
  await press('SAVE');
  await waitFor(() => expect(routes()).toEqual(['feed']));
  // The file leaves only the list of 'cup'. The whole album keeps both, the first one with its new
  // tag.
  expect(getState().tagAlbumFiles.data).toHaveLength(1);
  expect(getState().albumFiles.data.map(({ tags }) => tags)).toEqual([['league'], ['cup']]);
});

test('a failed deletion keeps the viewer open; a successful one closes it and nothing else', async () => {
  const [id] = seedFiles({}, {});
  const { getState, open, openSwiper, press, routes } = await mountAlbum();
  // One more screen below the viewer shows whether closing the viewer takes away too much.
  await open('teamSettings');
  await openSwiper(0);
  await press('More actions');
  await press('Delete');
  // The deletion is named twice so that a repeat of the request fails as well, and the failure
  // reaches the user.
  standIn.failNext(/deleteFile/, 'offline', /deleteFile/);
  await press('OK');
  await screen.findByText('Failed to delete photo');
  expect(routes()).toContain('albumFileSwiper');
  await press('Retry');
  await waitFor(() => expect(getState().albumFiles.data).toHaveLength(1));
  // Only the swiper was closed, though the album still has another file it could have shown.
  expect(routes()).toEqual(['feed', 'teamSettings']);
  expect(stored(id)).toBeUndefined();
});
