/*
 * Drives album uploads through the mounted app, from the tap in the gallery to the rows and bytes
 * on the server, and checks what the user is told when a step fails. The photo library, the camera
 * and the check before leaving are mocked; requests end at `standIn`, whose tables are read back.
 * `beforeEach` installs a fetch that takes the answers to PUTs from a queue, so a test fills
 * `putAnswers` before it starts an upload. Most tests then open the uploader with `openUploader`,
 * tap through it and wait for text or rows, because the sending goes on after the tap has
 * returned.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { storage } from '@/api/storage';
import { requestCameraAccess } from '@/platform/CameraPreview';
import {
  canSaveCapture,
  chooseMedia,
  cleanup,
  exportEntry,
  getLibraryAccess,
  readLibraryPage,
  saveCapture,
} from '@/platform/mediaLibrary';
import type { CameraPreviewProps, LibraryEntry } from '@/platform/mediaTypes';
import { configureStore } from '@/store';
import { unfinishedUploads } from '@/store/album/openUploads';
import { mountApp } from '../../../../test/app';
import { untilQuiet } from '../../../../test/faults/faultTable';
import { markGuidesSeen } from '../../../../test/markGuidesSeen';
import { tapPush } from '../../../../test/pushAndLinkMocks';
import { selectableFile } from './limits';

// Jest lifts this call above the imports, so the factory builds its mocks from plain strings. The
// functions return undefined until `beforeEach` or a test gives them an answer.
jest.mock('@/platform/mediaLibrary', () => ({
  hasLibrary: true,
  // The subscription hands back an empty unsubscribe function, and no change of the library is
  // ever reported.
  onLibraryChange: () => () => {},
  ...Object.fromEntries(
    [
      'canSaveCapture',
      'chooseMedia',
      'cleanup',
      'exportEntry',
      'getLibraryAccess',
      'readLibraryPage',
      'saveCapture',
    ].map((name) => [name, jest.fn()]),
  ),
}));
/**
 * The prefix `mock` is what allows a lifted factory to refer to a variable outside itself.
 */
const mockLeavingChecks: (() => boolean)[] = [];
jest.mock('@/platform/askBeforeLeaving', () => ({
  // Keeps each check instead of acting on it, so that a test can ask later whether one of them
  // would hold the user back.
  askBeforeLeaving: (isNeeded: () => boolean) => mockLeavingChecks.push(isNeeded),
}));
jest.mock('@/platform/CameraPreview', () => {
  // React has to be required in here, since a lifted factory may not use the file's imports.
  const { useEffect, useImperativeHandle, useState } = require('react');
  return {
    hasCamera: async () => true,
    openSettings: jest.fn(),
    requestCameraAccess: jest.fn(),
    CameraPreview({ ref, onReady }: CameraPreviewProps) {
      // One promise for each mounted camera: `record` hands it out and `stop` settles it. A second
      // recording therefore needs a newly mounted camera.
      const [video] = useState(() => Promise.withResolvers());
      useImperativeHandle(ref, () => ({ record: () => video.promise, stop: () => video.resolve({}) }));
      // With the empty list of dependencies, the camera reports ready once after mounting, and its
      // cleanup runs at unmounting. That cleanup is how a form closed by a push still gets a
      // finished recording.
      useEffect(() => {
        onReady();
        return () => video.resolve({}); // the end of its stream ends a recording
      }, []);
      return null;
    },
  };
});

const { standIn } = globalThis;
/**
 * The tables of the server, not the app's own store, which the tests read through `getState`.
 */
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
/**
 * The video's fraction of a second is there to show the rounding: 12.9 has to reach the server as
 * 12.
 */
const library = [entry('a.jpg'), entry('b.mov', { type: 'video/quicktime', duration: 12.9 }), entry('c.jpg')];
/** Each file's bytes are its name. */
const exported = async ({ name }: LibraryEntry) => `data:text/plain,${name}`;
/**
 * Turns a stored `media:` address into one that fetch accepts. Being no PUT, the request passes by
 * the queue of answers.
 */
const bytesOf = async (url: string) => (await fetch(url.replace('media:', 'http://localhost/media/'))).text();
/**
 * Gives one item for each row of the table, in its order: the file's bytes, or 'waiting' if the
 * server has prepared the row but received no file. After one of three files that is ['a.jpg',
 * 'waiting', 'waiting'].
 */
