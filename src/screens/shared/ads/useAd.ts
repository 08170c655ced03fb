import type { AdDecision } from '@/api/records';
import type { Decisions } from '@/store/ads/ads';
import { useStore } from '@/store/kit/hooks';

export type SingleAdPlacement = Exclude<keyof Decisions, 'recommend' | 'campaignsMediumRectangle'>;

/** The ad server's decision for a placement. */
export const useAd = (place: SingleAdPlacement): AdDecision | undefined =>
  useStore(({ ads }) => (ads.loaded ? (ads.data.decisions?.[place] ?? undefined) : undefined));

export const adContentOf = ({ contents }: AdDecision) => contents?.[0]?.data ?? {};
