/*
 * Runs a store with a few small slices against an array that plays the server, and checks which
 * requests freshness sends by itself and what the slices then hold. `setUp` loads two pages of the
 * list and the summary for team 1 and then empties `sent`, so that a test counts only the requests
 * it causes. Tests change `server` directly to play other users, or save through the store, put
 * keys into view with `show`, and wait for timers before they compare.
 */
import { waitFor } from '@testing-library/react-native';
import { NetworkError } from '@/api/errors';
import { appConstants } from '@/config/appConstants';
import { createStore } from './createStore';
import { type LoadState, loadReducers } from './loads';
import { type OffsetList, offsetActionCreators, offsetList, offsetReducers } from './offsetList';
import { read } from './read';
import { slice } from './slice';
import type { RootState } from './types';
import { write } from './write';

interface Note {
  id: number;
  title: string;
}
/**
 * Outdated keys are loaded in a microtask, and the replies are promises too. A timer runs after
 * those, so both are done by then.
 */
const tick = () => new Promise((done) => setTimeout(done));

/** A page of a note, a paged list of notes and a summary, and a server that holds the notes. */
async function setUp() {
  const server: Note[] = Array.from({ length: 25 }, (_, i) => ({ id: i + 1, title: `Note ${i + 1}` }));
  const sent: string[] = [];
  const page = slice('event', () => ({ loaded: false, data: { id: 0, title: '' } }), {
    ...loadReducers<LoadState<Note>>(),
    SAVE: {},
    SAVE_SUCCESS: (s: LoadState<Note>, { data }: { data: Note }) => ({ ...s, data }),
  });
  const list = slice('events', offsetList<Note>, {
    ...offsetReducers<Note, OffsetList<Note>>(),
    CLEAR: offsetList<Note>,
  });
  const summary = slice('summary', () => ({ loaded: false, data: 0 }), loadReducers<LoadState<number>>());
  const currentTeam = slice('currentTeam', () => ({ id: 1 }), { SWITCH: { id: 2 } });
  const auth = slice('auth', () => ({ user: { id: 1 } }), {});
  // `holds` lets a slice take over the new values of an event, while `names` only marks it to be
  // loaded again: a count can't be updated from one record.
  const shownRecords = { page: { holds: 'event' }, list: { holds: 'event' }, summary: { names: ['event'] } } as const;
  const store = createStore({ page, list, summary, currentTeam, auth }, {}, { shownRecords });
  const state = () =>
    store.getState() as unknown as { page: LoadState<Note>; list: OffsetList<Note>; summary: LoadState<number> };
  const lost = { loads: 0 };
  const answer = async <T>(name: string, data: T) => {
    sent.push(name);
    // Only loads use up the failures; a save goes through even on a dead line. The name is already
    // in `sent` by then, so failed requests are counted as well. The counter drops below zero with
    // later loads, so a test sets it anew.
    if (name !== 'save' && lost.loads-- > 0) throw new NetworkError();
    return data;
  };
  const notes = offsetActionCreators(list, () => state().list, {
    need: () => true,
    send: (s) => {
      const { offset, limit } = (s as unknown as { list: OffsetList<Note> }).list;
      return answer(`list ${offset}+${limit}`, server.slice(offset, offset + limit)) as never;
    },
  });
  // The team id ties the loads of the page and the summary to a team. The list's `need` above
  // gives plain `true`, which ties it to none.
  const ofTeam = { need: (s: RootState) => s.currentTeam.id };
  const loadPage = (id: number) =>
    read(page, { begin: 'LOAD', ...ofTeam, send: () => answer(`note ${id}`, server[id - 1]!) });
  const loadSummary = read(summary, { begin: 'LOAD', ...ofTeam, send: () => answer('summary', server.length) });
  const save = (id: number, title: string) =>
    write(page, {
      subject: () => id,
      changes: 'event',
      begin: 'SAVE',
      ...ofTeam,
      input: () => [title],
      failureText: null,
      send() {
        server[id - 1] = { id, title };
        return answer('save', server[id - 1]!);
      },
    });
  const { dispatch } = store;
  await dispatch(notes.fetch());
  await dispatch(notes.more());
  await dispatch(loadSummary);
  sent.length = 0;
  /** Puts a key into view. Returns the function that covers it. */
  function show(key: string) {
    let isInView = true;
    store.subscribeKey(
      key,
      () => {},
      () => isInView,
    );
    store.freshness.check();
    return () => {
      isInView = false;
    };
  }
  return { ...store, server, lost, sent, state, loadPage, save, show, currentTeam };
}

