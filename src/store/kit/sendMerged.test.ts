/*
 * Runs `sendMerged` against a variable that plays the server: reads return it, sends write to it,
 * and assignments in between are what other people save. Fake timers place such an assignment
 * between two steps, so the delays here depend on the pauses in `sendMerged`: 50 ms at most for
 * the look before a send, 3000 ms between looks and 1500 ms between attempts. Without a
 * `followUp`, the promise resolves after the repair. With one, it resolves at the reply, and the
 * timers have to run on before the result can be checked.
 */
import { NetworkError } from '@/api/errors';
import { sendMerged } from './sendMerged';
import type { FollowUp } from './write';

/**
 * Both hand on the plain result, so an error reaches `sendMerged` just as the test has thrown it.
 */
const readReply = {
  first: async (read: () => Promise<unknown>) => (await read()) as never,
  last: async (reply: unknown) => (await reply) as never,
};
/**
 * Gives no reply, so a save goes out even if the merge has changed nothing.
 */
const unsent = () => undefined;
/** The user has neither saved anything else since, nor signed out. */
const unchanged = { isNewest: () => true, isSignedIn: () => true, allowLogout: () => {} };

/** Saves the change to what `server` holds. */
function save<Value extends object>(
  server: { stored: Value },
  merge: (stored: Value) => Value,
  partsOf?: (value: Value) => object,
) {
  return sendMerged({
    readReply,
    read: async () => server.stored,
    merge,
    async send(merged) {
      // Two saves that start together have both read the old value before either is stored. The
      // look after the reply waits as long as the save took, so this delay sets that pause too.
      await new Promise((done) => setTimeout(done, 5));
      server.stored = merged;
    },
    unsent,
    partsOf,
  });
}

test('two who save at the same moment both keep their changes', async () => {
  const goal = { stored: { scorer: 'Dani', half: 1 } };
  // Both read Dani and half 1. If the second is stored last, it leaves Dani and half 2. The first
  // then finds Jon gone and merges him onto that.
  await Promise.all([
    save(goal, (stored) => ({ ...stored, scorer: 'Jon' })),
    save(goal, (stored) => ({ ...stored, half: 2 })),
  ]);
  expect(goal.stored).toEqual({ scorer: 'Jon', half: 2 });

  const players = { stored: ['Ann', 'Bob'] };
  // Makes each name a part of its own: Ann and Bob become { Ann: true, Bob: true }. So a name that
  // was taken out and is back again counts as an undone change.
  const byName = (names: string[]) => Object.fromEntries(names.map((name) => [name, true]));
  await Promise.all([
    save(players, (stored) => stored.filter((name) => name !== 'Ann'), byName),
    save(players, (stored) => [...new Set([...stored, 'Cy'])], byName),
  ]);
  expect(players.stored).toEqual(['Bob', 'Cy']);
});

test('what somebody else saves while a slow reply is on its way stays', async () => {
  jest.useFakeTimers();
  let stored = { us: 0, opponent: 0 };
  const read = jest.fn(async () => stored);
  // The promise gets its value here, so the first read gives 0 to 0 after four seconds, whatever
  // is stored by then.
  read.mockReturnValueOnce(new Promise((done) => setTimeout(done, 4000, stored)));
  const send = async (merged: typeof stored) => {
    stored = merged;
  };
  const saved = sendMerged({ readReply, read, merge: (it) => ({ ...it, us: 10 }), send, unsent });
  // The first read is already under way. The look just before the send finds these 20 points, the
  // send overwrites them with 10 to 0, and the repeat stores 10 to 20.
  stored = { us: 0, opponent: 20 };
  await jest.runAllTimersAsync();
  await saved;
  expect(stored).toEqual({ us: 10, opponent: 20 });
  jest.useRealTimers();
});

test('a change that was undone while the connection was gone is sent again', async () => {
  jest.useFakeTimers();
  let stored = { set1: 4, set3: 5 };
  const read = jest.fn(async () => stored);
  const send = jest.fn(async (merged: typeof stored) => {
    stored = merged;
  });
  const saved = sendMerged({ readReply, read, merge: (it) => ({ ...it, set3: 6 }), send, unsent });
  // The call above has already used its first read. So these two hit the look before the send,
  // whose failure is ignored, and the first look after it, which is tried again 1500 ms later.
  for (let i = 0; i < 2; i++) read.mockRejectedValueOnce(new NetworkError());
  await jest.advanceTimersByTimeAsync(1000);
  stored = { set1: 2, set3: 5 }; // from another scorer's older copy
  await jest.runAllTimersAsync();
  await saved;
  expect(stored).toEqual({ set1: 2, set3: 6 });
  jest.useRealTimers();
});

