/*
 * Tests the assembled store through its actions: the first state, forms written by path, list
 * actions routed by namespace, and one plain REST call. The tests of a form share one store, so
 * what one writes is still there for the next. That is why each compares with values it took at
 * its own start and not with `fresh`.
 */
import { get } from '@/api/rest';
import { configureStore } from '.';

const fresh = configureStore().getState();

test('a fresh store holds every key', () => {
  expect(fresh).toMatchObject({
    activeEventTab: 0,
    activeForm: 0,
    isFlipped: false,
    player: { index: -1, name: '', number: '' },
  });
});

describe('a form', () => {
  const { actions, getState } = configureStore();

  test('is written and put back by its paths, and nothing else changes', () => {
    const { event, credentials } = getState();
    actions.change('credentials.email', 'ann@example.com');
    actions.change('credentials.password', 'demo');
    // toBe compares references: writing to one form must not even copy another.
    expect(getState().event).toBe(event);
    actions.reset('credentials.email');
    expect(getState().credentials).toEqual({ email: '', password: 'demo' });
    actions.reset('credentials');
    expect(getState().credentials).toEqual(credentials);
  });

  test('keeps its identity when it is written what it holds', () => {
    const before = getState();
    // The name is already empty, and the next line writes a copy with equal fields. Neither may
    // produce a new state object, or subscribers would see a change where there is none.
    actions.change('chat.room.name', '');
    actions.change('chat', { ...before.chat });
    expect(getState()).toBe(before);
  });

  test('takes lists by their rows', () => {
    // The list starts with one row, so the pushed row is at index 1, which the next path
    // addresses.
    const [first] = getState().newTeamMembers;
    actions.push('newTeamMembers', { email: 'bob@example.com', id: 'b' });
    actions.change('newTeamMembers[1].email', 'bo@example.com');
    expect(getState().newTeamMembers).toEqual([first, { email: 'bo@example.com', id: 'b' }]);
    actions.change('teamMember.list[0].name', 'Ann');
    expect(getState().teamMember).toMatchObject({ list: [{ name: 'Ann' }] });
  });

  test('loses what is omitted', () => {
    actions.change('auth.error', { message: 'Wrong password' });
    const { error: _, ...rest } = getState().auth;
    actions.omit('auth', 'error');
    expect(getState().auth).toEqual(rest);
  });

  test('is the only thing that paths reach', () => {
    const before = getState();
    // The casts get these paths past the type check, so that the test covers what happens at run
    // time. The first two name state that isn't a form, the third a key that doesn't exist, as the
    // form is called `credentials`.
    actions.change('weatherGuide.shown' as 'chat', true);
    actions.change('albumFiles.loaded' as 'chat', true);
    actions.change('credential.email' as 'chat', 'ann@example.com');
    expect(getState()).toBe(before);
  });
});

test('lists of one kind answer to their own names', () => {
  const { actions, getState, dispatch } = configureStore();
  actions.fetchEventAlbumFiles({ eventId: 1 });
  expect([getState().eventAlbumFiles.loading, getState().albumFiles.loading]).toEqual([false, false]); // no team yet
  // The type says albumFiles, but the namespace decides which list takes the action; the other two
  // must stay as they were.
  dispatch({ type: 'kolvane/albumFiles/LOAD', namespace: 'tagAlbumFiles', filter: { tag: 'cup' } });
  expect(getState().tagAlbumFiles).toMatchObject({ loading: true, filter: { tag: 'cup' } });
  expect([getState().albumFiles, getState().eventAlbumFiles.loading]).toEqual([fresh.albumFiles, false]);
});

test('the server answers', async () => {
  // Nothing here signs in, so 401 is the expected answer. The call has to resolve with it, not
  // reject.
  expect((await get('users/me')).status).toBe(401);
});