const arrived = () =>
  Promise.all(store.rows('albumFiles').map((file) => (file.sentAt ? bytesOf(file.url) : 'waiting')));

/** The answers to the next PUTs, in order. Without one, or after `undefined`, a PUT goes to the stand-in. */
let putAnswers: (((init: RequestInit, url: RequestInfo | URL) => Promise<Response | undefined>) | undefined)[];
/**
 * One item for each PUT tried, even if it fails, so its length counts the attempts.
 */
let putHeaders: unknown[];
/**
 * Kept before `beforeEach` replaces the global fetch; the replacement would call itself without
 * it.
 */
const standInFetch = globalThis.fetch;
/**
 * Stays pending until the upload is cut off, then rejects with the abort event. The signal must
 * not be aborted yet when this is called, because the event is not repeated for late listeners.
 */
const untilAborted = ({ signal }: RequestInit) =>
  new Promise<never>((_, reject) => signal!.addEventListener('abort', reject));
/** It arrives, but its reply doesn't come. */
const arriveUnanswered = async ({ signal, ...init }: RequestInit, url: RequestInfo | URL) => {
  // The signal is left out of this request, so an abort can't keep the bytes from arriving. It
  // only ends the wait for the reply.
  await standInFetch(url, init);
  return untilAborted({ signal });
};

beforeEach(async () => {
  // Hides the notice of the limits, which would otherwise have to be closed before each upload.
  await storage.save('mediaUploader/restrictModalKey_221118', { hidden: true });
  jest.mocked(getLibraryAccess).mockResolvedValue('all');
  // Without a `nextCursor` this page is the last one.
  jest.mocked(readLibraryPage).mockResolvedValue({ entries: library });
  jest.mocked(exportEntry).mockImplementation(exported);
  jest.mocked(requestCameraAccess).mockResolvedValue(true);
  jest.mocked(canSaveCapture).mockResolvedValue(true);
  // The calls are counted in a test, so those of earlier tests must not add up.
  jest.mocked(cleanup).mockClear();
  // Emptied in place, because the mock's closure holds this very array.
  mockLeavingChecks.length = 0;
  putAnswers = [];
  putHeaders = [];
  globalThis.fetch = async (url, init) => {
    // Has to come before the general `data:` case, which would answer this address too.
    if (String(url) === 'data:gone') throw new Error('No such file');
    // The body is what follows the comma: 'data:text/plain,a.jpg' reads as 'a.jpg'.
    if (String(url).startsWith('data:')) return new Response(String(url).split(',')[1]);
    if (init?.method !== 'PUT' || !String(url).includes('/media/')) return standInFetch(url, init);
    putHeaders.push(init.headers);
    // Both an empty place in the queue and an answer that resolves with undefined fall through to
    // the server. That is why a test can hold a PUT with a promise and let it pass by resolving
    // that with undefined. A rejection is handed on to the uploader.
    return (await putAnswers.shift()?.(init, url)) ?? standInFetch(url, init);
  };
});
afterAll(() => {
  globalThis.fetch = standInFetch;
});

async function openUploader() {
  await markGuidesSeen();
  const app = await mountApp();
  // Waits for the element, and fails if several match. Where a dialog repeats the name of a button
  // beneath it, the tests take the last match instead.
  const press = async (name: string | RegExp, role = 'button') =>
    app.user.press(await screen.findByRole(role, { name }));
  async function open() {
    await press('Album', 'tab');
    await press('Upload Media');
  }
  await open();
  // The taps follow the order of `names`, and a second tap on a name deselects it. An empty list
  // sends what is already selected.
  async function upload(names = ['a.jpg', 'b.mov', 'c.jpg']) {
    for (const name of names) await press(name, 'checkbox');
    await press('Team Only');
  }
  // `uploadMedia` refuses to start while this flag is false, so a test waits here before it counts
  // on the upload being over.
  const hasEnded = () => waitFor(() => expect(app.getState().uploadAlbumFiles.isUploadable).toBe(true));
  // The tabs show that the login is complete; without waiting for them the next tap could come too
  // early.
  async function signIn(email: string) {
    app.actions.change('credentials', { email, password: 'demo' });
    await act(() => app.actions.postLogin());
    await screen.findAllByRole('tab');
  }
  return { ...app, press, open, upload, hasEnded, signIn };
}

