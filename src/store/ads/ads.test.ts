/*
 * Checks the ads slice from the request it sends to the state it leaves, through a signed-in
 * store. Tests that look at the request body or the order of ads use the `fetchAds` helper, which
 * replaces the global `fetch` and returns the parsed bodies along with the ads state. The tests of
 * a slow and of a refusing server leave `fetch` alone and steer the reply through `standIn`. That
 * must be set up before `fetchAds` is dispatched.
 */
import { createHash } from 'node:crypto';
import { waitFor } from '@testing-library/react-native';
import { appConfig } from '@/config/appConfig';
import { appConstants } from '@/config/appConstants';
import { signedIn } from '../../../test/signedIn';

const { standIn } = globalThis;
// Tests replace `fetch`, `console.info` and config values in place. Without this, the 10 ms
// timeout or the missing AD_SERVER would leak into the next test.
afterEach(() => jest.restoreAllMocks());

/** Asks an ad server that answers with these decisions. */
async function fetchAds(decisions = {}) {
  const { actions, getState } = await signedIn();
  actions.clearAds();
  // The spy goes in after `signedIn`, so `bodies` has only requests made from here on. A new
  // Response is built per call because a body can be read only once.
  const fetch = jest.spyOn(globalThis, 'fetch').mockImplementation(async () => Response.json({ decisions }));
  await actions.fetchAds();
  return { ads: getState().ads, bodies: fetch.mock.calls.map(([, request]) => JSON.parse(String(request?.body))) };
}

test('one request names all placements with this system’s ids, and the user only by a hash', async () => {
  const { bodies } = await fetchAds();
  expect(bodies).toHaveLength(1);
  const { user, placements, keywords } = bodies[0];
  expect([user, keywords]).toEqual([{ key: createHash('sha256').update('ann@example.com').digest('hex') }, []]);
  const ids = { networkId: 10650, siteId: 1142560 };
  // 14 placements with one entry each, plus five campaigns. The campaigns come last, so campaign n
  // stands at index 13 + n, and campaign 5 at 18.
  expect(placements).toHaveLength(19);
  expect(placements[0]).toEqual({ divName: 'homePremium', ...ids, adTypes: [4003], zoneIds: [300978] });
  expect(placements[13]).toEqual({ divName: 'recommend', ...ids, adTypes: [6989], zoneIds: [304784], count: 10 });
  const campaign = { ...ids, adTypes: [5], zoneIds: [244873], properties: { campaign: 5 }, count: 20 };
  expect(placements[18]).toEqual({ divName: 'campaignsMediumRectangle5', ...campaign });
});

test('recommendations are sorted by priority, and campaigns joined into one list', async () => {
  const ad = (adId: number, ctPriority?: number) => ({ adId, contents: [{ data: { ctPriority } }] });
  const { ads } = await fetchAds({
    recommend: [ad(1, 3), ad(2), ad(3, 1), ad(4, 3)],
    campaignsMediumRectangle5: [ad(7)],
    campaignsMediumRectangle2: null,
    campaignsMediumRectangle1: [ad(5), ad(6)],
  });
  // Ad 2 has no priority and counts as the largest number, so it goes last. Ads 1 and 4 tie at 3
  // and keep the order of the reply, as the sort is stable. Campaigns follow their number and not
  // the reply: ad 7 of campaign 5 ends the list. The null of campaign 2 and the absent 3 and 4 add
  // nothing.
  expect(ads.data.decisions).toEqual({
    recommend: [ad(3, 1), ad(1, 3), ad(4, 3), ad(2)],
    campaignsMediumRectangle: [ad(5), ad(6), ad(7)],
  });
});

test('screens don’t wait for a slow ad server, and its late reply is stored', async () => {
  const { actions, getState } = await signedIn();
  actions.clearAds();
  jest.replaceProperty(appConstants, 'AD_TIMEOUT', 10 as never);
  const release = standIn.holdNext(/v2/);
  await actions.fetchAds();
  // The request is still held here. `loading` is false because the wait ran out, not because a
  // reply came.
  expect(getState().ads).toMatchObject({ loading: false, loaded: false });
  release();
  await waitFor(() => expect(getState().ads.loaded).toBe(true));
  expect(getState().ads.data.decisions?.eventsBanner?.contents[0]?.data.imageUrl).toMatch(/^http/);
});

test('an ad server that refuses signs nobody out', async () => {
  const { actions, getState } = await signedIn();
  standIn.refuseNext(/v2/, 401);
  await actions.fetchAds();
  expect(getState().ads).toMatchObject({ loading: false, loaded: false });
  expect(getState().auth.user?.email).toBe('ann@example.com');
});

test('without an ad server nobody is asked, and nothing waits', async () => {
  const info = jest.spyOn(console, 'info').mockImplementation();
  jest.replaceProperty(appConfig, 'AD_SERVER', undefined);
  const { ads, bodies } = await fetchAds();
  // `loading` is undefined and not false: `clearAds` put back the initial state, which lacks the
  // flag, and LOAD never ran.
  expect([bodies, ads.loading]).toEqual([[], undefined]);
  expect(info).toHaveBeenCalledWith(expect.stringContaining('AD_SERVER'));
});