test('of two who change the same value, the last one wins', async () => {
  const goal = { stored: { scorer: 'Dani' } };
  // Jon's save finds Leo afterwards and not Dani, the value it had replaced. That is a newer
  // choice, so it stays.
  await Promise.all(['Jon', 'Leo'].map((scorer) => save(goal, () => ({ scorer }))));
  expect(goal.stored.scorer).toBe('Leo');
});

test('what was put back on purpose, or what the server does not take, is not sent again', async () => {
  let stored = { sport: 'Futsal', name: 'Comets', updatedAt: 1 };
  const send = jest.fn(async ({ name }: typeof stored) => {
    // Only the name is taken over, so the sport is still Futsal after the save. If that alone
    // counted as undone, Rugby would be sent twice more.
    stored = { ...stored, name, updatedAt: 2 };
  });
  const merge = (it: typeof stored) => ({ ...it, sport: 'Rugby', name: 'Owls' });
  await sendMerged({ readReply, read: async () => stored, merge, send, unsent });
  expect(send).toHaveBeenCalledTimes(1);
});

test('on a slow line, both keep their changes, and neither form waits for that', async () => {
  jest.useFakeTimers();
  const followUps: Promise<unknown>[] = [];
  const wait = (ms: number) => new Promise((done) => setTimeout(done, ms));
  let stored = { title: 'Picnic', content: '' };
  const saveForm = (change: Partial<typeof stored>) =>
    sendMerged({
      readReply,
      async read() {
        await wait(500);
        // Taken halfway, as the way there and the way back cost 500 ms each. What is stored during
        // the second half isn't in the reply.
        const found = stored;
        await wait(500);
        return found;
      },
      merge: (it) => ({ ...it, ...change }),
      async send(merged) {
        await wait(1500);
        stored = merged;
        await wait(500);
      },
      info: { followUp: (work) => void followUps.push(work(unchanged)) },
    });
  const first = saveForm({ title: 'Barbecue' });
  await jest.advanceTimersByTimeAsync(300);
  const second = saveForm({ content: 'Bring chairs' });
  // The first save is stored at 2550 ms and answered at 3050, the second stored at 2850 and
  // answered at 3350. It is now 3400, so both promises must have resolved. If one waited for its
  // follow-up, the next line would hang, as no timer moves there.
  await jest.advanceTimersByTimeAsync(3100);
  await Promise.all([first, second]);
  await jest.runAllTimersAsync();
  await Promise.all(followUps);
  expect(stored).toEqual({ title: 'Barbecue', content: 'Bring chairs' });
  jest.useRealTimers();
});

test('what was undone is sent until it arrives, also if the connection fails meanwhile', async () => {
  jest.useFakeTimers();
  let stored = { title: 'Picnic', content: '' };
  const send = jest.fn(async (merged: typeof stored) => {
    stored = merged;
  });
  const merge = (it: typeof stored) => ({ ...it, title: 'Barbecue' });
  await sendMerged({
    readReply,
    read: async () => stored,
    merge,
    send,
    info: { followUp: (work) => void work(unchanged) },
  });
  stored = { title: 'Picnic', content: 'Bring chairs' }; // from somebody else's older copy
  // Hits the first attempt to put the title back. After a passing error that attempt looks again,
  // still finds Picnic, and sends the second and last repeat.
  send.mockRejectedValueOnce(new NetworkError());
  await jest.runAllTimersAsync();
  expect(stored).toEqual({ title: 'Barbecue', content: 'Bring chairs' });
  jest.useRealTimers();
});

test('a change that is undone by an older copy which was seconds on its way is made again', async () => {
  jest.useFakeTimers();
  let stored = { title: 'Picnic', content: '' };
  const send = async (merged: typeof stored) => {
    stored = merged;
  };
  const merge = (it: typeof stored) => ({ ...it, title: 'Barbecue' });
  await sendMerged({
    readReply,
    read: async () => stored,
    merge,
    send,
    info: { followUp: (work) => void work(unchanged) },
  });
  // The follow-up looks at once, as the save took no time, and again 3000 ms later. The older copy
  // lands between the two, so only the second look can find it.
  await jest.advanceTimersByTimeAsync(2000);
  stored = { title: 'Picnic', content: 'Bring chairs' };
  await jest.runAllTimersAsync();
  expect(stored).toEqual({ title: 'Barbecue', content: 'Bring chairs' });
  jest.useRealTimers();
});

