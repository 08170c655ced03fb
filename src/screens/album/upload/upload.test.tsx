import { act, screen, waitFor } from '@testing-library/react-native';
import { storage } from '@/api/storage';
import { requestCameraAccess } from '@/platform/CameraPreview';
import {
  canSaveCapture,
  cleanup,
  exportEntry,
  getLibraryAccess,
  readLibraryPage,
  saveCapture,
} from '@/platform/mediaLibrary';
import type { CameraPreviewProps, LibraryEntry } from '@/platform/mediaTypes';
import { mountApp } from '../../../../test/app';
import { markGuidesSeen } from '../../../../test/markGuidesSeen';
import { selectableFile } from './limits';

jest.mock('@/platform/mediaLibrary', () => ({
  hasLibrary: true,
  ...Object.fromEntries(
    ['canSaveCapture', 'cleanup', 'exportEntry', 'getLibraryAccess', 'readLibraryPage', 'saveCapture'].map((name) => [
      name,
      jest.fn(),
    ]),
  ),
}));
jest.mock('@/platform/CameraPreview', () => {
  const { useEffect, useImperativeHandle, useState } = require('react');
  return {
    hasCamera: async () => true,
    openSettings: jest.fn(),
    requestCameraAccess: jest.fn(),
    CameraPreview({ ref, onReady }: CameraPreviewProps) {
      const [video] = useState(() => Promise.withResolvers());
      useImperativeHandle(ref, () => ({ record: () => video.promise, stop: () => video.resolve({}) }));
      useEffect(onReady, []);
      return null;
    },
  };
});

const { standIn } = globalThis;
const { store } = standIn;

function entry(name: string, fields?: Partial<LibraryEntry>): LibraryEntry {
  return {
    id: name,
    name,
    type: 'image',
    uri: `ph://${name}`,
    width: 40,
    height: 30,
    duration: 0,
    takenAt: 1e12,
    ...fields,
  };
}
const library = [entry('a.jpg'), entry('b.mov', { type: 'video/quicktime', duration: 12.9 }), entry('c.jpg')];
/** Each file's bytes are its name. */
const exported = async ({ name }: LibraryEntry) => `data:text/plain,${name}`;
const bytesOf = async (url: string) => (await fetch(url.replace('media:', 'http://localhost/media/'))).text();
const arrived = () =>
  Promise.all(store.rows('albumFiles').map((file) => (file.sentAt ? bytesOf(file.url) : 'waiting')));

/** The answers to the next PUTs, in order. Without one, or after `undefined`, a PUT goes to the stand-in. */
let putAnswers: (((init: RequestInit) => Promise<Response | undefined>) | undefined)[];
let putHeaders: unknown[];
const standInFetch = globalThis.fetch;
const untilAborted = ({ signal }: RequestInit) =>
  new Promise<never>((_, reject) => signal!.addEventListener('abort', reject));

beforeEach(async () => {
  await storage.save('mediaUploader/restrictModalKey_221118', { hidden: true });
  jest.mocked(getLibraryAccess).mockResolvedValue('all');
  jest.mocked(readLibraryPage).mockResolvedValue({ entries: library });
  jest.mocked(exportEntry).mockImplementation(exported);
  jest.mocked(requestCameraAccess).mockResolvedValue(true);
  jest.mocked(canSaveCapture).mockResolvedValue(true);
  jest.mocked(cleanup).mockClear();
  putAnswers = [];
  putHeaders = [];
  globalThis.fetch = async (url, init) => {
    if (String(url) === 'data:gone') throw new Error('No such file');
    if (String(url).startsWith('data:')) return new Response(String(url).split(',')[1]);
    if (init?.method !== 'PUT' || !String(url).includes('/media/')) return standInFetch(url, init);
    putHeaders.push(init.headers);
    return (await putAnswers.shift()?.(init)) ?? standInFetch(url, init);
  };
});
afterAll(() => {
  globalThis.fetch = standInFetch;
});

async function openUploader() {
  await markGuidesSeen();
  const app = await mountApp();
  const press = async (name: string | RegExp, role = 'button') =>
    app.user.press(await screen.findByRole(role, { name }));
  await press('Album', 'tab');
  await press('Upload Media');
  async function upload(names = ['a.jpg', 'b.mov', 'c.jpg']) {
    for (const name of names) await press(name, 'checkbox');
    await press('Team Only');
  }
  const hasEnded = () => waitFor(() => expect(app.getState().uploadAlbumFiles.isUploadable).toBe(true));
  return { ...app, press, upload, hasEnded };
}

