/*
 * Drives the album viewer through the mounted app, with files seeded in a fake backend whose
 * replies can be held back or made to fail. Taps and swipes go in through the rendered screen, and
 * the results are read from the screen, the store state and the list of recorded calls. Timing
 * matters in many cases: a reply is held, the user moves on, and only then is it let through. The
 * last cases check the player and the size of its box.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { storage } from '@/api/storage';
import { endVideo, mountAlbum, seedFiles, swipeTo, teamId, userIdOf, video } from '../../../../test/albumViewer';
import { openLink } from '../../../../test/pushAndLinkMocks';
import { seek } from '../../../../test/videoMock';
import { getVideoBox } from './videoBox';

const { standIn } = globalThis;
const { store } = standIn;
/**
 * The addresses of the videos that are playing now. A paused one adds an empty array, which
 * flatMap drops, so an empty result means that nothing plays.
 */
const playing = () => screen.queryAllByTestId('video').flatMap(({ props }) => (props.isPlaying ? props.uri : []));

test('the swiper opens at the tapped file, and only the video in view plays, once it has come to rest', async () => {
  seedFiles({}, { ...video, url: 'media:one.mp4' }, { ...video, url: 'media:two.mp4' });
  const { openSwiper, press } = await mountAlbum();
  await openSwiper(1);
  expect(screen.getByRole('heading', { name: '2024/06/29' })).toBeOnTheScreen();
  expect(playing()).toEqual([expect.stringContaining('one.mp4')]);
  // Position 1.6 is a swipe still under way: file 2 is the nearer one, so the heading already
  // shows its date, but neither video may play until the pager rests at 2.
  await swipeTo(1.6);
  expect(await screen.findByRole('heading', { name: '2024/06/28' })).toBeOnTheScreen();
  expect(playing()).toEqual([]);
  await swipeTo(2);
  await waitFor(() => expect(playing()).toEqual([expect.stringContaining('two.mp4')]));
  // The sheet covers the viewer without closing it, and the video has to stop all the same.
  await press('More actions');
  expect(playing()).toEqual([]);
});

test('near its end the swiper loads more, and it stays on its file when the list changes under it', async () => {
  const ids = seedFiles(...Array.from({ length: 25 }, () => ({})));
  const { actions, getState, openSwiper } = await mountAlbum();
  // With 25 files seeded, opening at index 16 leaves 21 loaded, the last of them at index 20.
  // Moving on to 17 is near enough to that end to bring in the other 4.
  await openSwiper(16);
  expect(getState().albumFiles.data).toHaveLength(21);
  await swipeTo(17);
  await waitFor(() => expect(getState().albumFiles.data).toHaveLength(25));
  await swipeTo(22);
  await act(() => actions.fetchAlbumFiles()); // only the first page is left
  // Index 22 lies outside the 21 rows that remain, so the open file must not depend on its row
  // still being in the list.
  expect(getState().albumFile.data?.id).toBe(`${ids[22]}`);

  await swipeTo(5);
  store.remove('albumFiles', { id: ids[0] });
  await act(() => actions.refreshAlbumFiles());
  expect(getState().albumFile.data?.id).toBe(`${ids[5]}`);
  // Removing the row at index 0 moves the open file from 5 to 4. The index has to follow the file,
  // or the swiper would jump to its neighbour.
  expect(getState().albumFilesSwiper.currentIndex).toBe(4);
});

test('the swipe guide comes back until it has been tapped away', async () => {
  seedFiles({});
  const { back, openSwiper, press } = await mountAlbum();
  await storage.save('isShownVideosSwipeGuide', false);
  await openSwiper(0);
  await press(/Swipe to watch the next media/);
  await back();
  await openSwiper(0);
  await waitFor(() => expect(screen.queryByText('Tap to end tutorial')).toBeNull());
});