test('a form that is still open puts back what its save has undone, however slow the line', async () => {
  jest.useFakeTimers();
  let stored = { us: 0, opponent: 0 };
  const slowly = <Value>(value: Value) => new Promise<Value>((done) => setTimeout(done, 8000, value));
  const send = (merged: typeof stored) => {
    // Stored at once, though the reply takes eight seconds. The look that began just before still
    // carries the opponent's 20.
    stored = merged;
    return slowly('saved');
  };
  // The look after the save takes eight seconds too. It gets the longer limit because the 20
  // points are already known to be undone.
  const saved = sendMerged({ readReply, read: () => slowly(stored), merge: (it) => ({ ...it, us: 10 }), send, unsent });
  stored = { us: 0, opponent: 20 };
  await jest.runAllTimersAsync();
  await saved;
  expect(stored).toEqual({ us: 10, opponent: 20 });
  jest.useRealTimers();
});

test('a later attempt puts back what one without a reply has undone', async () => {
  jest.useFakeTimers();
  const picnic = { title: 'Picnic', content: '' };
  let stored = { ...picnic, content: 'Bring chairs' }; // saved by somebody else just after the first read
  let isLineDead = false;
  const read = jest.fn(async () => (isLineDead ? Promise.reject(new NetworkError()) : stored));
  const merge = (it: typeof stored) => ({ ...it, title: 'Barbecue' });
  const loseReply = async (merged: typeof stored) => {
    stored = merged;
    isLineDead = true;
    throw new NetworkError();
  };
  const send = async (merged: typeof stored) => {
    stored = merged;
  };
  const undone: ((it: never) => unknown)[] = [];
  // Both attempts share this list: the failed one adds to it, and the later one applies it to what
  // it reads. `followUp` drops its work, so the later attempt has to bring the chairs back with
  // its own send.
  const info = { followUp: () => {}, undone: { all: () => undone, add: (it: (typeof undone)[0]) => undone.push(it) } };
  const options = { readReply, read, merge, info };
  read.mockResolvedValueOnce(picnic);
  // Caught right away, as the rejection comes while the timers run and nobody awaits it yet.
  const first = sendMerged({ ...options, send: loseReply }).catch(() => 'failed');
  await jest.runAllTimersAsync();
  expect([await first, stored]).toEqual(['failed', { title: 'Barbecue', content: '' }]);
  isLineDead = false;
  const later = sendMerged({ ...options, send });
  await jest.runAllTimersAsync();
  await later;
  expect(stored).toEqual({ title: 'Barbecue', content: 'Bring chairs' });
  jest.useRealTimers();
});

test('what was saved on top of an attempt without a reply isn’t put back later, as it may have been taken back since', async () => {
  jest.useFakeTimers();
  let stored = { title: 'Picnic', content: '' };
  const merge = (it: typeof stored) => ({ ...it, title: 'Barbecue' });
  async function send(merged: typeof stored) {
    stored = merged;
    // Long enough for a second look at 3000 ms, which finds the chairs that were added at 2000.
    await new Promise((done) => setTimeout(done, 4000));
    throw new NetworkError();
  }
  const undone = { all: () => [], add: jest.fn() };
  const saving = sendMerged({ readReply, read: async () => stored, merge, send, info: { undone } }).catch(() => {});
  await jest.advanceTimersByTimeAsync(2000);
  stored = { ...stored, content: 'Bring chairs' };
  await jest.runAllTimersAsync();
  await saving;
  // The look before the send found nothing of theirs. The chairs were seen only together with the
  // new title, so the attempt hasn't undone them.
  expect(undone.add).not.toHaveBeenCalled();
  jest.useRealTimers();
});

test('if somebody else’s change no longer fits in, one’s own is saved without it', async () => {
  jest.useFakeTimers();
  let stored = ['Ann'];
  const read = jest.fn(async () => stored).mockResolvedValueOnce(stored);
  stored = ['Ann', 'Cy']; // saved by somebody else just after the first read
  const send = jest.fn(async (merged: string[]) => {
    // Ann, Bob and Cy together are refused. As this error isn't a passing one, `sendRestored`
    // leaves Cy out and sends Ann and Bob.
    if (merged.length > 2) throw { code: 409 };
    stored = merged;
  });
  // The save arrives but its reply is lost. The look afterwards finds Ann and Bob stored, with Cy
  // gone.
  send.mockImplementationOnce(async (merged) => {
    stored = merged;
    throw new NetworkError();
  });
  const saved = sendMerged({ readReply, read, merge: (it) => [...new Set([...it, 'Bob'])], send });
  await jest.runAllTimersAsync();
  await saved;
  expect(stored).toEqual(['Ann', 'Bob']);
  jest.useRealTimers();
});

