/*
 * Pins down how server replies become values or errors, how requests are addressed and encoded,
 * and how the storage copes with a failing device. Replies are checked directly on hand-made
 * `Response` objects. The request tests replace the global `fetch` by a mock that records each
 * call in `sent` and lets `answer` play the server; a test assigns its own `answer` before it
 * sends. The storage tests run on a mocked AsyncStorage, with `clearCache` standing in for a
 * restart of the app.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { appConstants } from '@/config/appConstants';
import { encodePath } from '@/utils/paths';
import { errors, SessionEndedError } from './errors';
import { GetTeamLevelsDocument } from './graphql/operations';
import { request } from './graphql/request';
import { multipart } from './multipart';
import { checkStatus, get, isResponse, post, upload } from './rest';
import { storage } from './storage';

const notFound = { code: 404, message: 'The requested resource is not available.' };
const occurred = (code: number) => ({ code, message: 'An error occurred, please try again later.' });
const tooShort = [{ message: 'Too short', fieldNames: ['name'] }];
const reply = (status: number, body: unknown = {}) => Response.json(body, { status });

describe('a reply', () => {
  // The 204 case is built by hand because a `Response` with that status may not have a body, not
  // even an empty object.
  test.each<[string, Response, unknown]>([
    ['200', reply(200, { id: 1 }), { id: 1 }],
    ['299', reply(299, []), []],
    ['204', new Response(null, { status: 204 }), undefined],
  ])('of %s gives its body', async (_, given, body) => {
    expect(await checkStatus(given)).toEqual(body);
  });

  // A usable message passes with the other fields of its body, and a list of field errors passes
  // unchanged, without the status. An empty message, an empty object or null falls back to a text
  // chosen by status.
  test.each<[string, Response, unknown]>([
    ['a message', reply(400, { message: 'Taken', field: 'name' }), { code: 400, message: 'Taken', field: 'name' }],
    ['an empty message', reply(400, { message: '' }), occurred(400)],
    ['a list of field errors', reply(422, tooShort), tooShort],
    ['nothing', reply(404, {}), notFound],
    ['null', reply(503, null), occurred(503)],
    ['no right to it', reply(403), { code: 403, message: 'You are not allowed to do this.' }],
    ['too large an attachment', reply(413), { code: 413, message: 'The file is too large.' }],
  ])('that refuses with %s fails', async (_, given, error) => {
    await expect(checkStatus(given)).rejects.toEqual(error);
  });

  // Success is no exception: a page of HTML with status 200 is refused as well, with 200 as the
  // error's code.
  test('that is not JSON fails in the app’s own words', async () => {
    for (const status of [200, 500])
      await expect(checkStatus(new Response('<h1>Oops</h1>', { status }))).rejects.toEqual(occurred(status));
  });

  // The status decides here, even though the body has a message that a 400 would pass on.
  test('of 401 says that the session has ended', async () => {
    await expect(checkStatus(reply(401, { message: 'Sign in' }))).rejects.toBeInstanceOf(SessionEndedError);
  });

  // `Other` does not inherit from the global `Response`, so an `instanceof` check would miss it. A
  // status alone is not enough either, as `{ status: 1 }` shows.
  test('is known as one on phones, where fetch has a class of its own', () => {
    class Other {
      status = 200;
      json = async () => ({});
    }
    expect([new Other(), reply(200), { status: 1 }, null, 'text'].map(isResponse)).toEqual([
      true,
      true,
      false,
      false,
      false,
    ]);
  });
});

test('only what is not found has a text of its own', () => {
  expect([errors(404, 'No such room'), errors(404, ''), errors(500, 'No such room')]).toEqual([
    { code: 404, message: 'No such room' },
    notFound,
    occurred(500),
  ]);
});

describe('a request', () => {
  let answer: (request: Request) => Promise<Response>;
  const sent: Request[] = [];
  beforeEach(() => {
    // Emptied in place, since the mock and the tests share this one array.
    sent.length = 0;
    answer = async () => reply(200, { data: { getTeamLevels: [] } });
    jest.spyOn(globalThis, 'fetch').mockImplementation(async (url, init) => {
      // Building a real `Request` lets tests read the headers, body, method and abort signal as
      // the platform understands them, whatever form the caller passed them in.
      const request = new Request(url, init);
      sent.push(request);
      return answer(request);
    });
  });
  afterEach(async () => {
    jest.restoreAllMocks();
    // Stored values outlive a test. Without this, the team 3 saved by the earlier rows would show
    // up in the row that expects no header.
    await storage.delete('currentTeam');
  });

  // A given team wins over the stored one, but 0 counts as none given, so 3 is named. With
  // neither, the header is absent and reads as null.
  test.each([
    [7, 3, '7'],
    [undefined, 3, '3'],
    [0, 3, '3'],
    [undefined, undefined, null],
  ])('of GraphQL for team %s, with %s stored, names team %s', async (given, stored, named) => {
    if (stored) await storage.save('currentTeam', { id: stored });
    await request(GetTeamLevelsDocument, {}, given);
    expect(sent[0]!.headers.get('KV-TeamId')).toBe(named);
    expect(await sent[0]!.json()).toMatchObject({ operationName: 'getTeamLevels', variables: {} });
  });

  // Errors count even when data comes along with them, and their messages are joined by line
  // breaks.
  test.each([
    [{ data: { getTeamLevels: [] }, errors: [{ message: 'One' }, { message: 'Two' }] }, 'One\nTwo'],
    [{ data: null }, 'Response empty'],
  ])('of GraphQL answered with %j fails', async (body, message) => {
    answer = async () => reply(200, body);
    await expect(request(GetTeamLevelsDocument, {})).rejects.toThrow(message);
  });

  test('of GraphQL answered 401 says that the session has ended', async () => {
    answer = async () => reply(401, { errors: [{ message: 'Sign in' }] });
    await expect(request(GetTeamLevelsDocument, {})).rejects.toBeInstanceOf(SessionEndedError);
  });

  test('of GraphQL waits for half a minute', async () => {
    // Shortened to 20 ms so that the test need not wait. This works only while the request reads
    // the constant when it is sent; the real value is checked after the restore.
    const patience = jest.replaceProperty(appConstants as { TIMEOUT: number }, 'TIMEOUT', 20);
    // Settles only when the signal aborts, so a request that passed no signal would hang here.
    answer = ({ signal }) => new Promise((_, refuse) => signal.addEventListener('abort', () => refuse(signal.reason)));
    await expect(request(GetTeamLevelsDocument, {})).rejects.toThrow('Network request failed');
    patience.restore();
    expect(appConstants.TIMEOUT).toBe(30_000);
  });

  test('without a network says so in the words that the start screen knows', async () => {
    answer = () => Promise.reject(new TypeError('Failed to fetch'));
    await expect(get('users/me')).rejects.toThrow('Network request failed');
  });

  test('goes nowhere if an id leads out of its path, and encodes what a template takes in', async () => {
    // The ways out of the path are plain dots, dots encoded in mixed case, a slash encoded twice,
    // and a backslash, which URL parsers read as a slash in web addresses.
    for (const id of ['../../teams/1?', '%2E%2e/1', '..%252f1', '..\\1'])
      await expect(get(`topics/chat_x/${id}`)).rejects.toEqual(notFound);
    // The refusal has to come before `fetch`, not from the server's reply.
    expect(sent).toEqual([]);
    await get(encodePath`topics/chat_${'a/b?c'}/users`);
    expect(sent[0]!.url).toMatch('/1/topics/chat_a%2Fb%3Fc/users');
  });

  test('with files is a form of texts, lists and contents', async () => {
    const picture = { uri: 'data:image/png;base64,QUJD', fileName: 'my photo.png', width: 2 };
    const pdf = { uri: 'data:application/pdf;base64,QQ==', fileName: 'a.pdf' };
    answer = async () => new Response('ABC');
    await post(
      'posts',
      multipart({
        title: 'Hi',
        notify: false,
        gone: undefined,
        ids: [1, 2],
        files: [picture, pdf],
        imageWidth: [2, undefined],
      }),
    );
    // The types of React Native know no other way to read a form.
    const parts = [...((await sent.at(-1)!.formData()) as unknown as Iterable<[string, string | File]>)];
    const all = (name: string) => parts.filter(([key]) => key === name).map(([, value]) => value);
    // An undefined value leaves out its whole field, so `gone` is missing here.
    expect(new Set(parts.map(([name]) => name))).toEqual(new Set(['title', 'notify', 'ids', 'files', 'imageWidth']));
    // Inside a list, undefined becomes an empty text instead. That keeps the widths in step with
    // the files: the second file has none.
    expect([all('notify'), all('ids'), all('imageWidth')]).toEqual([['false'], ['1', '2'], ['2', '']]);
    const [first, second] = all('files') as File[];
    expect([first!.name, first!.type, await first!.text()]).toEqual(['file.png', 'image/png', 'ABC']);
    expect([second!.name, second!.type]).toEqual(['a.pdf', 'application/pdf']);
  });

  test('to a storage address fails when that refuses the file', async () => {
    // Only the PUT is refused, so the failure must come from sending the file. The empty body is
    // not JSON, hence the general text and not the one for a missing right.
    answer = async ({ method }) => new Response('', { status: method === 'PUT' ? 403 : 200 });
    await expect(upload('https://storage.example/1', 'data:,A')).rejects.toEqual(occurred(403));
  });
});

describe('the storage', () => {
  // Both layers are emptied, as values left in the cache would otherwise hide the cleared device
  // from the next test.
  beforeEach(() => AsyncStorage.clear().then(storage.clearCache));

  test('sees its own writes at once, and after a restart', async () => {
    // Deliberately not awaited: the read that follows must see the value before the device has
    // confirmed it.
    void storage.save('theme', 'dark');
    expect(await storage.get('theme')).toBe('dark');
    // The pushes overlap. If each read the list before the others had written, entries would be
    // lost, so they have to take effect one after another.
    await Promise.all([storage.push('teams', 1), storage.push('teams', 2), storage.push('teams', 3)]);
    storage.clearCache();
    expect([await storage.get('theme'), await storage.get('teams')]).toEqual(['dark', [1, 2, 3]]);
    await storage.delete('theme');
    storage.clearCache();
    expect(await storage.get('theme')).toBeUndefined();
  });

  test('goes on without the device', async () => {
    const warn = jest.spyOn(console, 'warn').mockImplementation();
    // Each mock fails once, so the first read and the first write hit a broken device and later
    // calls work again.
    jest.mocked(AsyncStorage.getItem).mockRejectedValueOnce(new Error('broken'));
    jest.mocked(AsyncStorage.setItem).mockRejectedValueOnce(new Error('full'));
    expect(await storage.get('theme')).toBeUndefined();
    await storage.save('theme', 'dark');
    // The device refused this value, so it can only come from memory.
    expect(await storage.get('theme')).toBe('dark');
    // Written past `storage` to leave cut-off JSON on the device, which must read as nothing
    // stored and not throw.
    await AsyncStorage.setItem('half', '{"id":');
    expect(await storage.get('half')).toBeUndefined();
    expect(warn).toHaveBeenCalledTimes(2);
    warn.mockRestore();
  });
});
