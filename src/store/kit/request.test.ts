/*
 * Runs `read` and `write` against a real store with small slices, where the test itself plays the
 * server. Each test builds its own store with `setUp`; `load`, `refresh` and `save` start
 * requests, which `send` notes in `calls` in the order of sending. The test then answers or
 * refuses a call by its index, waits for the outcome or a `tick`, and looks at the slice, the sent
 * requests or the reported failures. Because a request goes out synchronously unless it has to
 * wait, `calls[0]` is there right after the first `load` or `save`.
 */
import { errors, isGone, NetworkError } from '@/api/errors';
import { createStore } from './createStore';
import type { WriteFailure } from './failures';
import { refreshActions } from './loads';
import { read } from './read';
import type { ReadReply } from './request';
import { cancelsRequests, slice, storeData, storeError } from './slice';
import type { RootState, Thunk } from './types';
import { type SendInfo, write } from './write';

interface List {
  loading: boolean;
  loaded: boolean;
  refreshing?: boolean;
  data: string;
  error?: unknown;
}
const initial = (): List => ({ loading: false, loaded: false, data: '' });
const idle = initial();
/**
 * A timer comes after the promise callbacks that are already due, so one `tick` lets a reply run
 * as far as it can without a further one.
 */
const tick = () => new Promise((done) => setTimeout(done));

/** A store with one list, a user and a team, and a server whose replies come when the test says. */
function setUp() {
  // The slices are made anew for each setup because the request counts live in a slice's
  // definition; shared ones would carry over from test to test.
  const list = slice('list', initial, {
    LOAD: { loading: true, loaded: false, error: undefined },
    LOAD_SUCCESS: storeData<List>({ loading: false, loaded: true }),
    LOAD_FAIL: storeError<List>({ loading: false, loaded: false }),
    LOAD_MORE_SUCCESS: (s: List, a: { data: string }): List => ({ ...s, data: s.data + a.data }),
    REFRESH: { refreshing: true },
    REFRESH_DONE: { refreshing: false },
    // Leaves `data` as it was typed, so a form that is empty after a write was emptied by
    // `clearForm`.
    SAVED: (s: List, _: { data: string }): List => ({ ...s, loading: false }),
    TYPE: (s: List, a: { data: string }): List => ({ ...s, data: a.data }),
    CLEAR: initial,
    START_OVER: cancelsRequests((s: List) => ({ ...initial(), refreshing: s.refreshing })),
  });
  const currentTeam = slice('currentTeam', () => ({ id: 1 }), { SWITCH: { id: 2 } });
  const auth = slice('auth', () => ({ user: { id: 1 } as { id: number } | null }), {
    SIGN_OUT: { user: null },
    NEXT_USER: { user: { id: 2 } },
    SIGN_IN: { user: { id: 1 } },
  });
  const store = createStore({ list, currentTeam, auth }, { endSession: () => auth.SIGN_OUT() });
  const { dispatch, getState } = store;
  const listOf = (state: RootState) => (state as unknown as { list: List }).list;
  const shown = () => listOf(getState());

  const calls: { sent: string; answer: (data: string | Response) => void; refuse: (error: unknown) => void }[] = [];
  const send = (s: RootState) =>
    new Promise<string | Response>((answer, refuse) => {
      // Noting the data and the team of the state that `send` got shows for whom a request was
      // made: a retry still says 'a to 1' when the store is at team 2 by then.
      calls.push({ sent: `${listOf(s).data} to ${s.currentTeam.id}`, answer, refuse });
    });
  // `need` reads the team's id, and that ties a request to its team: `teamOf` tries it with an
  // empty `currentTeam`, gets undefined, and so returns the current id.
  const ofTeam = { need: (s: RootState) => s.currentTeam.id, send };
  const load = (options: object = {}) => dispatch(read(list, { begin: 'LOAD', ...ofTeam, ...options }));
  const refresh = (options: object = {}) => load({ ...refreshActions, ...options });

  const failures: WriteFailure[] = [];
  const lost: string[] = [];
  store.requests.failures.subscribe((failure) => failures.push(failure));
  store.requests.lostWrites.subscribe((text) => lost.push(text));
  const followUp = jest.fn();
  function save(typed: string, options: object = {}) {
    // The value has to be in the slice first, since `input`, `failureText` and `send` read it from
    // there.
    dispatch(list.TYPE({ data: typed }));
    return dispatch(
      write(list, {
        begin: 'LOAD',
        ok: 'SAVED',
        ...ofTeam,
        input: (s) => [listOf(s).data],
        failureText: (s) => `${listOf(s).data} was not saved`,
        clearForm: (_, scoped) => scoped(list.CLEAR()),
        then: followUp,
        ...options,
      }),
    );
  }
  const sent = () => calls.map((call) => call.sent);
  const parts = { list, currentTeam, auth, calls, failures, lost, followUp };
  return { ...parts, dispatch, getState, shown, sent, ofTeam, load, refresh, save };
}
type Setting = ReturnType<typeof setUp>;

