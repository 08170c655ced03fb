import { Platform } from 'react-native';
import { errors } from '@/api/errors';
import type { AdDecision, AdDecisions } from '@/api/records';
import { fetchWithTimeout } from '@/api/rest';
import { type AdPlacement, appConfig } from '@/config/appConfig';
import { appConstants } from '@/config/appConstants';
import { logMissingSetting } from '@/config/logMissingSetting';
import { hashEmail } from '@/utils/hashEmail';
import { waitAtMost } from '@/utils/waitAtMost';
import { read } from '../kit/read';
import { lowerBusyFlags } from '../kit/rootActions';
import { set, slice, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { currentTeamId } from '../shared/paths';

/** By placement. A placement that has no ad shows none. */
export interface Decisions extends Partial<Record<SinglePlacement, AdDecision | null>> {
  /** By their priority. */
  recommend: AdDecision[];
  campaignsMediumRectangle: AdDecision[];
}
type SinglePlacement = Exclude<AdPlacement, 'recommend' | 'campaignsMediumRectangle'>;

/** What the ad server chose for all the places where ads may stand. They show while `loaded`. */
interface AdsState {
  loading?: boolean;
  loaded: boolean;
  updatedAt?: number;
  data: { decisions?: Decisions };
  error?: unknown;
}
const initial = (): AdsState => ({ loaded: false, data: {} });

const ads = slice('ads', initial, {
  LOAD: { loading: true, error: undefined },
  LOAD_SUCCESS: (s, { data }: { data: AdDecisions }) =>
    set(s, { loading: false, loaded: true, updatedAt: Date.now(), data: { decisions: sorted(data.decisions) } }),
  LOAD_FAIL: storeError({ loading: false, loaded: false }),
  CLEAR: initial,
});

export { ads as adsSlice };
export const clearAds = () => ads.CLEAR();

/** Each campaign is asked for by itself; they show as one list. */
const CAMPAIGN = 'campaignsMediumRectangle';
const CAMPAIGNS = [1, 2, 3, 4, 5];
const listOf = (decision: AdDecisions['decisions'][string] | undefined) => [decision ?? []].flat();
const priority = ({ contents }: AdDecision) => contents?.[0]?.data?.ctPriority ?? Number.MAX_SAFE_INTEGER;

function sorted(all: AdDecisions['decisions'] = {}): Decisions {
  const { recommend, ...others } = all;
  for (const n of CAMPAIGNS) delete others[CAMPAIGN + n];
  return {
    ...(others as Partial<Record<SinglePlacement, AdDecision | null>>),
    recommend: listOf(recommend).sort((a, b) => priority(a) - priority(b)),
    [CAMPAIGN]: CAMPAIGNS.flatMap((n) => listOf(all[CAMPAIGN + n])),
  };
}

/** What is asked of the ad server: one ad or more for every placement. */
function placements() {
  const { KEVEL_NETWORK_ID: networkId, KEVEL_SITE_ID, KEVEL_ZONE_IDS, KEVEL_AD_TYPES } = appConfig;
  const system = Platform.OS === 'ios' ? 'ios' : 'android'; // browsers use Android's ids
  return (Object.keys(KEVEL_AD_TYPES) as AdPlacement[]).flatMap((name) => {
    const place = {
      divName: name as string,
      networkId,
      siteId: KEVEL_SITE_ID[system],
      adTypes: KEVEL_AD_TYPES[name],
      zoneIds: KEVEL_ZONE_IDS[system][name],
    };
    if (name === 'recommend') return [{ ...place, count: 10 }];
    if (name !== CAMPAIGN) return [place];
    return CAMPAIGNS.map((campaign) => ({
      ...place,
      divName: CAMPAIGN + campaign,
      properties: { campaign },
      count: 20,
    }));
  });
}

let prepared: { email: string; key: string } | undefined;

/** Hashes the user's address ahead, so that `fetchAds` can send at once: an await would let the tabs render first. */
export const prepareAds = (): Thunk => async (_, getState) => {
  const email = getState().auth.user?.email;
  if (!email || !appConfig.AD_SERVER) return;
  const key = await hashEmail(email).catch(() => undefined); // `fetchAds` tries again, and reports the failure
  if (key) prepared = { email, key };
};

async function decide(email: string): Promise<AdDecisions> {
  const key = prepared?.email === email ? prepared.key : await hashEmail(email);
  const body = { user: { key }, placements: placements(), keywords: [] };
  const reply = await fetchWithTimeout(appConfig.AD_SERVER!, {
    method: 'POST',
    credentials: 'include',
    headers: { Accept: 'application/json', 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  });
  // Not `checkStatus`: a 401 of the ad server must not end the user's session.
  if (!reply.ok) throw errors(reply.status);
  return reply.status === 204 ? { decisions: {} } : ((await reply.json()) as AdDecisions);
}

/** Screens and callers wait for AD_TIMEOUT at most: then `loading` turns false. A later reply is still stored. */
export const fetchAds = (): Thunk => async (dispatch) => {
  if (!appConfig.AD_SERVER) return logMissingSetting('Ads', 'EXPO_PUBLIC_AD_SERVER');
  const request = dispatch(
    read(ads, {
      begin: 'LOAD',
      need: (s) => currentTeamId(s) && s.auth.user?.email,
      send: (s) => decide(s.auth.user!.email),
    }),
  );
  if (!(await waitAtMost(request, appConstants.AD_TIMEOUT))) dispatch(lowerBusyFlags('ads'));
};
