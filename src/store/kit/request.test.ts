import { onLostFailure } from './lostFailure';
import { rootReducer } from './reducer';
import { read, write } from './request';
import { anew, fails, slice, takes } from './slice';
import type { RootState, Thunk } from './types';

interface List {
  loading: boolean;
  loaded: boolean;
  refreshing?: boolean;
  data: string;
  error?: unknown;
}
const initial = (): List => ({ loading: false, loaded: false, data: '' });

/** A store of one list and the current team, and its calls to a server whose replies come when the test says. */
function setUp() {
  const list = slice('list', initial, {
    LOAD: { loading: true, loaded: false, error: undefined },
    LOAD_SUCCESS: takes<List>({ loading: false, loaded: true }),
    LOAD_FAIL: fails<List>({ loading: false, loaded: false }),
    MORE_SUCCESS: (s: List, a: { data: string }): List => ({ ...s, data: s.data + a.data }),
    REFRESH: { refreshing: true },
    REFRESH_DONE: { refreshing: false },
    SAVED: (s: List, _: { data: string }): List => ({ ...s, loading: false }),
    TYPE: (s: List, a: { data: string }): List => ({ ...s, data: a.data }),
    CLEAR: initial,
    OTHER: anew((s: List) => ({ ...initial(), refreshing: s.refreshing })),
  });
  const currentTeam = slice('currentTeam', () => ({ id: 1 }), { SWITCH: { id: 2 } });
  const { start, reduce } = rootReducer<RootState>({ list, currentTeam });
  let state = start;
  const getState = () => state;
  const dispatch = ((action: never) => {
    if (typeof action === 'function') return (action as Thunk<unknown>)(dispatch, getState, {} as never);
    state = reduce(state, action, []);
  }) as never as <R>(action: Thunk<R> | object) => R;
  const shown = () => (state as unknown as { list: List }).list;

  const calls: { answer: (data: string) => void; refuse: (error: unknown) => void }[] = [];
  const send = () => new Promise<string>((answer, refuse) => calls.push({ answer, refuse }));
  const ofTeam = { need: (s: RootState) => s.currentTeam.id, send };
  const load = (steps: object = ofTeam) => dispatch(read(list, { begin: 'LOAD', ...ofTeam, ...steps }));
  return { list, currentTeam, dispatch, shown, calls, send, ofTeam, load };
}
type Setting = ReturnType<typeof setUp>;

test('a read stores its reply, or its error', async () => {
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

const idle = { loading: false, loaded: false, data: '' };
test.each<[string, (s: Setting) => unknown, Partial<List>]>([
  ['a newer read', (s) => void s.load(), { ...idle, loading: true }],
  ['a clear', (s) => s.dispatch(s.list.CLEAR()), idle],
  ['a row that turns the slice to something else', (s) => s.dispatch(s.list.OTHER()), idle],
  ['a team switch', (s) => s.dispatch(s.currentTeam.SWITCH()), idle],
])('a late reply loses to %s', async (_, happens, left) => {
  for (const end of ['answer', 'refuse'] as const) {
    const setting = setUp();
    const late = setting.load();
    happens(setting);
    setting.calls[0]![end]('former');
    await late;
    expect(setting.shown()).toMatchObject(left);
    expect(setting.shown().error).toBeUndefined();
  }
});

test('a team switch leaves alone what is not about the team', async () => {
  const { load, dispatch, currentTeam, calls, shown } = setUp();
  const mine = load({ need: undefined });
  dispatch(currentTeam.SWITCH());
  calls[0]!.answer('my teams');
  await mine;
  expect(shown()).toMatchObject({ loaded: true, data: 'my teams' });
});

test('further pages go with the first page that they follow, not with each other', async () => {
  const { load, list, dispatch, ofTeam, calls, shown } = setUp();
  const more = () =>
    dispatch(read(list, { ...ofTeam, ok: 'MORE_SUCCESS', fail: 'LOAD_FAIL', follows: 'LOAD_SUCCESS' }));
  const first = load();
  calls[0]!.answer('1');
  await first;
  const both = [more(), more()];
  calls[1]!.answer('2');
  calls[2]!.answer('3');
  await Promise.all(both);
  expect(shown().data).toBe('123');
  const late = more();
  const anewed = load();
  calls[4]!.answer('one');
  calls[3]!.answer('4');
  await Promise.all([late, anewed]);
  expect(shown().data).toBe('one');
});

describe('a write', () => {
  const told: { error: unknown; retry: () => Promise<void> }[] = [];
  let isOpen = true;
  beforeEach(() => {
    told.length = 0;
    isOpen = true;
    onLostFailure(
      () => () => isOpen,
      (error, retry) => void told.push({ error, retry }),
    );
  });

  function saving(setting: Setting) {
    const sent: string[] = [];
    const after = jest.fn();
    const done = setting.dispatch(
      write(setting.list, {
        begin: 'LOAD',
        need: setting.ofTeam.need,
        form: (s) => (s as unknown as { list: List }).list.data,
        send: (s) => {
          sent.push((s as unknown as { list: List }).list.data);
          return setting.send();
        },
        ok: 'SAVED',
        tidy: (_, dispatch) => dispatch(setting.list.CLEAR()),
        then: after,
      }),
    );
    return { sent, after, done };
  }

  test.each<[string, (s: Setting) => unknown, string]>([
    ['clears the form that was sent', () => {}, ''],
    ['leaves a form that was filled anew', (s) => s.dispatch(s.list.TYPE({ data: 'next' })), 'next'],
    [
      'leaves a form that was cleared and filled anew with the same',
      (s) => [s.list.CLEAR(), s.list.TYPE({ data: 'typed' })].map((action) => s.dispatch(action)),
      'typed',
    ],
  ])('%s, and follows up in any case', async (_, happens, left) => {
    const setting = setUp();
    setting.dispatch(setting.list.TYPE({ data: 'typed' }));
    const { after, done } = saving(setting);
    happens(setting);
    setting.calls[0]!.answer('saved');
    await done;
    expect(setting.shown().data).toBe(left);
    expect(after).toHaveBeenCalledTimes(1);
  });

  test('that fails after its screen has closed says so, and sends the same again on demand', async () => {
    const setting = setUp();
    setting.dispatch(setting.list.TYPE({ data: 'typed' }));
    const { sent, after, done } = saving(setting);
    isOpen = false;
    setting.dispatch(setting.list.CLEAR());
    setting.calls[0]!.refuse('offline');
    await done;
    expect(told).toMatchObject([{ error: 'offline' }]);
    expect(setting.shown().error).toBeUndefined();
    const again = told[0]!.retry();
    setting.calls[1]!.answer('saved');
    await again;
    expect(sent).toEqual(['typed', 'typed']);
    expect(after).toHaveBeenCalledTimes(1);
  });

  test('keeps to its screen while that is open, and is silent once the user is signed out', async () => {
    for (const [open, error] of [
      [true, 'offline'],
      [false, undefined],
    ] as const) {
      const setting = setUp();
      const { done } = saving(setting);
      isOpen = open;
      setting.calls[0]!.refuse(error);
      await done;
      expect(setting.shown().error).toBe(error);
    }
    expect(told).toEqual([]);
  });
});