describe('a read', () => {
  test('stores its reply, or its error', async () => {
    const { load, calls, shown } = setUp();
    const first = load();
    expect(shown()).toMatchObject({ loading: true });
    calls[0]!.answer('rows');
    await first;
    expect(shown()).toMatchObject({ loading: false, loaded: true, data: 'rows' });
    const second = load();
    calls[1]!.refuse('no');
    await second;
    expect(shown()).toMatchObject({ loading: false, loaded: false, data: 'rows', error: 'no' });
  });

  test.each<[string, (s: Setting) => unknown, Partial<List>]>([
    ['a newer read', (s) => void s.load(), { ...idle, loading: true }],
    ['a clear', (s) => s.dispatch(s.list.CLEAR()), idle],
    ['an action that starts the slice over', (s) => s.dispatch(s.list.START_OVER()), idle],
    ['another subject', (s) => s.dispatch(s.list.TYPE({ data: 'B', subject: 2 })), { ...idle, data: 'B' }],
    ['a team switch', (s) => s.dispatch(s.currentTeam.SWITCH()), idle],
    ['the next user', (s) => s.dispatch(s.auth.NEXT_USER()), idle],
  ])('loses its late reply to %s', async (_, happens, left) => {
    for (const end of ['answer', 'refuse'] as const) {
      const setting = setUp();
      const late = setting.load({ subject: () => 1 });
      happens(setting);
      setting.calls[0]![end]('former');
      await late;
      expect(setting.shown()).toMatchObject(left);
      // `toMatchObject` ignores fields that it isn't given, so an error that got through would go
      // unnoticed above.
      expect(setting.shown().error).toBeUndefined();
    }
  });

  test('outlasts a team switch if it is not about the team', async () => {
    const { load, dispatch, currentTeam, calls, shown } = setUp();
    const mine = load({ need: undefined });
    dispatch(currentTeam.SWITCH());
    calls[0]!.answer('my teams');
    await mine;
    expect(shown()).toMatchObject({ loaded: true, data: 'my teams' });
  });

  test('keeps the rows of its own subject when it fails, but not those of another', async () => {
    const { load, calls, shown } = setUp();
    const steps = [
      [1, 'answer', 'rows'],
      [1, 'refuse', 'rows'],
      [2, 'refuse', ''],
    ] as const;
    // Record 1 loads, then fails and keeps its rows; record 2 fails and must not show those of
    // record 1. For 'refuse', the 'rows' that is passed is only the error.
    for (const [id, end, left] of steps) {
      const loading = load({ subject: () => id });
      calls.at(-1)![end]('rows');
      await loading;
      expect(shown().data).toBe(left);
    }
  });

  test.each([
    ['load', 'refresh'],
    ['refresh', 'load'],
  ] as const)('leaves no flag raised when a %s is overtaken by a %s that fails', async (first, second) => {
    const setting = setUp();
    void setting[first]();
    const winner = setting[second]();
    // The first request is still unanswered here. `track` sees it as pending but no longer wanted,
    // finds no wanted one besides, and lowers the flags of the whole slice.
    setting.calls[1]!.refuse('offline');
    await winner;
    expect(setting.shown()).toMatchObject({ loading: false, refreshing: false });
  });

  test('ends its refresh also if another load has begun during its follow-ups', async () => {
    const { load, refresh, calls, shown } = setUp();
    let finish = () => {};
    const refreshing = refresh({ then: () => new Promise<void>((resolve) => (finish = resolve)) });
    calls[0]!.answer('rows');
    // The reply must be stored and the follow-up begun before the other load starts. Without this,
    // `finish` might still be the empty function, and the load would overtake the refresh itself.
    await tick();
    const other = load();
    calls[1]!.answer('newer');
    await other;
    finish();
    await refreshing;
    expect(shown()).toMatchObject({ loading: false, refreshing: false, data: 'newer' });
  });

  test('asks for each further page once, and drops them with the first page that they follow', async () => {
    const { load, list, dispatch, ofTeam, calls, shown } = setUp();
    const more = (offset: number) =>
      dispatch(read(list, { ...ofTeam, with: { offset }, ok: 'LOAD_MORE_SUCCESS', fail: 'LOAD_FAIL' }));
    const first = load();
    calls[0]!.answer('1');
    await first;
    // The second request for offset 1 is not sent: the three make only `calls[1]` and `calls[2]`,
    // so the late page is `calls[3]` and the new first page `calls[4]`.
    const both = [more(1), more(2), more(1)];
    calls[1]!.answer('2');
    calls[2]!.answer('3');
    await Promise.all(both);
    expect(shown().data).toBe('123');
    const late = more(3);
    const again = load();
    // The new first page is answered before the old fourth one, which would otherwise make 'one4'.
    calls[4]!.answer('one');
    calls[3]!.answer('4');
    await Promise.all([late, again]);
    expect(shown().data).toBe('one');
  });
});

