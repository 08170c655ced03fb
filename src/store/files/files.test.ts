/*
 * Tests the open form's files, their upload and the download of a stored file against a real
 * store. Each test configures its own store, so no state carries over. Network and device are
 * replaced: `fetch` is mocked for uploads and `saveFile` for downloads, and both are restored
 * after each test.
 */
import { multipart } from '@/api/multipart';
import * as platformFiles from '@/platform/files';
import { configureStore } from '..';

/**
 * The data address holds the name as its content, which lets the upload tests tell files apart by
 * what arrives.
 */
const picked = (name: string) => ({ path: `data:,${name}`, filename: `${name}.png`, mime: 'image/png' });
const onServer = (Int64: number) => ({
  id: { Valid: true, Int64 },
  name: { Valid: true, String: `${Int64}.png` },
  fileType: { Valid: true, String: 'image/png' },
  url: { Valid: true, String: `https://media.example/${Int64}.png` },
});
const nameless = { Valid: false, String: '' };

// Covers both shapes of stored files: nested nullable fields and plain ones, where `cdnUrl` is
// expected to win over `url`. Picked files have no id.
test('the open form holds stored and picked files, and what was taken out', () => {
  const { actions, getState } = configureStore();
  actions.readFiles([
    onServer(7),
    { id: 'a', name: 'a.pdf', fileType: 'application/pdf', url: 'a', cdnUrl: 'https://x/a.pdf' },
  ]);
  actions.readFile(picked('photo'));
  actions.readFile(picked('photograph'));
  actions.readFile(picked('logo'));
  expect(getState().files.data.map(({ id, uri }) => [id, uri])).toEqual([
    [7, 'https://media.example/7.png'],
    ['a', 'https://x/a.pdf'],
    [undefined, 'data:,photo'],
    [undefined, 'data:,photograph'],
    [undefined, 'data:,logo'],
  ]);
  // Takes out `photo` and `photograph` alike, which leaves 7, a and logo. Index 2 is then the
  // logo, and index 0 is file 7.
  actions.clearFileByName('photo');
  actions.deleteFile(2);
  actions.deleteFile(0);
  // Only file 7 is listed for deletion: the picked files were never stored.
  expect(getState().files).toMatchObject({ data: [{ id: 'a' }], deleteFiles: [7] });
});

test('a picked file whose reply was lost gives way to its stored copy, but not to an older file of that name', async () => {
  const { actions, getState } = configureStore();
  actions.readFiles([onServer(7)]);
  // Has the same file name as the stored file 7, yet is a different file.
  actions.readFile(picked('7'));
  actions.readFile(picked('8'));
  // Stands for the attempt whose reply was lost: the body is built from the picked files, and its
  // result is dropped.
  await multipart({ files: getState().files.data });
  actions.readFiles([onServer(7), onServer(8)]);
  // The picked 8 has given way to the stored one. The picked 7 stays, because file 7 was there
  // before the attempt.
  expect(getState().files.data.map(({ id, fileName }) => [id, fileName])).toEqual([
    [7, '7.png'],
    [8, '8.png'],
    [undefined, '7.png'],
  ]);
});

describe('an upload', () => {
  const arrived: string[] = [];
  let refused: string | undefined;
  // Two addresses for the three files below, so `c` has none.
  const targets = ['1', '2'].map((id) => ({ id, uploadUrl: `https://storage.example/${id}` }));
  beforeEach(() => {
    // Emptied in place, as the mock and the tests share this one array.
    arrived.length = 0;
    refused = undefined;
    jest.spyOn(globalThis, 'fetch').mockImplementation(async (url, init) => {
      // A request other than PUT reads a local file: `data:,a` is answered with `a`.
      if (init?.method !== 'PUT') return new Response(String(url).slice('data:,'.length));
      const content = await (init.body as unknown as Blob).text();
      // Refused content is answered with 403 and not recorded.
      if (content !== refused) arrived.push(`${content} to ${url}`);
      return new Response(null, { status: content === refused ? 403 : 200 });
    });
  });
  afterEach(() => jest.restoreAllMocks());

  const files = ['a', 'b', 'c'].map((name) => ({ uri: `data:,${name}` }));

  test('sends the new files to their addresses, and leaves alone what has none', async () => {
    const { actions, getState } = configureStore();
    const told = jest.fn();
    await actions.uploadFiles(files, targets, { onUploaded: told, failureText: 'Not uploaded' });
    // Sorted, so that the order of arrival doesn't matter.
    expect(arrived.sort()).toEqual(['a to https://storage.example/1', 'b to https://storage.example/2']);
    // One call per file, each with a list of a single target id.
    expect(told.mock.calls).toEqual([[['1']], [['2']]]);
    expect(getState().files).toMatchObject({ loading: false, loaded: true });
  });

  test('that the storage refuses has failed', async () => {
    refused = 'b';
    const { actions, getState } = configureStore();
    const told = jest.fn();
    await actions.uploadFiles(files, targets, { onUploaded: told, failureText: 'Not uploaded' });
    // The first file is still reported, although the upload as a whole counts as failed.
    expect(told.mock.calls).toEqual([[['1']]]);
    expect(getState().files).toMatchObject({ loading: false, loaded: false, error: { code: 403 } });
  });
});

describe('a download', () => {
  // The path in the name tests that the file can't leave its folder: `../report.pdf` has to become
  // `_report_`, 14 digits and `.pdf`.
  const file = { ...onServer(7), name: { Valid: true, String: '../report.pdf' }, fileType: nameless };
  let saveFile: jest.SpyInstance;
  beforeEach(() => {
    saveFile = jest.spyOn(platformFiles, 'saveFile').mockResolvedValue();
  });
  afterEach(() => jest.restoreAllMocks());
  const store = () => {
    const made = configureStore();
    // A download stops early without a team, and only its id is looked at.
    made.actions.setCurrentTeam({ id: 1 } as never);
    return made;
  };

  test('keeps the file under a name of its own, and says so', async () => {
    const { actions, getState } = store();
    await actions.downloadFile(file);
    expect(saveFile).toHaveBeenCalledWith(file.url.String, expect.stringMatching(/^_report_\d{14}\.pdf$/), undefined);
    expect(getState().download).toMatchObject({ loading: false, loaded: true, message: 'downloadSuccess' });
    actions.clearDownloadMessage();
    expect(getState().download.message).toBeUndefined();
  });

  test('that fails says so, but without a team it is silent', async () => {
    const { actions, getState } = store();
    // Fails once only, so the second result below can't come from `saveFile`.
    saveFile.mockRejectedValueOnce(new Error('full'));
    await actions.downloadFile(file);
    expect(getState().download).toMatchObject({ loaded: false, message: 'downloadFail', error: new Error('full') });
    actions.unsetCurrentTeam();
    await actions.downloadFile(file);
    // Also shows that the earlier `downloadFail` was wiped when the new attempt started.
    expect(getState().download).toMatchObject({ message: undefined, error: { code: 404 } });
  });
});