// Exactly 300 seconds is still allowed and 300.5 is not. A GIF is recognised by its type or by its
// ending in either case, and an image needs a name while a video does not.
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
  // The event must be over and have an opponent to serve as the existing event here.
  const event = store.rows('events').find(({ endsAt, opponentId }) => opponentId && Date.parse(endsAt) < Date.now())!;
  const held = Promise.withResolvers<undefined>();
  // The first PUT goes straight through and the second is held, which freezes the upload halfway:
  // (0 + 1) / 2 gives the 50 checked below.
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
  // The second row is b.mov, as a.jpg was deselected. 'private' is what "Team Only" stands for on
  // the server.
  expect(store.rows('albumFiles')[1]).toMatchObject({ eventId: event.id, publishLevel: 'private', duration: 12 });
  // A video is sent as MP4 whatever it was; its original type travels in the metadata, and the
  // sizes as strings.
  expect(putHeaders[1]).toEqual({
    'Content-Type': 'video/mp4',
    'Cache-Control': 'no-cache',
    'x-amz-meta-origintype': 'video/quicktime',
    'x-amz-meta-height': '30',
    'x-amz-meta-width': '40',
  });
  // Once for each file sent; a.jpg was deselected before anything was exported.
  expect(cleanup).toHaveBeenCalledTimes(2);
  expect(screen.queryByText(/Uploading media/)).toBeNull();
});

/**
 * A rejected PUT ends the round, as the next file would hardly do better, whereas the 413 below
 * concerns one file and lets the others go on.
 */
const cutOff = () => Promise.reject(new Error());
const tooLarge = async () => new Response('', { status: 413 });

test('an upload that is cut off leaves no tiles; "Retry" sends what is missing, and first what was not tried yet', async () => {
  putAnswers = [undefined, cutOff];
  const { press, upload, hasEnded, actions } = await openUploader();
  // The cancel that follows the broken upload fails once, so the two prepared rows can be seen
  // before a later cancel removes them.
  standIn.failNext(/cancelUploadingFiles/, 'offline');
  await upload();
  await screen.findByText('Not uploaded (2): c.jpg, b.mov');
  expect(await arrived()).toEqual(['a.jpg', 'waiting', 'waiting']);
  await waitFor(async () => expect(await arrived()).toEqual(['a.jpg']));
  await press('Retry');
  // c.jpg was not tried in the first round, so it now goes ahead of b.mov, which failed.
  await waitFor(async () => expect(await arrived()).toEqual(['a.jpg', 'c.jpg', 'b.mov']));
  await hasEnded();

  await screen.findByRole('button', { name: 'All Media' });
  const folderLoads = () => standIn.calls.filter((call) => /FileFolders/.test(call)).length;
  const loadsBefore = folderLoads();
  // Each call makes one request fail. The test waits for all four, so that it looks at the album
  // after the reload has failed and not before; the folders loaded earlier must still be there.
  for (let i = 0; i < 4; i++) standIn.failNext(/FileFolders/, 'offline');
  await act(async () => actions.refreshAlbum());
  await waitFor(() => expect(folderLoads()).toBe(loadsBefore + 4));
  expect(await screen.findByRole('button', { name: 'All Media' })).toBeVisible();
});

// The last column is what the next start reports. The same column tells whether the browser must
// ask, since both depend on files still waiting.
test.each([
  ['waits for "Retry"', [], ['Not uploaded (1): a.jpg']],
  ['still waits for it after a failed logout', ['Menu', 'Logout', 'Logout'], ['Not uploaded (1): a.jpg']],
  ['was sent again', ['Retry'], []],
  ['was given up', ['Dismiss'], []],
])(
  'when the app is closed with a photo that %s, a browser asks and the next start names it only if it is lost',
  async (_, buttons, told) => {
    putAnswers = [cutOff];
    const { upload, user } = await openUploader();
    await upload(['a.jpg']);
    await screen.findByText('Not uploaded (1): a.jpg');
    if (buttons.includes('Logout')) standIn.failNext(/POST .*logout/, 'offline');
    // "Logout" is pressed twice, in the menu and in the dialog above it; the last match is the one
    // on top.
    for (const name of buttons) await user.press((await screen.findAllByRole('button', { name })).at(-1)!);
    await untilQuiet();
    expect(mockLeavingChecks.some((isNeeded) => isNeeded())).toBe(told.length > 0);

    // The second store runs in the same process, so what a closed app would have forgotten is
    // cleared by hand.
    unfinishedUploads.clear();
    const next = configureStore();
    const messages: string[] = [];
    // Subscribed before `fetchMe`, or a message sent during it would be lost.
    next.requests.failures.subscribe(({ text }) => messages.push(text));
    await next.actions.fetchMe();
    await untilQuiet();
    expect(messages).toEqual(told);
  },
);

