/*
 * Runs the analytics queue, the crash reporter and the review prompt over a faked network. Each
 * request made through the shared `fetch` mock lands in `sent` and gets whatever `answer` returns
 * at that moment, so a test changes the server's behaviour by reassigning it. The hook before each
 * test empties the list, sets both service addresses and deletes the stored queue and review
 * record, because module state and storage outlive a single test.
 */
import { isAvailableAsync, requestReview } from 'expo-store-review';
import { storage } from '@/api/storage';
import { appConfig } from '@/config/appConfig';
import { appConstants } from '@/config/appConstants';
import { ActionType, addUserActivity, flushUserActivity, initAnalytics, setAnalyticsUserId } from './analytics';
import { reportCrash, setTeamId, setUserId } from './reportCrash';
import { askForReview } from './storeReview';
import { onUncaught } from './uncaught';

jest.mock('expo-store-review', () => ({ isAvailableAsync: jest.fn(), requestReview: jest.fn() }));

const sent: { address: string; body: Record<string, unknown> }[] = [];
let answer: () => Promise<Response>;
beforeEach(async () => {
  sent.length = 0;
  answer = async () => new Response();
  appConfig.KolvaneAnalyticsAPI = 'https://analytics.example/query';
  appConfig.crashReports = 'https://crashes.example';
  // The request is recorded before its reply is made, so `sent` also holds attempts that fail.
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (address, init) => {
    sent.push({ address: String(address), body: JSON.parse(String(init?.body)) });
    return answer();
  });
  // Leftovers under these keys would count towards the next test's batch of ten or its review
  // cooldown.
  await Promise.all(['userActivity', 'reviews'].map(storage.delete));
});
// This also puts back the timeout that one test replaces. Plain assignments to `appConfig` aren't
// undone by it, which is why `beforeEach` sets them anew.
afterEach(() => jest.restoreAllMocks());

type Activity = { target: string; actionId: string };
/**
 * Joins the batches in the order they were sent. Crash reports have no `records`, so this suits
 * analytics requests only.
 */
const records = () => sent.flatMap(({ body }) => body.records as Activity[]);

describe('user activity', () => {
  const tap = (target: string) => addUserActivity('feed', 'button', target, ActionType.Tap);

  test('goes in batches of ten, in its order, each record known by an id of its own', async () => {
    initAnalytics();
    setAnalyticsUserId(5);
    const targets = Array.from({ length: 10 }, (_, i) => `Event-${i}`);
    // Nine records are one short of a batch, so nothing may have left yet.
    await Promise.all(targets.slice(0, 9).map(tap));
    expect(sent).toEqual([]);
    await tap('Event-9');
    // The tenth record may have set off a send already. Flushing as well must not send the batch
    // twice, hence the single request expected below.
    await flushUserActivity();
    expect(sent).toHaveLength(1);
    expect(records().map(({ target }) => target)).toEqual(targets);
    // The set drops duplicates, so a size of 10 means ten different ids.
    expect(new Set(records().map(({ actionId }) => actionId)).size).toBe(10);
    expect(records()[0]).toMatchObject({ screen: 'feed', component: 'button', action: 'tap', result: '', userId: 5 });
  });

  test('leaves by itself at every tenth record', async () => {
    initAnalytics();
    for (let i = 0; i < 25; i++) {
      await tap(`Event-${i}`);
      // Yields a turn of the event loop, so that a send started in the background can finish
      // before the next record comes.
      await new Promise(setImmediate);
    }
    // Of 25 records, batches leave at the 10th and the 20th, and the last five go on waiting.
    expect(sent.map(({ body }) => (body.records as Activity[]).length)).toEqual([10, 10]);
  });

  test('gives up on a server that never answers, so that the next batch can leave', async () => {
    initAnalytics();
    await tap('one');
    // A limit of 20 ms spares the test the app's real waiting time.
    jest.replaceProperty(appConstants, 'TIMEOUT', 20 as typeof appConstants.TIMEOUT);
    // This reply settles only when the request's signal aborts. It serves one call and records
    // nothing, so 'one' in `sent` can only come from the second flush, which shows that the
    // timeout didn't cost the record.
    jest
      .mocked(fetch)
      .mockImplementationOnce((_, init) => new Promise((_, fail) => init?.signal?.addEventListener('abort', fail)));
    await flushUserActivity();
    await flushUserActivity();
    expect(records().map(({ target }) => target)).toEqual(['one']);
  });

  test('waits for a server that fails, and what comes meanwhile is not lost', async () => {
    initAnalytics();
    await tap('one');
    // Two kinds of failure: an error status, for which `fetch` still resolves, and a lost
    // connection, for which it rejects.
    for (const failing of [async () => new Response('', { status: 503 }), () => Promise.reject(new Error('offline'))]) {
      answer = failing;
      await flushUserActivity();
    }
    // Does nothing until the request is made. From then on it lets the held-back reply through.
    let arrive = () => {};
    answer = () =>
      new Promise((done) => {
        arrive = () => done(new Response());
      });
    const flushed = flushUserActivity();
    // Comes while the flush is still under way. When that succeeds, only what it sent may leave
    // the queue, not all that is stored by then.
    await tap('two');
    arrive();
    await flushed;
    // Forgets the earlier attempts, so that the last flush shows just what was left: 'two', and
    // not 'one' again.
    sent.length = 0;
    answer = async () => new Response();
    await flushUserActivity();
    expect(records().map(({ target }) => target)).toEqual(['two']);
  });

  test('is nobody’s business while no service is set', async () => {
    const info = jest.spyOn(console, 'info').mockImplementation();
    appConfig.KolvaneAnalyticsAPI = undefined;
    // The second call is there for the count below: the console notice must appear once, not once
    // per call.
    initAnalytics();
    initAnalytics();
    await tap('one');
    // Without a service the record isn't even stored, so no queue can grow that nobody would
    // empty.
    expect(await storage.get('userActivity')).toBeUndefined();
    expect(info).toHaveBeenCalledTimes(1);
  });
});