describe('a write', () => {
  // In the last row the form holds the same text again as the one that was sent, so comparing
  // values can't tell them apart; that the form was cleared in between must count.
  test.each<[string, (s: Setting) => unknown, string]>([
    ['clears the form that was sent', () => {}, ''],
    ['leaves a form that was filled again', (s) => s.dispatch(s.list.TYPE({ data: 'next' })), 'next'],
    [
      'leaves a form that was cleared and filled with the same',
      (s) => [s.list.CLEAR(), s.list.TYPE({ data: 'typed' })].map((action) => s.dispatch(action)),
      'typed',
    ],
  ])('%s, and follows up in any case', async (_, happens, left) => {
    const setting = setUp();
    const outcome = setting.save('typed');
    happens(setting);
    setting.calls[0]!.answer('saved');
    expect(await outcome).toEqual({ ok: true, data: 'saved' });
    expect(setting.shown().data).toBe(left);
    expect(setting.followUp).toHaveBeenCalledTimes(1);
  });

  test('about another record than the slice holds leaves the slice alone', async () => {
    const { list, dispatch, save, calls, shown } = setUp();
    // Turns the slice to record 2. `save` then types into that, while its write is about record 1,
    // whose reply would overwrite the text through LOAD_SUCCESS.
    dispatch(list.TYPE({ data: '', subject: 2 }));
    const outcome = save('of record 2', { subject: () => 1, ok: 'LOAD_SUCCESS' });
    calls[0]!.answer('record 1');
    await outcome;
    expect(shown()).toMatchObject({ ...idle, data: 'of record 2' });
  });

  test.each([
    ['fails', 'is there again as it was', 'old'],
    ['succeeds', 'has what was saved', 'new'],
  ])('that %s while another record is open: its own %s', async (end, _, expected) => {
    const { load, save, calls, shown } = setUp();
    const open = (id: number) => load({ subject: () => id });
    void open(1);
    calls[0]!.answer('old');
    await tick();
    void save('old', { begin: 'REFRESH', ok: 'LOAD_SUCCESS', subject: () => 1 });
    await tick();
    void open(2);
    if (end === 'fails') calls[1]!.refuse(errors(422));
    else calls[1]!.answer('new');
    await tick();
    void open(1);
    // The last load has no reply yet, so what is shown can only be what was kept of record 1.
    expect(shown().data).toBe(expected);
  });

  test('is joined by a second tap, but not by other input', async () => {
    const { save, sent, calls } = setUp();
    const outcomes = [save('a'), save('a'), save('b')];
    expect(sent()).toEqual(['a to 1', 'b to 1']);
    for (const call of calls) call.answer(call.sent);
    expect(await Promise.all(outcomes)).toMatchObject([{ data: 'a to 1' }, { data: 'a to 1' }, { data: 'b to 1' }]);
  });

  test('in a queue waits for the one before, and is never sent as the next user', async () => {
    const { save, sent, calls, dispatch, auth } = setUp();
    for (const typed of ['a', 'a', 'b']) void save(typed, { queue: () => 'votes' });
    expect(sent()).toEqual(['a to 1']);
    calls[0]!.refuse('offline');
    await tick();
    // The slice holds 'b' by now, yet 'a' goes out: a waiting write sends the state of the moment
    // when it was asked for. A failure doesn't stop the queue, and equal input isn't joined in it.
    expect(sent()).toEqual(['a to 1', 'a to 1']);
    dispatch(auth.NEXT_USER());
    calls[1]!.answer('saved');
    await tick();
    expect(calls).toHaveLength(2);
  });

  test('that fails is reported, and its retry goes once and to its own team', async () => {
    const { save, calls, failures, sent, dispatch, currentTeam, followUp, shown } = setUp();
    const outcomes = [save('a'), save('b')];
    calls[0]!.refuse('offline');
    expect(await outcomes[0]).toEqual({ ok: false, error: 'offline' });
    dispatch(currentTeam.SWITCH());
    calls[1]!.refuse('offline');
    await outcomes[1];
    expect(failures.map(({ text }) => text)).toEqual(['a was not saved', 'b was not saved']);
    const retries = [failures[0]!.retry(), failures[0]!.retry()];
    calls[2]!.answer('saved');
    await Promise.all(retries);
    // The store is at team 2, but the retry keeps team 1; for that reason its follow-ups don't run
    // and the slice isn't touched.
    expect(sent().slice(2)).toEqual(['a to 1']);
    expect(followUp).not.toHaveBeenCalled();
    expect(shown().loading).toBe(false);
  });

  test('that can’t be sent yet is reported, and its retry sends it once it can be, in its own team only', async () => {
    const { save, failures, sent, dispatch, currentTeam } = setUp();
    let isLoaded = false;
    // The flag lies outside the store, so the test can meet `need` later without an action. Before
    // that nothing is sent, but both writes are reported.
    const need = (s: RootState) => s.currentTeam.id && isLoaded;
    for (const typed of ['a', 'b']) expect(await save(typed, { need })).toMatchObject({ ok: false });
    expect(failures.map(({ text }) => text)).toEqual(['a was not saved', 'b was not saved']);
    isLoaded = true;
    void failures[1]!.retry();
    expect(sent()).toEqual(['b to 1']);
    dispatch(currentTeam.SWITCH());
    // In team 2 `need` would be met, as both the id and the flag are truthy, but the write belongs
    // to team 1. It isn't sent and is reported again, as the third failure.
    await failures[0]!.retry();
    expect(sent()).toEqual(['b to 1']);
    expect(failures).toHaveLength(3);
  });

  // The last row saves without `need`, so that write has no team, and it still replaces the failed
  // one of team 1 because both overwrite 'title'.
  test.each<[string, (s: Setting) => unknown]>([
    ['the next user has signed in', (s) => s.dispatch(s.auth.NEXT_USER())],
    ['the same was sent again', (s) => s.save('a')],
    ['a newer value was stored', (s) => s.save('b', { overwrites: () => 'title' })],
    ['its team was deleted', (s) => s.save('b', { overwrites: () => 'title', need: undefined })],
  ])('can not be retried once %s', async (_, happens) => {
    const setting = setUp();
    const outcome = setting.save('a', { overwrites: () => 'title' });
    setting.calls[0]!.refuse('offline');
    await outcome;
    happens(setting);
    setting.calls[1]?.answer('saved');
    await tick();
    const before = setting.calls.length;
    void setting.failures[0]!.retry();
    expect(setting.calls).toHaveLength(before);
  });

  const ofTitle = { overwrites: () => 'title' };

  test('of a value that is set, changed and set again goes out each time, in this order', async () => {
    const { save, sent, calls } = setUp();
    // The third write equals the first, but joining it would leave 'fan' as the last value that is
    // stored.
    for (const typed of ['team', 'fan', 'team']) void save(typed, ofTitle);
    for (const _ of [1, 2, 3]) {
      calls.at(-1)!.answer('saved');
      await tick();
    }
    expect(sent()).toEqual(['team to 1', 'fan to 1', 'team to 1']);
  });

  test('that fails takes the place of an older one of its value that has failed in its team', async () => {
    const { save, calls, failures, sent, dispatch, currentTeam } = setUp();
    for (const typed of ['seven', 'eight', 'nine']) {
      if (typed === 'nine') dispatch(currentTeam.SWITCH());
      const outcome = save(typed, ofTitle);
      calls.at(-1)!.refuse('offline');
      await outcome;
    }
    // 'eight' has replaced 'seven', as both are of team 1 and overwrite 'title'. 'nine' fails in
    // team 2 and leaves 'eight' alone, so three retries send two requests.
    for (const failure of failures) void failure.retry();
    await tick();
    for (const call of calls) call.answer('saved');
    await tick();
    expect(sent().slice(3)).toEqual(['eight to 1', 'nine to 2']);
  });

  // What becomes of 'eight' decides about 'seven'. Once stored, it makes 'seven' obsolete; if it
  // is lost on the way, it gets the retry itself; if the server refuses it with 403, 'seven' may
  // go.
  test.each<[string, unknown[], string[]]>([
    ['isn’t sent if that is stored', ['saved'], ['seven', 'eight']],
    ['leaves the "Retry" to that if it fails too', ['offline'], ['seven', 'eight', 'eight']],
    ['is sent if that is refused', [errors(403)], ['seven', 'eight', 'seven']],
    ['also waits for what is saved after that', [errors(403), 'saved'], ['seven', 'eight', 'nine']],
  ])('that is retried while a newer one of its value is on its way %s', async (_, replies, expected) => {
    const { save, calls, failures, sent } = setUp();
    const first = save('seven', ofTitle);
    calls[0]!.refuse('offline');
    await first;
    void save('eight', ofTitle);
    void failures[0]!.retry();
    if (replies.length > 1) void save('nine', ofTitle);
    for (const reply of replies) {
      if (reply === 'saved') calls.at(-1)!.answer('saved');
      else calls.at(-1)!.refuse(reply);
      await tick();
    }
    if (replies.includes('offline')) void failures[1]!.retry();
    expect(sent()).toEqual(expected.map((it) => `${it} to 1`));
  });

  test('that fails after its user’s next sign-in can be retried, unless its value was saved anew', async () => {
    const { save, calls, dispatch, auth, failures, sent } = setUp();
    const outcomes = [save('going', ofTitle), save('Purple')];
    dispatch(auth.SIGN_OUT());
    // The same user 1 signs in again, so it is a new session but not another person's, and a
    // failed write can still be offered.
    dispatch(auth.SIGN_IN());
    const newer = save('not going', ofTitle);
    calls[2]!.answer('saved');
    await newer;
    // These 401s answer requests of the former session and so don't end the present one. 'going'
    // isn't offered, because 'not going' has overwritten 'title' since; 'Purple' has no such
    // successor.
    for (const call of calls.slice(0, 2)) call.answer(new Response(null, { status: 401 }));
    await Promise.all(outcomes);
    expect(failures.map(({ text }) => text)).toEqual(['Purple was not saved']);
    void failures[0]!.retry();
    expect(sent().at(-1)).toBe('Purple to 1');
  });

  test('is no longer offered for a retry once the same was saved from a new form', async () => {
    const { save, calls, failures } = setUp();
    const closed = jest.fn();
    const saveNew = (name: string) => save(name, { input: () => [{ name }] });
    const namesake = save('Kim', { input: () => [{ name: 'Kim', number: 7 }] });
    const [first, second] = [saveNew('Kim'), saveNew('Lee')];
    for (const call of calls) call.refuse('offline');
    await Promise.all([first, second, namesake]);
    for (const failure of failures) failure.onClose(() => closed(failure.text));
    const again = saveNew('Kim');
    calls.at(-1)!.answer('saved');
    await again;
    // One entry, although two failures have this text: the one with number 7 had other input and
    // stays open.
    expect(closed.mock.calls).toEqual([['Kim was not saved']]);
  });

  test('learns from `mayBeStored` that an earlier attempt may have arrived, until one has succeeded', async () => {
    const { save } = setUp();
    const told: boolean[] = [];
    const replies = ['lost', 'saved', 'saved', 'lost', 'saved', 'refused', 'saved'];
    const send = async (_state: RootState, _readReply: ReadReply, { mayBeStored }: SendInfo) => {
      // `push` returns the new length, so the same step notes the flag and picks the reply of this
      // attempt.
      const reply = replies[told.push(mayBeStored) - 1]!;
      if (reply !== 'saved') throw reply === 'refused' ? errors(409) : new NetworkError();
      return reply;
    };
    // With a shared `overwrites`, different inputs count as attempts at one value: 'a' is lost, so
    // 'b' is told true, and once 'b' is saved 'c' is told false.
    for (const typed of ['a', 'b', 'c']) await save(typed, { send, overwrites: () => 'answer' });
    // Without it, only equal input counts: the lost 'a' and the refused 'b' each make their second
    // attempt true.
    for (const typed of ['a', 'a', 'b', 'b']) await save(typed, { send });
    expect(told).toEqual([false, true, false, false, true, false, true]);
  });

  test.each<[string, (readReply: ReadReply) => Promise<unknown>]>([
    ['REST', (readReply) => readReply(new Response('{}'))],
    ['GraphQL', (readReply) => readReply(Promise.resolve({ id: 1 }))],
    ['a record that there isn’t yet', (readReply) => readReply(Promise.reject(errors(404)))],
    ['what it reads first', (readReply) => readReply.first(async () => ({ id: 1 }))],
  ])('makes no further request of a `send` once the session has changed: %s', async (_, firstRequest) => {
    const { save, dispatch, auth } = setUp();
    const secondRequest = jest.fn();
    const send = async (_state: RootState, readReply: ReadReply) =>
      secondRequest(
        await firstRequest(readReply).catch((error) => {
          // Goes on after a 404, as a `send` may that looks for a record before creating it. The
          // session change turns the 404 into a `SessionEndedError`, which is thrown on here, so
          // the second request isn't made.
          if (!isGone(error)) throw error;
        }),
      );
    const outcome = save('a', { send });
    dispatch(auth.NEXT_USER());
    await outcome;
    expect(secondRequest).not.toHaveBeenCalled();
  });

  test('stops its follow-ups with its session, also after an await in a thunk that they run', async () => {
    const { save, calls, dispatch, auth, list, shown } = setUp();
    const later: Thunk = async (scoped) => {
      await tick();
      scoped(list.TYPE({ data: 'of the former user' }));
    };
    const then = (_: unknown, _actions: unknown, scoped: typeof dispatch) => {
      const running = scoped(later);
      // The thunk is waiting in its `tick` here. The plain `dispatch` changes the user, and the
      // thunk's later action must then have no effect.
      dispatch(auth.NEXT_USER());
      return running;
    };
    const outcome = save('a', { then });
    calls[0]!.answer('saved');
    await outcome;
    expect(shown().data).toBe('');
  });

  test('that is answered 401 signs out and says what was lost, but a late 401 spares the next session', async () => {
    const { save, calls, failures, lost, dispatch, auth, getState } = setUp();
    const outcomes = [save('a'), save('b')];
    calls[0]!.answer(new Response(null, { status: 401 }));
    await outcomes[0];
    expect(getState().auth.user).toBeNull();
    dispatch(auth.NEXT_USER());
    calls[1]!.answer(new Response(null, { status: 401 }));
    await outcomes[1];
    // The late 401 of 'b' neither signs out user 2 nor tells them of a write that wasn't theirs.
    expect([getState().auth.user, lost, failures]).toEqual([{ id: 2 }, ['a was not saved'], []]);
  });
});