test('a file that the server refuses is named with the reason, and holds back no other', async () => {
  // One answer for each file: a.jpg is refused, b.mov arrives and c.jpg is cut off. Only c.jpg is
  // worth a retry, so the two get separate notices.
  putAnswers = [tooLarge, undefined, cutOff];
  const { press, upload, hasEnded } = await openUploader();
  await upload();
  await screen.findByText('Not uploaded (1): a.jpg');
  await screen.findByText('The file is too large.');
  await screen.findByText('Not uploaded (1): c.jpg');
  await press('Retry');
  await waitFor(async () => expect(await arrived()).toEqual(['b.mov', 'c.jpg']));
  await hasEnded();
  // Only the notice about a.jpg is left by now, and it is closed without a retry.
  await press('Dismiss');
  expect(screen.queryByText(/Not uploaded/)).toBeNull();
});

test('files that can’t be read are named, and the others go on', async () => {
  // The two fail at different stages. a.jpg can't be exported and is left out before the server
  // hears of it; b.mov gets an address whose reading fails during the sending, so it can be
  // retried.
  jest.mocked(exportEntry).mockRejectedValueOnce(new Error()).mockResolvedValueOnce('data:gone');
  const { user, upload } = await openUploader();
  await upload();
  await screen.findByText('These files could not be read and were left out: a.jpg');
  await screen.findByText('Not uploaded (1): b.mov');
  for (const button of screen.getAllByRole('button', { name: 'Dismiss' })) await user.press(button);
  await waitFor(async () => expect(await arrived()).toEqual(['c.jpg']));
});

test('when the reply to the preparation is lost, the uploader keeps its selection and no tile stays', async () => {
  const { upload, hasEnded } = await openUploader();
  // The server has prepared the file, but the app takes the request as failed. With the first
  // cancel failing as well, a row is left behind that has to go later.
  standIn.failNext(/createFiles/, 'replyLost');
  standIn.failNext(/cancelUploadingFiles/, 'offline');
  await upload(['c.jpg']);
  await screen.findByText('The files were not uploaded.');
  // No name is tapped: the upload works only if c.jpg is still selected.
  await upload([]);
  await waitFor(async () => expect(await arrived()).toEqual(['c.jpg']));
  expect(screen.queryByText('The files were not uploaded.')).toBeNull();
  await hasEnded();
});

/**
 * The team and the membership are added on the server, so the teams must be fetched before the new
 * one can be found in the state. A user has to be signed in.
 */
async function openOtherTeam({
  actions,
  getState,
}: Pick<Awaited<ReturnType<typeof mountApp>>, 'actions' | 'getState'>) {
  const other = store.add('teams', { name: 'Other Team', sportId: 2 });
  store.add('members', { teamId: other.id, userId: getState().auth.user!.id, name: 'Ann', role: 'administrator' });
  await act(() => actions.fetchMyTeams());
  await act(() => actions.setCurrentTeamIfNeeded(getState().myTeams.data.find(({ id }) => id === other.id)!));
}

test('what is not uploaded is named with its team while another one is in view', async () => {
  putAnswers = [cutOff];
  const { press, upload, actions, getState } = await openUploader();
  // Taken before the switch, since it is needed for the name in the notice and for the way back.
  const team = getState().myTeams.data[0]!;
  await upload(['a.jpg']);
  await screen.findByText('Not uploaded (1): a.jpg');
  await openOtherTeam({ actions, getState });
  await screen.findByText(`Not uploaded to ${team.name} (1): a.jpg`);
  await act(() => actions.setCurrentTeamIfNeeded(team));
  await screen.findByText('Not uploaded (1): a.jpg');
  await press('Dismiss');
  expect(screen.queryByText(/Not uploaded/)).toBeNull();
});