describe('a crash', () => {
  const { ErrorUtils } = globalThis as unknown as {
    ErrorUtils: { setGlobalHandler: (handler: unknown) => void; getGlobalHandler: () => (...args: unknown[]) => void };
  };
  // `onUncaught` chains onto whatever handler is installed, so without putting this one back the
  // handlers would pile up from case to case.
  const phone = ErrorUtils.getGlobalHandler();
  afterEach(() => ErrorUtils.setGlobalHandler(phone));

  // The cases follow `reportCrash`: an Error keeps its message, a thrown text becomes the message
  // of a new Error, and an empty value becomes 'Unknown'.
  test.each([
    ['App Fatal: No such row', new Error('No such row')],
    ['App Fatal: thrown text', 'thrown text'],
    ['App Fatal: Unknown', undefined],
  ])('is reported as "%s", then left to the phone, even when the report fails', async (name, thrown) => {
    // Must be installed before `onUncaught`, which looks up the current handler just once, when it
    // is called.
    const handled = new Promise<unknown[]>((done) => ErrorUtils.setGlobalHandler((...args: unknown[]) => done(args)));
    onUncaught(reportCrash);
    setUserId(5);
    setTeamId(7);
    answer = () => Promise.reject(new Error('offline'));
    ErrorUtils.getGlobalHandler()(thrown, true);
    // The handler gets the value that was thrown, not the Error that the report made of it.
    expect(await handled).toEqual([thrown, true]);
    expect(sent).toMatchObject([{ address: 'https://crashes.example', body: { name, userId: '5', teamId: '7' } }]);
  });
});

describe('a request for a review', () => {
  // Uses one action name throughout, so the stored count rises with each call. Without
  // `isGoodTime`, only the cooldown and the phone can prevent the prompt.
  const ask = (isGoodTime?: (count: number) => boolean) =>
    askForReview('createdEvent', { screen: 'event', team: { sportId: 6 }, user: { id: 5 }, isGoodTime });
  beforeEach(() => {
    // The reset also drops one-time answers that an earlier test left unused.
    jest.mocked(isAvailableAsync).mockReset().mockResolvedValue(true);
    jest.mocked(requestReview).mockReset().mockResolvedValue();
  });
  afterEach(() => jest.useRealTimers());

  test('comes at a good time, and then not again for four months', async () => {
    const second = (count: number) => count > 1;
    // Only the clock matters here. The three exceptions stay real so that pending asynchronous
    // work can still proceed.
    jest.useFakeTimers({ now: new Date(2026, 0, 31), doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });
    // The count is 1 at the first call, which isn't above 1. At the second it is 2 and the prompt
    // comes. The third call falls into the cooldown.
    expect([await ask(second), await ask(second), await ask(second)]).toEqual([false, true, false]);
    // Months count from 0, so this is 30 May. From 31 January that makes three whole months, below
    // the four required; 1 June makes four.
    jest.setSystemTime(new Date(2026, 4, 30));
    expect(await ask()).toBe(false);
    jest.setSystemTime(new Date(2026, 5, 1));
    expect(await ask()).toBe(true);
  });

  test('that the phone refuses does no harm, and may come next time', async () => {
    // The first call finds no prompt available and the second one's prompt fails. Neither stores a
    // date, so no cooldown stops the third.
    jest.mocked(isAvailableAsync).mockResolvedValueOnce(false);
    jest.mocked(requestReview).mockRejectedValueOnce(new Error('no store'));
    expect([await ask(), await ask(), await ask()]).toEqual([false, false, true]);
  });
});