test.each([
  [{ type: 'video/mp4', duration: 300, name: '' }, true],
  [{ type: 'video/mp4', duration: 300.5 }, false],
  [{ type: 'image/gif' }, false],
  [{ name: 'fun.GIF' }, false],
  [{ name: '' }, false],
])('the gallery’s answer to %j is %s', (fields, isOffered) => {
  expect(selectableFile(entry('a.jpg', fields))).toBe(isOffered);
});

test('files go up in the order picked, linked to the chosen event, and then show in the album', async () => {
  const event = store.rows('events').find(({ endsAt, opponentId }) => opponentId && Date.parse(endsAt) < Date.now())!;
  const held = Promise.withResolvers<undefined>();
  putAnswers = [undefined, () => held.promise];
  const { press, user, upload, getState } = await openUploader();
  await press('Add Media to Existing Event');
  await user.press((await screen.findAllByText(event.title))[0]!);
  await upload(['a.jpg', 'c.jpg', 'b.mov', 'a.jpg']); // the second tap takes it out again
  await screen.findByText('Uploading media... 1/2');
  expect(getState().progressToast.data?.progress).toBe(50);
  expect(await screen.findByRole('button', { name: 'Upload Media' })).toBeDisabled();
  await act(async () => held.resolve(undefined));
  await screen.findByRole('button', { name: 'All Media' });

  expect(await arrived()).toEqual(['c.jpg', 'b.mov']);
  expect(store.rows('albumFiles')[1]).toMatchObject({ eventId: event.id, publishLevel: 'private', duration: 12 });
  expect(putHeaders[1]).toEqual({
    'Content-Type': 'video/mp4',
    'Cache-Control': 'no-cache',
    'x-amz-meta-origintype': 'video/quicktime',
    'x-amz-meta-height': '30',
    'x-amz-meta-width': '40',
  });
  expect(cleanup).toHaveBeenCalledTimes(2);
  expect(screen.queryByText(/Uploading media/)).toBeNull();
});

test.each([
  ['refused', async () => new Response('', { status: 403 })],
  ['cut off', () => Promise.reject(new Error())],
])('a file that is %s ends the upload; "Retry" sends only what is missing', async (_, answer) => {
  putAnswers = [undefined, answer];
  const { press, upload, hasEnded } = await openUploader();
  await upload();
  await screen.findByText('Not uploaded (2): b.mov, c.jpg');
  await hasEnded();
  expect(await arrived()).toEqual(['a.jpg', 'waiting', 'waiting']);
  await press('Retry');
  await waitFor(async () => expect(await arrived()).toEqual(['a.jpg', 'b.mov', 'c.jpg']));
  await hasEnded();
});

test('files given up leave the album; if that fails the user is told, and "Retry" finishes it after a lost reply', async () => {
  putAnswers = [() => Promise.reject(new Error())];
  const { press, upload } = await openUploader();
  await upload(['a.jpg', 'c.jpg']);
  await screen.findByText('Not uploaded (2): a.jpg, c.jpg');
  standIn.failNext(/cancelEncodingFile/, 'replyLost');
  await press('Dismiss');
  await screen.findByText(/still show as “Processing”/);
  await press('Retry');
  await waitFor(async () => expect(await arrived()).toEqual([]));
  expect(screen.queryByText(/still show as “Processing”/)).toBeNull();
});

test('files that can’t be read are named, and the others go on', async () => {
  jest.mocked(exportEntry).mockRejectedValueOnce(new Error()).mockResolvedValueOnce('data:gone');
  const { user, upload } = await openUploader();
  await upload();
  await screen.findByText('These files could not be read and were left out: a.jpg');
  await screen.findByText('Not uploaded (1): b.mov');
  for (const button of screen.getAllByRole('button', { name: 'Dismiss' })) await user.press(button);
  await waitFor(async () => expect(await arrived()).toEqual(['c.jpg']));
});