test('after a team switch the upload stays with its team, and a cancel stops it', async () => {
  const held = Promise.withResolvers<undefined>();
  putAnswers = [() => held.promise, untilAborted];
  const { press, upload, actions, getState, hasEnded } = await openUploader();
  const team = getState().currentTeam;
  // Holds the preparation, so that the team changes before the server has answered.
  const prepare = standIn.holdNext(/createFiles/);
  await upload();
  await openOtherTeam({ actions, getState });
  await act(async () => prepare());
  await screen.findByText('Uploading media... 0/3');
  await act(async () => held.resolve(undefined));
  await screen.findByText('Uploading media... 1/3');

  // The first cancel fails and must leave the upload running; the second one goes through and cuts
  // off the file under way.
  standIn.failNext(/cancelUploadingFiles/, 'offline');
  await press('Cancel');
  await press('Yes');
  await screen.findByText('The upload could not be cancelled.');
  await press('Cancel');
  await press('Yes');
  await screen.findByText('Upload cancelled after 1 of 3 files.');
  await hasEnded();
  // Only the file that arrived before the cancel remains, in the team it was started for.
  expect(store.rows('albumFiles').map(({ teamId }) => teamId)).toEqual([team.id]);
  // a.jpg and the interrupted b.mov; c.jpg was not tried.
  expect(putHeaders).toHaveLength(2);
});

// The names differ in order: an upload under way lists its files as picked, while a retry puts the
// one that failed last.
test.each([
  ['under way', untilAborted, 'Uploading media... 1/3', 'b.mov, c.jpg'],
  ['waiting for "Retry"', cutOff, 'Not uploaded (2): c.jpg, b.mov', 'c.jpg, b.mov'],
])(
  'who signs out with an upload %s is asked, and it is cancelled on the server first',
  async (_, answer, text, names) => {
    putAnswers = [undefined, answer];
    const { press, upload, user } = await openUploader();
    // Otherwise the rows would be cancelled as soon as the upload broke off, and not at the
    // logout.
    if (answer === cutOff) standIn.failNext(/cancelUploadingFiles/, 'offline');
    await upload();
    await screen.findByText(text);
    const answerWith = async (name: string) => {
      await press('Menu');
      await press('Logout');
      await screen.findByText(`Not uploaded yet (2): ${names}. If you log out now, these files will not be uploaded.`);
      // The progress toast has a "Cancel" of its own, so the dialog's button is the last match.
      await user.press(screen.getAllByRole('button', { name }).at(-1)!);
    };
    await answerWith('Cancel');
    await screen.findByText(text);
    expect(standIn.calls).not.toContainEqual(expect.stringMatching(/logout/));
    await answerWith('Logout');
    await waitFor(() => expect(screen.queryAllByRole('tab')).toHaveLength(0));
    // The cancel needs the session, so it has to be sent before the logout ends it.
    const [first] = standIn.calls.filter((call) => /cancelUploadingFiles|logout/.test(call));
    expect(first).toMatch(/cancelUploadingFiles/);
    expect(await arrived()).toEqual(['a.jpg']);
    expect(screen.queryByText(/Not uploaded/)).toBeNull();
  },
);

test('after an expired session the photo under way is finished, and the sign-in page names the others, whose tiles go when the same user is back', async () => {
  const held = Promise.withResolvers<undefined>();
  putAnswers = [() => held.promise];
  const { upload, actions, signIn } = await openUploader();
  await upload(['a.jpg', 'c.jpg']);
  await screen.findByText('Uploading media... 0/2');
  // A 401 to an unrelated request is enough to end the session while the PUT is held.
  standIn.refuseNext(/GET .*upcomingEvents/, 401);
  await act(() => actions.fetchUpcomingEvents());
  await screen.findByText(/Your session has ended/);
  // Nothing is named yet, because a.jpg may still arrive.
  expect(screen.queryByText(/Not uploaded/)).toBeNull();
  await act(async () => held.resolve(undefined));
  await screen.findByText('Not uploaded (1): c.jpg');

  await signIn('bob@example.com');
  // The row of c.jpg stays, as the upload belongs to another user; it goes once that user is back.
  expect(await arrived()).toEqual(['a.jpg', 'waiting']);
  await act(async () => actions.endSession());
  await signIn('ann@example.com');
  await waitFor(async () => expect(await arrived()).toEqual(['a.jpg']));
  expect(screen.queryByText(/Not uploaded/)).toBeNull();
});