test('a list shows what was saved at once, and what others have changed when it comes into view, with all its pages', async () => {
  const { dispatch, server, sent, state, save, show } = await setUp();
  server[11] = { id: 12, title: 'of somebody else' };
  await dispatch(save(3, 'Mine'));
  // Only the saved note has been copied into the list. Note 12 keeps its old title because the
  // list is marked as outdated but not in view, so nothing has asked for it.
  expect(state().list.data.map(({ title }) => title)).toEqual(expect.arrayContaining(['Mine', 'Note 12']));
  expect(sent).toEqual(['save']);
  show('list');
  await tick();
  // Both pages come back in one request from the start, and afterwards the offset is 10 again, so
  // that the next page follows on the second.
  expect(sent).toEqual(['save', 'list 0+20']);
  expect(state().list).toMatchObject({ offset: 10, loading: false, refreshing: false });
  expect(state().list.data[11]).toEqual({ id: 12, title: 'of somebody else' });
});

test('a page that has loaded a newer copy passes it on; one that has found nothing new costs no request', async () => {
  const { dispatch, server, sent, state, loadPage, show } = await setUp();
  show('summary');
  await dispatch(loadPage(1));
  await tick();
  // The reply equals the row in the list, so the state stays the same and the summary isn't
  // marked. The second load below changes the row, and only then does the summary in view follow.
  expect(sent).toEqual(['note 1']);
  server[0] = { id: 1, title: 'newer' };
  await dispatch(loadPage(1));
  await tick();
  expect(state().list.data[0]).toEqual({ id: 1, title: 'newer' });
  expect(sent).toEqual(['note 1', 'note 1', 'summary']);
});

test('what an open form holds, and what another team has loaded, is left alone', async () => {
  const { dispatch, freshness, sent, save, show, currentTeam } = await setUp();
  freshness.heldKeys = () => ['list'];
  show('list');
  await dispatch(save(3, 'Mine'));
  await tick();
  expect(sent).toEqual(['save']);
  dispatch(currentTeam.SWITCH());
  // The summary was loaded for team 1, so it is skipped in team 2. It also leaves the outdated
  // keys then, which is why the check below doesn't ask for it.
  show('summary');
  await tick();
  expect(sent).toEqual(['save']);
  // The list has stayed outdated while the form held it, so it loads as soon as it is released,
  // even after the switch, as it belongs to no team.
  freshness.heldKeys = () => [];
  freshness.check();
  await tick();
  expect(sent).toEqual(['save', 'list 0+20']);
});

test('what was loaded a while ago loads again when a screen opens, and only once on a dead line', async () => {
  const delay = jest.replaceProperty(appConstants, 'RELOAD_DELAY', 1 as 2000);
  const { freshness, lost, sent, show } = await setUp();
  show('summary');
  freshness.markOld();
  await tick();
  expect(sent).toEqual([]);
  const now = Date.now();
  // One second past `STALE_AFTER`. Only the clock is mocked; timers still run in real time.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(now + 61_000);
  lost.loads = 1;
  freshness.markOld();
  await new Promise((done) => setTimeout(done, 20));
  // A load that was repeated only for its age isn't tried again when it fails. With a delay of 1
  // ms, a retry would have shown up within the 20 ms.
  expect(sent).toEqual(['summary']);
  clock.mockRestore();
  delay.restore();
});

test('a list in view that can’t load what was added is loaded again by itself, and the user is told until it has it', async () => {
  // The user is told 20 ms after the load is noted (`SLOW_SAVE` plus 10), while a retry starts 20
  // ms after the failure at the earliest. So the list still lacks the note when `followAdded`
  // looks. After a second failure in a row the pause is up to 40 ms.
  const delays = { RELOAD_DELAY: 20, SLOW_SAVE: 10 } as const;
  const constants = Object.entries(delays).map(([name, value]) =>
    jest.replaceProperty(appConstants, name as 'SLOW_SAVE', value as 5000),
  );
  const { freshness, server, lost, sent, state, show } = await setUp();
  const told: boolean[] = [];
  freshness.lacksAdded.subscribe(() => told.push(freshness.lacksAdded.get()));
  show('list');
  server.unshift({ id: 99, title: 'New' });
  lost.loads = 2;
  freshness.changed(['event'], { isNew: true });
  await waitFor(() => expect(state().list.data[0]!.title).toBe('New'));
  // Gives a surplus request or a second notice time to turn up before both are counted.
  await new Promise((done) => setTimeout(done, 100));
  expect(told).toEqual([true, false]);
  expect(sent).toHaveLength(4); // it has two pages
  for (const constant of constants) constant.restore();
});