test('a swipe up opens the action sheet and a long swipe down closes the viewer; sideways ones do neither', async () => {
  seedFiles({});
  const { back, openSwiper, routes } = await mountAlbum();
  await openSwiper(0);
  // Plays one whole touch with a single move, starting at (200, 300); x and y are the distances
  // moved, with y positive downwards. The one entry in touches matters, because a second finger
  // would make useVerticalSwipes ignore the gesture.
  const swipe = async (x: number, y: number) => {
    const page = screen.getByTestId('albumFilePage');
    const at = (pageX: number, pageY: number) => ({
      nativeEvent: { touches: [{}], changedTouches: [{ pageX, pageY }] },
    });
    await fireEvent(page, 'touchStart', at(200, 300));
    await fireEvent(page, 'touchMove', at(200 + x, 300 + y));
    await fireEvent(page, 'touchEnd', at(200 + x, 300 + y));
  };
  // None of these passes the limits. (-30, -40) goes up 40 but needs more than 2 × 30 = 60; (0,
  // 60) stays under the 100 needed to close outside Android; (180, 120) goes down 120 but 180
  // sideways.
  for (const [x, y] of [
    [-30, -40],
    [0, 60],
    [180, 120],
  ] as const)
    await swipe(x, y);
  expect(routes()).toEqual(['feed', 'albumFileSwiper']);
  expect(screen.queryByText('Share')).toBeNull();
  // Up 40 beats the larger of 10 and 2 × 3. The handler forgets the start point at that moment, so
  // the touchEnd that follows measures no movement and can't close the viewer as well.
  await swipe(3, -40);
  await screen.findByText('Link to Event');
  await back();
  await swipe(0, 120);
  expect(routes()).toEqual(['feed']);
});

test('a like shows at once, ignores taps while it is sent, and is taken back if it fails', async () => {
  seedFiles(video);
  const { getState, openSwiper, press } = await mountAlbum();
  await openSwiper(0);
  await endVideo();
  await press('Show or hide the controls');
  await press('Like', 'switch'); // only brings the hidden buttons back
  for (let i = 0; i < 2; i++) standIn.failNext(/likeFile/, 'offline');
  await press('Like', 'switch');
  await screen.findByText('Your like on the photo or video was not changed.');
  expect(screen.getByRole('button', { name: 'Likes: 0' })).toBeOnTheScreen();
  await press('Retry');
  await screen.findByRole('button', { name: 'Likes: 1' });

  // Holds the reply until answer() is called, so that the second tap falls while the request is
  // still open. toggleLike drops such a tap as long as updating equals the file's id.
  const answer = standIn.holdNext(/unlikeFile/);
  await press('Like', 'switch');
  await press('Like', 'switch');
  expect(screen.getByRole('button', { name: 'Likes: 0' })).toBeOnTheScreen();
  // The swiper opens this row when the user swipes away and back.
  expect(getState().albumFiles.data[0]).toMatchObject({ liked: false, likesCount: 0 });
  await act(async () => answer());
  await waitFor(() => expect(getState().albumFileMemberLikes.updating).toBe(false));
  // One call for two taps shows that the second was dropped, not queued for later.
  expect(standIn.calls.filter((call) => /unlikeFile/.test(call))).toHaveLength(1);
});

test('a like whose reply comes while its list is open can be taken back', async () => {
  const [id] = seedFiles({});
  const { back, openFile, press } = await mountAlbum();
  await openFile(id);
  // The reply arrives while the list of likes covers the file. If the updating mark stayed behind
  // after that, the next tap would be swallowed and no unlikeFile would go out.
  const answer = standIn.holdNext(/likeFile/);
  await press('Like', 'switch');
  await press('Likes: 1');
  await act(async () => answer());
  await back();
  await press('Like', 'switch');
  // The longer name is needed here, since /likeFile/ also matches unlikeFile.
  await waitFor(() => expect(standIn.calls.at(-1)).toMatch(/unlikeFile/));
});

test('whoever comes back from the comments of a photo sees their number, or that somebody has deleted it', async () => {
  const [id] = seedFiles({}, {});
  const { back, openSwiper, press } = await mountAlbum();
  await openSwiper(0);
  // Goes straight into the backend after the swiper has loaded, which is why the button still says
  // 0 when it is pressed.
  store.add('comments', { teamId: teamId(), about: 'file', aboutId: id!, userId: userIdOf('bob'), content: 'Nice' });
  await press('Comments: 0');
  await screen.findByText('Nice');
  await fireEvent.changeText(screen.getByLabelText('Write a comment...'), 'Thanks');
  const answer = standIn.holdNext(/createFileComment/);
  await press('Send');
  await back();
  // The 2 is made up of the comment by bob and the user's own, whose reply is still held at this
  // point.
  await screen.findByRole('button', { name: 'Comments: 2' });
  await act(async () => answer());
  await press('Comments: 2');
  // The file disappears while its comments are open, so the viewer learns of it only on the way
  // back. The menu must then go too, as there is no file left to act on, and return with the next
  // file.
  store.remove('albumFiles', { id });
  await back();
  await screen.findByText('The requested resource is not available.');
  expect(screen.queryByRole('button', { name: 'More actions' })).toBeNull();
  await swipeTo(1);
  await screen.findByRole('button', { name: 'More actions' });
});