test('a refused photo is still named if the session turns out to have ended right after the upload, not after a logout', async () => {
  putAnswers = [tooLarge];
  const { open, press, signIn, upload } = await openUploader();
  // The cancel follows the end of the upload, so the session ends when the refusal is already
  // known.
  standIn.refuseNext(/cancelUploadingFiles/, 401);
  await upload(['a.jpg']);
  await screen.findByText(/Your session has ended/);
  await screen.findByText('Not uploaded (1): a.jpg');
  await screen.findByText('The file is too large.');

  await signIn('ann@example.com');
  putAnswers = [tooLarge];
  await open();
  await upload(['a.jpg']);
  await screen.findByText('Not uploaded (1): a.jpg');
  await press('Menu');
  // One tap suffices here: a refused file no longer counts as waiting, so no dialog asks about it.
  await press('Logout');
  await waitFor(() => expect(screen.queryAllByRole('tab')).toHaveLength(0));
  expect(screen.queryByText(/Not uploaded/)).toBeNull();
});

test('what an expired session has left of an upload is named to its own user alone', async () => {
  const held = Promise.withResolvers<undefined>();
  putAnswers = [() => held.promise];
  const { upload, actions, signIn } = await openUploader();
  await upload(['a.jpg', 'c.jpg']);
  await screen.findByText('Uploading media... 0/2');
  await act(async () => actions.endSession());
  // Another user's login must neither cut off the held file nor show what is left of the upload.
  await signIn('bob@example.com');
  await act(async () => actions.endSession());
  await act(async () => held.resolve(undefined));
  await waitFor(async () => expect(await arrived()).toEqual(['a.jpg', 'waiting']));
  await untilQuiet();
  expect(screen.queryByText(/Not uploaded/)).toBeNull();
  await signIn('ann@example.com');
  await screen.findByText('Not uploaded (1): c.jpg');
});

type Uploader = Awaited<ReturnType<typeof openUploader>>;
test.each<[string, (app: Uploader) => Promise<unknown>]>([
  [
    'a cancel',
    async ({ press }) => {
      await press('Cancel');
      await press('Yes');
      // The count is 0 because the reply never came, although the server has the file.
      await screen.findByText('Upload cancelled after 0 of 1 files.');
    },
  ],
  [
    'a sign-out',
    async ({ press, user, signIn }) => {
      await press('Menu');
      await press('Logout');
      await screen.findByText(/these files will not be uploaded/);
      await user.press(screen.getAllByRole('button', { name: 'Logout' }).at(-1)!);
      await waitFor(() => expect(screen.queryAllByRole('tab')).toHaveLength(0));
      await signIn('ann@example.com');
    },
  ],
  [
    'an expired session',
    async ({ actions, signIn }) => {
      await act(async () => actions.endSession());
      await signIn('bob@example.com');
      await act(async () => actions.endSession());
      // The return of the upload's own user cuts off the PUT that is still waiting for its reply;
      // only then is the photo named.
      await signIn('ann@example.com');
      await screen.findByText('Not uploaded (1): a.jpg');
    },
  ],
])(
  'a photo that has arrived, but whose reply %s cuts off, is in the album once when it is sent again',
  async (_, cut) => {
    putAnswers = [arriveUnanswered];
    const app = await openUploader();
    await app.upload(['a.jpg']);
    await waitFor(async () => expect(await arrived()).toEqual(['a.jpg']));
    await cut(app);
    await app.open();
    await app.upload(['a.jpg']);
    // The first attempt has already put a.jpg in the album, so the check below would pass too
    // early without waiting for the second PUT.
    await waitFor(() => expect(putHeaders).toHaveLength(2));
    await app.hasEnded();
    await waitFor(async () => expect(await arrived()).toEqual(['a.jpg']));
  },
);

