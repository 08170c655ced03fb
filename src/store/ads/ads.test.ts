import { appConfig } from '@/config/appConfig';
import { appConstants } from '@/config/appConstants';
import { signedIn } from '../../../test/signedIn';

const { standIn } = globalThis;

test('one request decides for every place; campaigns come as one list', async () => {
  const { getState } = await signedIn();
  const { loaded, data } = getState().ads;
  expect(loaded).toBe(true);
  expect(data.decisions?.eventsBanner?.contents[0]?.data.imageUrl).toMatch(/^http/);
  expect(data.decisions?.recommend.map(({ contents }) => contents[0]?.data.ctPriority)).toEqual([1, 2, 3]);
  expect(data.decisions?.campaignsMediumRectangle.length).toBeGreaterThan(5);
  expect(Object.keys(data.decisions!).filter((name) => /\d$/.test(name))).toEqual([]);
});

test('screens don’t wait for a slow ad server, and one that refuses signs nobody out', async () => {
  const { actions, getState } = await signedIn();
  const patience = jest.replaceProperty(appConstants, 'AD_PATIENCE', 10 as never);
  standIn.slowNext(/v2/, 500);
  const start = performance.now();
  await actions.fetchAds();
  expect(performance.now() - start).toBeLessThan(400);
  expect(getState().ads).toMatchObject({ loading: false, loaded: false });
  patience.restore();
  standIn.refuseNext(/v2/, 401);
  await actions.fetchAds();
  expect(getState().ads).toMatchObject({ loading: false, loaded: false });
  expect(getState().auth.user?.email).toBe('ann@example.com');
});

test('without an ad server nobody is asked, and nothing waits', async () => {
  const { actions, getState } = await signedIn();
  actions.clearAds();
  const server = jest.replaceProperty(appConfig, 'AD_SERVER', undefined);
  const { length } = standIn.calls;
  await actions.fetchAds();
  expect([standIn.calls.length, getState().ads.loading]).toEqual([length, undefined]);
  server.restore();
});
