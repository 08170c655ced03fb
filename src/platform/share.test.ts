/*
 * Tests the share functions for iOS and Android side by side, with the native sheets and the file
 * system faked. Each test first sets what the sheet answers, then checks what the sheet was given
 * or what the function made of the answer.
 */
import { Share } from 'react-native';
import AndroidShare from 'react-native-share';
import { share as shareOnIOS } from './share';
import { share as shareOnAndroid } from './share.android';

/**
 * `jest.mock` is hoisted above the imports, and its factory may only refer to outer variables
 * whose names begin with `mock`. This one is read when a copy is made, by which time it exists.
 */
const mockCopies: string[][] = [];
jest.mock('react-native-share', () => ({ open: jest.fn() }));
jest.mock('expo-file-system', () => ({
  Paths: { cache: { uri: 'file:///data/cache/' }, basename: require('node:path').basename },
  File: class {
    uri: string;
    /**
     * Covers both ways the code builds a file: from a full address, or from a folder and a name.
     * The folder's address ends in a slash, so plain joining is enough.
     */
    constructor(base: string | { uri: string }, name = '') {
      this.uri = typeof base === 'string' ? base : base.uri + name;
    }
    /**
     * Notes source and target instead of touching the disk.
     */
    copy = async (to: { uri: string }) => void mockCopies.push([this.uri, to.uri]);
  },
}));

const androidSheet = jest.mocked(AndroidShare.open);
const iosSheet = jest.spyOn(Share, 'share');
const event = { text: 'Final', link: 'https://example.com/5', title: 'Cup', subject: 'Cup' };
const message = 'Final\nhttps://example.com/5';

test('Android sends a picture with its text and link, from where other apps may read it', async () => {
  androidSheet.mockResolvedValue({ success: true, message: 'OK' });
  await shareOnAndroid({ ...event, picture: 'file:///sdcard/cache/shot.png' });
  // The picture lies outside the faked internal cache, so it is copied there under its own name,
  // and the sheet gets the copy's address.
  expect(mockCopies).toEqual([['file:///sdcard/cache/shot.png', 'file:///data/cache/shot.png']]);
  expect(androidSheet.mock.lastCall![0]).toMatchObject({ message, url: 'file:///data/cache/shot.png', subject: 'Cup' });

  await shareOnAndroid({ ...event, picture: 'file:///data/cache/shot.png' });
  expect(mockCopies).toHaveLength(1); // a file isn't copied over itself
});

// A picture takes the sheet's only address, so the link moves into the text. An empty picture is
// falsy, which leaves the text alone and the address to the link.
test.each([
  ['/tmp/shot.png', { message, url: '/tmp/shot.png' }],
  ['', { message: 'Final', url: event.link }], // the capture failed
])('iOS keeps the link with the picture "%s"', async (picture, sent) => {
  iosSheet.mockResolvedValue({ action: 'sharedAction', activityType: undefined });
  await shareOnIOS({ ...event, picture });
  expect(iosSheet).toHaveBeenLastCalledWith(expect.objectContaining(sent), { subject: 'Cup' });
});

// Each row holds the system, the sheet's answer and the expected result. 'OK' contains no slash
// and so names no app; `toEqual` treats the resulting `target: undefined` like a missing key.
test.each([
  ['Android', { success: true, message: 'com.mail/.Compose' }, { method: 'shared', target: 'com.mail/.Compose' }],
  ['Android', { success: true, message: 'OK' }, { method: 'shared' }],
  ['Android', { success: true }, { method: 'shared' }],
  ['Android', { success: false, dismissedAction: true, message: 'CANCELED' }, undefined],
  ['Android', new Error('not_available'), undefined],
  ['iOS', { action: 'sharedAction', activityType: 'com.apple.Mail' }, { method: 'shared', target: 'com.apple.Mail' }],
  ['iOS', { action: 'dismissedAction', activityType: null }, undefined],
  ['iOS', new Error('no window'), undefined],
])('%s answering %j resolves with %j', async (system, answer, result) => {
  const sheet: jest.SpyInstance = system === 'iOS' ? iosSheet : androidSheet;
  const share = system === 'iOS' ? shareOnIOS : shareOnAndroid;
  // An Error in the table stands for a sheet that rejects, which must come out as undefined rather
  // than as a rejection.
  sheet.mockImplementation(() => (answer instanceof Error ? Promise.reject(answer) : Promise.resolve(answer)));
  expect(await share(event)).toEqual(result);
});
