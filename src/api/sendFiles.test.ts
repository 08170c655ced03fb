import { NetworkError } from './errors';

const { sendFiles } = jest.requireActual<typeof import('./sendFiles')>('./sendFiles');

test('an upload may take minutes, and fails half a minute after its last progress', async () => {
  jest.useFakeTimers();
  // `sendFiles` replaces the empty handlers. `abort` calls `onabort` as a browser would, which is
  // what rejects the promise.
  const request = {
    upload: { onprogress(_: object) {} },
    onabort() {},
    open() {},
    send() {},
    abort: jest.fn((): void => request.onabort()),
  };
  Object.assign(globalThis, { XMLHttpRequest: jest.fn(() => request) });
  const sent = sendFiles('https://storage.example/1', { method: 'PUT', body: new Blob(), withCredentials: false });
  // Ten steps of 29 s make 290 s in all, yet each progress event comes before the 30 s are over.
  for (let step = 0; step < 10; step++) {
    jest.advanceTimersByTime(29_000);
    request.upload.onprogress({ loaded: 1, total: 9 });
  }
  expect(request.abort).not.toHaveBeenCalled();
  jest.advanceTimersByTime(30_000);
  await expect(sent).rejects.toBeInstanceOf(NetworkError);
  jest.useRealTimers();
});
