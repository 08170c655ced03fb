import type { AdDecision } from '@/api/records';
import { useIsLate } from '@/navigation/latePlaces';
import type { Decisions } from '@/store/ads/ads';
import { useStore } from '@/store/kit/hooks';

export type SingleAdPlacement = Exclude<keyof Decisions, 'recommend' | 'campaignsMediumRectangle'>;

/**
 * The ad server's decision for a placement: null for no ad, and undefined until it has answered. An answer that comes while
 * the page is in view waits until it is seen again.
 */
export function useAd(place: SingleAdPlacement): AdDecision | null | undefined {
  const ad = useStore(({ ads }) => (ads.loaded ? (ads.data.decisions?.[place] ?? null) : undefined));
  return useIsLate(ad !== undefined) ? undefined : ad;
}

export const adContentOf = ({ contents }: AdDecision) => contents?.[0]?.data ?? {};