test('the notice of the limits can be hidden for good, and the gallery reads on past a page of GIFs', async () => {
  await storage.delete('mediaUploader/restrictModalKey_221118');
  // Holds for the first page only. The next read gets the usual library, so seeing a.jpg proves
  // that the gallery went on by itself.
  jest.mocked(readLibraryPage).mockResolvedValueOnce({ entries: [entry('fun.gif')], nextCursor: '1' });
  const { press } = await openUploader();
  await press("Don't show this again", 'checkbox');
  await press('OK');
  await screen.findByRole('checkbox', { name: 'a.jpg' });
  expect(await storage.get('mediaUploader/restrictModalKey_221118')).toEqual({ hidden: true });
});

test('files that are still being read when a push closes the form are selected in it afterwards', async () => {
  jest.mocked(getLibraryAccess).mockResolvedValue('limited');
  const { promise, resolve } = Promise.withResolvers<Awaited<ReturnType<typeof chooseMedia>>>();
  // Reports that reading has begun, then stays pending until the test resolves it, which leaves
  // time for the push.
  jest.mocked(chooseMedia).mockImplementationOnce((onReading) => {
    onReading();
    return promise;
  });
  const { press, getState } = await openUploader();
  await press('Choose Photos & Videos');
  await act(async () => tapPush({ teamId: `${getState().currentTeam.id}` }));
  // There is nothing to go on with until the files have been read.
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
  await act(async () => resolve({ entries: [entry('goal.jpg')], unreadable: [] }));
  await press('Continue');
  expect(await screen.findByRole('checkbox', { name: 'goal.jpg' })).toBeChecked();
});

test('the list of events that a push has closed is as it was, with the selected files beneath', async () => {
  const { press, getState, openModal } = await openUploader();
  await press('a.jpg', 'checkbox');
  await press('Add Media to Existing Event');
  await screen.findByRole('button', { name: /^League game: Hill Bears/ });
  await act(async () => tapPush({ teamId: `${getState().currentTeam.id}` }));
  await press('Continue');
  await press(/^League game: Hill Bears/);
  expect(await screen.findByRole('checkbox', { name: 'a.jpg' })).toBeChecked();
  screen.getByText(/^League game: Hill Bears/);
  // Closing by hand gives up the draft, unlike a push: the reopened form has no event.
  await press('Close');
  await openModal('mediaUploader');
  await screen.findByRole('checkbox', { name: 'a.jpg' });
  expect(screen.queryByText(/^League game: Hill Bears/)).toBeNull();
});

test('an uploader that is left before the server has prepared the upload can be gone on with only if that fails', async () => {
  const { back, upload, press } = await openUploader();
  // Both apply to the same request: it is held first, and fails once released.
  const release = standIn.holdNext(/createFiles/);
  standIn.failNext(/createFiles/, 'offline');
  await upload(['a.jpg']);
  await back();
  expect(screen.queryByRole('button', { name: 'Continue' })).toBeNull();
  await act(async () => release());
  await press('Continue');
  expect(await screen.findByRole('checkbox', { name: 'a.jpg' })).toBeChecked();
});

test('a recording that a push cuts off is selected in the form afterwards', async () => {
  jest.mocked(saveCapture).mockResolvedValue(entry('goal.mp4', { type: 'video/mp4', duration: 3 }));
  const { press, getState } = await openUploader();
  await press('Camera');
  await press('Take Video');
  await screen.findByRole('heading', { name: '00:00' });
  await press('Take Video');
  // The recording must have started before the push, or there would be nothing to cut off.
  await screen.findByRole('button', { name: 'Stop recording' });
  await act(async () => tapPush({ teamId: `${getState().currentTeam.id}` }));
  await press('Continue');
  expect(await screen.findByRole('checkbox', { name: 'goal.mp4' })).toBeChecked();
});

test('refused permissions lead to the settings', async () => {
  const { openSettings } = jest.requireMock('@/platform/CameraPreview');
  jest.mocked(getLibraryAccess).mockResolvedValue('none');
  // Refused once only, so the second round gets past the camera and fails at saving.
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
  // Once from the gallery's text and once from each of the two camera messages.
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
  // Just over the limit of 300 seconds, while the next recording is exactly on it.
  await record('long.mp4', 300.4);
  await screen.findByText(/^Videos longer than 5 minutes/);
  await press('OK');
  await record('goal.mp4', 300);
  expect(await screen.findByRole('checkbox', { name: 'goal.mp4' })).toBeChecked();
  expect(screen.queryByRole('checkbox', { name: 'long.mp4' })).toBeNull();
});