test('what was changed since the save stays when something else is put back', async () => {
  jest.useFakeTimers();
  const [picnic, chairs] = [{ title: 'Picnic', content: '' }, { content: 'Bring chairs' }];
  let stored = { ...picnic, ...chairs }; // saved by somebody else just after the first read
  const read = jest.fn(async () => stored).mockResolvedValueOnce(picnic);
  const send = async (merged: typeof stored) => {
    stored = merged;
  };
  const merge = (it: typeof stored) => ({ ...it, title: 'Barbecue' });
  await sendMerged({ readReply, read, merge, send, info: { followUp: (work) => void work(unchanged) } });
  expect(stored).toEqual({ title: 'Barbecue', content: '' });
  // Comes before the follow-up has read again. Using `merge` there would turn Brunch back into
  // Barbecue, so it only puts back the chairs.
  stored = { title: 'Brunch', content: '' };
  await jest.runAllTimersAsync();
  expect(stored).toEqual({ title: 'Brunch', ...chairs });
  jest.useRealTimers();
});

test('one’s own change that a look has found isn’t put back once it was taken back', async () => {
  jest.useFakeTimers();
  let stored = { title: 'Picnic', content: '' };
  const send = async (merged: typeof stored) => {
    stored = merged;
    await new Promise((done) => setTimeout(done, 4000));
  };
  const merge = (it: typeof stored) => ({ ...it, title: 'Barbecue' });
  // `isNewest` is false once the user has saved again, and then an own change that is gone stays
  // gone.
  const followUp = (work: (now: FollowUp) => unknown) => void work({ ...unchanged, isNewest: () => false });
  const saved = sendMerged({ readReply, read: async () => stored, merge, send, info: { followUp } });
  await jest.advanceTimersByTimeAsync(1000);
  stored = { ...stored, content: 'Bring chairs' };
  // The look at 3000 ms has found Barbecue together with the chairs. The save's own title has to
  // be taken out of that copy, or it would return as somebody else's. The reply came at 4000 ms
  // and the next read is due at 5000, so the title is taken back in between.
  await jest.advanceTimersByTimeAsync(3500);
  await saved;
  stored = { ...stored, title: 'Picnic' };
  await jest.runAllTimersAsync();
  expect(stored).toEqual({ title: 'Picnic', content: 'Bring chairs' });
  jest.useRealTimers();
});

test.each<[what: string, titles: string[]]>([
  ['the last of what somebody else has saved meanwhile', ['Brunch', 'Lunch']],
  ['what somebody else has taken back meanwhile', ['Brunch', 'Picnic']],
])('a save that takes long leaves %s', async (_, titles) => {
  jest.useFakeTimers();
  let stored = { title: 'Picnic', content: '' };
  const send = async (merged: typeof stored) => {
    // Stored only at the end, still with the title Picnic from the first read. What others saved
    // until then survives only in the looks.
    await new Promise((done) => setTimeout(done, 8000));
    stored = merged;
  };
  const merge = (it: typeof stored) => ({ ...it, content: 'Bring chairs' });
  const followUp = (work: (now: FollowUp) => unknown) => void work(unchanged);
  const saved = sendMerged({ readReply, read: async () => stored, merge, send, info: { followUp } });
  for (const title of titles) {
    // The titles are stored at 2500 and 5000 ms, so the looks at 3000 and 6000 ms find one each.
    // The last look before the save lands decides: Lunch is put back, while Picnic means that
    // Brunch was given up.
    await jest.advanceTimersByTimeAsync(2500);
    stored = { ...stored, title };
  }
  await jest.runAllTimersAsync();
  await saved;
  expect(stored).toEqual({ title: titles.at(-1), content: 'Bring chairs' });
  jest.useRealTimers();
});

test('a save whose second look gets no answer keeps nobody waiting for long', async () => {
  jest.useFakeTimers();
  const read = jest.fn(async () => ({ set1: 4 }));
  const saved = sendMerged({ readReply, read, merge: () => ({ set1: 5 }), send: async () => 'saved', unsent });
  // Meets the look before the send, as the first read has already run. The send waits 50 ms for
  // it, and the check after the reply one second more.
  read.mockReturnValueOnce(new Promise(() => {}));
  await jest.advanceTimersByTimeAsync(6000);
  // A settled promise wins against the plain value behind it. A pending one loses, so the test
  // fails here and doesn't hang.
  expect(await Promise.race([saved, 'still waiting'])).toBe('saved');
  jest.useRealTimers();
});

test('nobody waits for a last look at what a save has not changed', async () => {
  const read = jest.fn(async () => ({ us: 3, opponent: 1 }));
  await sendMerged({ readReply, read, merge: (stored) => ({ ...stored, us: 3 }), send: async () => undefined, unsent });
  // One read to merge onto and one look beside the send. What was sent equals what was stored, so
  // there is nothing to look for afterwards.
  expect(read).toHaveBeenCalledTimes(2);
});