test('when the server can’t prepare the upload, the uploader keeps its selection', async () => {
  const { upload, hasEnded } = await openUploader();
  standIn.refuseNext(/createFiles/, 503);
  await upload(['c.jpg']);
  await screen.findByText('The files were not uploaded.');
  await upload([]);
  await waitFor(async () => expect(await arrived()).toEqual(['c.jpg']));
  await hasEnded();
});

test('after a team switch the upload stays with its team, and a cancel stops it', async () => {
  const held = Promise.withResolvers<undefined>();
  putAnswers = [() => held.promise, untilAborted];
  const { press, upload, actions, getState, hasEnded } = await openUploader();
  const team = getState().currentTeam;
  const prepare = standIn.holdNext(/createFiles/);
  await upload();
  const other = store.add('teams', { name: 'Other Team', sportId: 2 });
  store.add('members', { teamId: other.id, userId: getState().auth.user!.id, name: 'Ann', role: 'administrator' });
  await act(() => actions.fetchMyTeams());
  await act(() => actions.setCurrentTeamIfNeeded(getState().myTeams.data.find(({ id }) => id === other.id)!));
  await act(async () => prepare());
  await screen.findByText('Uploading media... 0/3');
  await act(async () => held.resolve(undefined));
  await screen.findByText('Uploading media... 1/3');

  standIn.failNext(/cancelUploadingFiles/, 'offline');
  await press('Cancel');
  await press('Yes');
  await screen.findByText('The upload could not be cancelled.');
  await press('Cancel');
  await press('Yes');
  await screen.findByText('Upload cancelled after 1 of 3 files.');
  await hasEnded();
  expect(store.rows('albumFiles').map(({ teamId }) => teamId)).toEqual([team.id]);
  expect(putHeaders).toHaveLength(2);
});

test('signing out stops the upload', async () => {
  putAnswers = [untilAborted];
  const { upload, actions } = await openUploader();
  await upload();
  await screen.findByText('Uploading media... 0/3');
  await act(async () => actions.endSession());
  await waitFor(() => expect(cleanup).toHaveBeenCalledTimes(3));
  expect(putHeaders).toHaveLength(1);
  expect(screen.queryByText(/Not uploaded|Upload cancelled/)).toBeNull();
});

test('the notice of the limits can be hidden for good, and the gallery reads on past a page of GIFs', async () => {
  await storage.delete('mediaUploader/restrictModalKey_221118');
  jest.mocked(readLibraryPage).mockResolvedValueOnce({ entries: [entry('fun.gif')], nextCursor: '1' });
  const { press } = await openUploader();
  await press("Don't show this again", 'checkbox');
  await press('OK');
  await screen.findByRole('checkbox', { name: 'a.jpg' });
  expect(await storage.get('mediaUploader/restrictModalKey_221118')).toEqual({ hidden: true });
});

test('refused permissions lead to the settings', async () => {
  const { openSettings } = jest.requireMock('@/platform/CameraPreview');
  jest.mocked(getLibraryAccess).mockResolvedValue('none');
  jest.mocked(requestCameraAccess).mockResolvedValueOnce(false);
  jest.mocked(canSaveCapture).mockResolvedValue(false);
  const { press, user } = await openUploader();
  await user.press(await screen.findByText(/allow access to them in Settings/));
  for (const reason of [/camera and microphone/, /saved with your photos/]) {
    await press('Camera');
    await press('Take Video');
    await screen.findByText(reason);
    await press('Settings');
  }
  await waitFor(() => expect(openSettings).toHaveBeenCalledTimes(3));
});

test('a recording is selected at once, unless it is too long', async () => {
  const { press } = await openUploader();
  async function record(name: string, duration: number) {
    jest.mocked(saveCapture).mockResolvedValue(entry(name, { type: 'video/mp4', duration }));
    await press('Camera');
    await press('Take Video');
    await screen.findByRole('heading', { name: '00:00' });
    await press('Take Video');
    await press('Stop recording');
  }
  await record('long.mp4', 300.4);
  await screen.findByText(/^Videos longer than 5 minutes/);
  await press('OK');
  await record('goal.mp4', 300);
  expect(await screen.findByRole('checkbox', { name: 'goal.mp4' })).toBeChecked();
  expect(screen.queryByRole('checkbox', { name: 'long.mp4' })).toBeNull();
});
