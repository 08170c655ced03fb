/*
 * Takes a newly configured store through route changes, full-screen changes and two app starts,
 * and compares the state after each stage. Between those, the badge rule is tested as a plain
 * function of visit, change and current time. The last test depends on its order: the stored keys
 * are deleted, one start runs, the setters record what was seen, and a second start must read that
 * back.
 */
import { storage } from '@/api/storage';
import { configureStore } from '..';
import { getMenuBadge } from './drawer';

const { standIn } = globalThis;

test('the way that somebody has come, and the display as it was at each step', () => {
  const { actions, getState } = configureStore();
  const names = () => getState().route.names;
  actions.popRoute();
  expect(names()).toEqual(['feed']);
  actions.pushRoute({ name: 'albumFiles' });
  actions.setAppFullScreen(true);
  actions.pushRoute({ name: 'albumFileDetail' });
  actions.setAppFullScreen(false, true);
  // The pop also brings back the display that albumFiles had when the detail was pushed: full
  // screen is true again although the last call set it to false.
  actions.popRoute();
  expect([names(), getState().app]).toEqual([['feed', 'albumFiles'], expect.objectContaining({ isFullScreen: true })]);
  actions.setRoute({ name: 'album' });
  expect(names()).toEqual(['feed', 'album']);
  actions.popNRoute(2);
  expect(names()).toEqual(['feed']);
  actions.popToTopRoute('events');
  expect(names()).toEqual(['events']);
});

test.each([
  ['never visited', undefined, 'new'],
  ['visited before it changed', '2026-05-01 09:00', 'update'],
  ['visited since', '2026-05-03 09:00', undefined],
  ['an unreadable visit', 'yesterday', undefined],
])('a place in the menu that was %s', (_, visit, badge) => {
  const now = Date.parse('2026-05-04T00:00:00Z');
  expect(getMenuBadge(visit, '2026-05-02T00:00:00Z', now)).toBe(badge);
  // The change lies a day after now, so an earlier visit gives no badge, while a missing visit
  // still gives 'new'.
  expect(getMenuBadge(visit && '2026-05-01 09:00', '2026-05-05T00:00:00Z', now)).toBe(visit ? undefined : 'new'); // not yet
});

test('what was seen once stays seen at the next start', async () => {
  const { actions, getState } = configureStore();
  const start = () => Promise.all([actions.launchApp(), actions.getShownCircleAnimation(), actions.getShownBadges()]);
  await Promise.all(['launchApp', 'humburgerMenuIcon', 'matchmakingVisitedDate'].map((key) => storage.delete(key)));
  // The badge request is refused on the first start, yet 'new' is expected.
  standIn.refuseNext(/badges/, 500);
  await start();
  expect(getState()).toMatchObject({
    app: { launched: false },
    drawer: { isCircleAnimation: true, badges: { matchmaking: 'new' } },
  });
  actions.setLaunchedApp();
  await Promise.all([actions.setShownCircleAnimation(), actions.setShownItemBadge('matchmaking')]);
  await start();
  await new Promise((done) => setTimeout(done, 5));
  expect(getState()).toMatchObject({ app: { launched: true }, drawer: { isCircleAnimation: false } });
  expect(getState().drawer.badges).not.toHaveProperty('matchmaking');
});
