/*
 * Drives the posts list of a configured store against the server at globalThis.standIn, to check
 * that paging by offset neither skips nor repeats rows when requests fail or rows shift. Posts are
 * put straight into the server's store, loaded through the store's actions and compared by title,
 * newest first. A failure or delay is armed for a coming request that matches, so its place among
 * the actions decides which request it hits.
 */
import { signedIn } from '../../../test/signedIn';
import { configureStore } from '..';
import { reload } from './reload';
import type { Actions } from './types';

test('a page that failed is asked for again, not passed over', async () => {
  const server = globalThis.standIn;
  server.signIn('ann@example.com');
  const { actions, getState } = configureStore();
  await actions.fetchMeOnly();
  await actions.fetchMyTeams();
  const teamId = getState().currentTeam.id ?? 0;
  for (let i = 0; i < 25; i++) server.store.add('posts', { teamId, userId: 1, title: `News ${i}`, content: '' });
  await actions.fetchPosts();
  server.refuseNext(/GET .*posts/);
  // LOAD_MORE moves the offset from 0 to 10 and LOAD_MORE_FAIL takes it back to 0, so the next
  // call asks for the same page.
  await actions.fetchMorePosts();
  expect(getState().posts).toMatchObject({ error: expect.anything(), data: { length: 10 } });
  await actions.fetchMorePosts();
  await actions.fetchMorePosts();
  const titles = getState().posts.data.map(({ title }) => title);
  expect(titles.filter((title) => title.startsWith('News'))).toHaveLength(25);
  expect(getState().posts.error).toBeUndefined();
});

test('a failed refresh keeps the rows, but a failed search does not pass them off as its hits', async () => {
  const { actions, getState } = await signedIn();
  globalThis.standIn.refuseNext(/GET .*posts/);
  await actions.refreshPosts();
  expect(getState().posts.data).not.toHaveLength(0);
  // The rows were stored with the filter of the old query. Once the query differs from it,
  // LOAD_FAIL empties the list, whereas the failed refresh above still matched.
  actions.change('posts.query', 'pizza');
  globalThis.standIn.refuseNext(/GET .*posts/);
  await actions.fetchPosts();
  expect(getState().posts).toMatchObject({ error: expect.anything(), data: [] });
});

// Ten rows are loaded first, and a changed tenth row makes the next page reload everything up to
// 20. With 11 added, Old 35 lands just beyond those 20 and takes one extra request; with 35 added
// and 10 deleted, no loaded row is left to match.
test.each([
  [1, 0],
  [11, 0],
  [25, 0],
  [0, 1],
  [12, 3],
  [35, 10],
])('further pages follow the rows after others have added %i and deleted %i above them', async (added, deleted) => {
  const server = globalThis.standIn;
  const { actions, getState } = await signedIn();
  const teamId = getState().currentTeam.id ?? 0;
  const post = (title: string) => server.store.add('posts', { teamId, userId: 1, title, content: '' });
  for (let i = 0; i < 45; i++) post(`Old ${i}`);
  await actions.fetchPosts();
  for (let i = 0; i < added; i++) post(`New ${i}`);
  for (let i = 0; i < deleted; i++) server.store.remove('posts', { title: `Old ${44 - i}` });
  const titles = () => getState().posts.data.map(({ title }) => title);
  // Ends at the first further page that adds no row, so a page that fails or is dropped shows up
  // as missing titles below.
  for (let count = 0; count < titles().length; await actions.fetchMorePosts()) count = titles().length;
  const stored = server.store.where('posts', { teamId }).map(({ title }) => title);
  expect(titles()).toEqual(stored.reverse());
});

test('a list that loads again keeps the rows that new ones have pushed down', async () => {
  const server = globalThis.standIn;
  const { actions, dispatch, getState } = await signedIn();
  const teamId = getState().currentTeam.id ?? 0;
  const post = (title: string) => server.store.add('posts', { teamId, userId: 1, title, content: '' });
  for (let i = 0; i < 45; i++) post(`Old ${i}`);
  await actions.fetchPosts();
  await actions.fetchMorePosts();
  const last = getState().posts.data.at(-1);
  for (let i = 0; i < 12; i++) post(`New ${i}`);
  // Twenty rows are loaded, down to Old 25. The same 20 places now end at Old 37, so 12 more rows
  // are fetched to reach Old 25 again.
  await dispatch(reload(() => actions.fetchPosts()));
  expect(getState().posts.data[0]).toMatchObject({ title: 'New 11' });
  expect(getState().posts.data.at(-1)).toEqual(last);
});

test('a next page that needs the earlier ones again has failed if they fail, and can be asked for once more', async () => {
  const server = globalThis.standIn;
  const { actions, getState } = await signedIn();
  const teamId = getState().currentTeam.id ?? 0;
  const post = (title: string) => server.store.add('posts', { teamId, userId: 1, title, content: '' });
  for (let i = 0; i < 25; i++) post(`Old ${i}`);
  await actions.fetchPosts();
  post('New');
  // Not awaited, so that the failure armed next spares the request that finds Old 16 in the place
  // of Old 15 and hits the reload that follows from it.
  const more = actions.fetchMorePosts();
  server.failNext(/GET .*posts/, 'offline'); // the request after this one
  await more;
  expect(getState().posts).toMatchObject({ moreError: expect.anything(), data: { length: 10 } });
  await actions.fetchMorePosts();
  const titles = getState().posts.data.map(({ title }) => title);
  expect(titles).toEqual(['New', ...Array.from({ length: 19 }, (_, i) => `Old ${24 - i}`)]);
});

test.each([
  ['a refresh, which keeps the loaded ones', 20, (actions: Actions) => [actions.refreshPosts()]],
  [
    'a search that is typed anew, which begins the list anew',
    10,
    (actions: Actions) =>
      ['Old 1', 'Old'].map((query) => {
        // The last query equals the one that the rows were loaded with, so comparing filters alone
        // would let a further page through. RESET_OFFSET clears rowsFilter to prevent that.
        actions.change('posts.query', query);
        return actions.fetchPosts();
      }),
  ],
])('a next page that is asked for during %s, leaves no gap', async (_, count, begin) => {
  const server = globalThis.standIn;
  const { actions, getState } = await signedIn();
  const teamId = getState().currentTeam.id ?? 0;
  for (let i = 0; i < 45; i++) server.store.add('posts', { teamId, userId: 1, title: `Old ${i}`, content: '' });
  actions.change('posts.showSearch', true);
  actions.change('posts.query', 'Old');
  await actions.fetchPosts();
  await actions.fetchMorePosts();
  const begun = begin(actions);
  server.slowNext(/GET .*posts/, 50);
  await Promise.all([...begun, actions.fetchMorePosts()]);
  const titles = getState().posts.data.map(({ title }) => title);
  expect(titles).toEqual(Array.from({ length: count }, (_, i) => `Old ${44 - i}`));
});
