import { createHash } from 'node:crypto';
import { waitFor } from '@testing-library/react-native';
import { appConfig } from '@/config/appConfig';
import { appConstants } from '@/config/appConstants';
import { signedIn } from '../../../test/signedIn';

const { standIn } = globalThis;
afterEach(() => jest.restoreAllMocks());

const realServer = {
  AD_SERVER: 'https://ads.example/api/v2',
  hasStandInAds: false,
  KEVEL_NETWORK_ID: 10,
  KEVEL_SITE_ID: { ios: 20, android: 21 },
  KEVEL_ZONE_IDS: { ios: { eventsBanner: [30], recommend: [31] }, android: { homePremium: [32] } },
};

/** Asks a real ad server, which answers with these decisions. */
async function fetchAdsWith(settings: Partial<typeof appConfig>, decisions = {}) {
  const { actions, getState } = await signedIn();
  actions.clearAds();
  for (const [key, value] of Object.entries({ ...realServer, ...settings }))
    jest.replaceProperty(appConfig, key as keyof typeof appConfig, value);
  const fetch = jest.spyOn(globalThis, 'fetch').mockImplementation(async () => Response.json({ decisions }));
  await actions.fetchAds();
  return { ads: getState().ads, bodies: fetch.mock.calls.map(([, request]) => JSON.parse(String(request?.body))) };
}

test('one request names the placements that have a zone on this system, and the user only by a hash', async () => {
  const { bodies } = await fetchAdsWith({});
  const ids = { networkId: 10, siteId: 20 };
  expect(bodies).toEqual([
    {
      user: { key: createHash('sha256').update('ann@example.com').digest('hex') },
      placements: [
        { divName: 'eventsBanner', ...ids, adTypes: [23], zoneIds: [30] },
        { divName: 'recommend', ...ids, adTypes: [6989], zoneIds: [31], count: 10 },
      ],
      keywords: [],
    },
  ]);
});

test('recommendations are sorted by priority, and campaigns joined into one list', async () => {
  const ad = (adId: number, ctPriority?: number) => ({ adId, contents: [{ data: { ctPriority } }] });
  const { ads } = await fetchAdsWith(
    {},
    {
      recommend: [ad(1, 3), ad(2), ad(3, 1), ad(4, 3)],
      campaignsMediumRectangle5: [ad(7)],
      campaignsMediumRectangle2: null,
      campaignsMediumRectangle1: [ad(5), ad(6)],
    },
  );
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

test.each<[string, Partial<typeof appConfig>]>([
  ['AD_SERVER', { AD_SERVER: undefined }],
  ['AD_NETWORK', { KEVEL_NETWORK_ID: undefined }],
  ['AD_SITE_IOS', { KEVEL_SITE_ID: { ios: undefined, android: 21 } }],
  ['AD_ZONES_IOS', { KEVEL_ZONE_IDS: { ...realServer.KEVEL_ZONE_IDS, ios: {} } }],
])('without %s nobody is asked, and nothing waits', async (setting, settings) => {
  const info = jest.spyOn(console, 'info').mockImplementation();
  const { ads, bodies } = await fetchAdsWith(settings);
  expect([bodies, ads.loading]).toEqual([[], undefined]);
  expect(info).toHaveBeenCalledWith(expect.stringContaining(setting));
});