test('the next file can be liked while the like of the last one is still on its way', async () => {
  seedFiles({}, {});
  const { getState, goHome, openSwiper, press } = await mountAlbum();
  await openSwiper(1);
  const answer = standIn.holdNext(/likeFile/);
  await press('Like', 'switch');
  await swipeTo(0);
  // toggleLike blocks a tap only when updating holds the same id, so the held like of file 1
  // doesn't stop this one.
  await press('Like', 'switch');
  await act(async () => answer());
  await waitFor(() => expect(standIn.calls.filter((call) => /likeFile/.test(call))).toHaveLength(2));
  expect(getState().albumFiles.data.map(({ liked }) => liked)).toEqual([true, true]);
  await goHome();
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
});

// Undoing a failed like must find its file by id. The swiper has moved from the first file to the
// second by then, so undoing it on whatever is open would take away the second file's like and its
// count of 1.
test('a like that fails after the user has swiped on leaves the next file alone', async () => {
  seedFiles({}, {});
  const { actions, getState, openSwiper } = await mountAlbum();
  await openSwiper(1);
  const [first, second] = getState().albumFiles.data;
  await act(() => actions.likeFile(second!));
  await swipeTo(0);
  for (let i = 0; i < 2; i++) standIn.failNext(/likeFile/, 'offline');
  const answer = standIn.holdNext(/likeFile/);
  await act(async () => void actions.likeFile(first!));
  await swipeTo(1);
  await act(async () => answer());
  await screen.findByText('Your like on the photo or video was not changed.');
  expect(getState().albumFile.data).toMatchObject({ id: second!.id, liked: true, likesCount: 1 });
});

// The link opens a second viewer above the photo's, and both use the same album file slice. Going
// back therefore has to put the photo in it again, which the heading with the photo's date proves.
test('a linked video waits for a tap, a failed load offers a retry, and the viewer below gets its file back', async () => {
  const [photoId, videoId] = seedFiles({}, video);
  const { back, getState, openFile, press } = await mountAlbum();
  await openFile(photoId);
  standIn.failNext(/fetchFileDetail/, 'offline');
  await act(async () => openLink(`zorpa://teams/${getState().currentTeam.id}/videos/${videoId}`));
  await press('Retry');
  await screen.findByTestId('video');
  expect(playing()).toEqual([]);
  await press('Play');
  expect(playing()).toHaveLength(1);
  await back();
  expect(await screen.findByRole('heading', { name: '2024-06-30' })).toBeOnTheScreen();
});

test('a video replays, pauses in the background, loads again after an error, and leaves full screen by going back', async () => {
  const [id] = seedFiles(video);
  const { back, getState, openFile, press } = await mountAlbum();
  // The spy has to be in place before the file opens, so that its last call carries the listener
  // registered since then. Calling that listener with 'background' plays the part of the system.
  const listen = jest.spyOn(AppState, 'addEventListener');
  await openFile(id);
  const report = (event: string, ...args: unknown[]) => fireEvent(screen.getByTestId('video'), event, ...args);
  await endVideo();
  await press('Play again');
  expect(seek).toHaveBeenLastCalledWith(0);
  expect(playing()).toHaveLength(1);

  await act(async () => listen.mock.lastCall![1]('background'));
  expect(playing()).toEqual([]);

  // Reports 45 seconds played before the error. The load after the next Play must seek back to 45
  // instead of starting at 0.
  await report('progress', 45);
  await report('error');
  expect(screen.getByText('Failed to load video')).toBeOnTheScreen();
  await press('Play');
  await report('load', { duration: 120, width: 1920, height: 1080 });
  expect(seek).toHaveBeenLastCalledWith(45);

  await press('Show or hide the controls');
  await press('Full screen');
  expect(screen.queryByRole('button', { name: 'More actions' })).toBeNull();
  expect(getState().route.statusBarHidden).toBe(true);
  await back();
  expect([getState().route.statusBarHidden, getState().app.isFullScreen]).toEqual([false, false]);
  // The menu can be pressed again, so going back ended full screen but left the viewer open.
  await press('More actions');
});

// The page is 320 × 600 throughout. Landscape gets 320 × 9 / 16 = 180 in height; in full screen it
// swaps the sides to 600 × 320 and is turned; portrait fills the page as it is.
test.each([
  ['landscape', true, false, { width: 320, height: 180, isRotated: false }],
  ['landscape in full screen', true, true, { width: 600, height: 320, isRotated: true }],
  ['portrait in full screen', false, true, { width: 320, height: 600, isRotated: false }],
])('the box of a video: %s', (_, isLandscape, isFullScreen, box) => {
  expect(getVideoBox({ width: 320, height: 600 }, isLandscape, isFullScreen)).toEqual(box);
});
