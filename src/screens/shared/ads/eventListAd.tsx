/*
 * Chooses the ad by its place in the list: a banner at 0, a medium rectangle at 3, and nothing
 * elsewhere.
 */
import { layoutMetrics } from '@/theme/layoutMetrics';
import { AdBanner, MediumRectangle } from './adViews';

const margin = { top: layoutMetrics.marginSizeS, bottom: layoutMetrics.marginSizeS };

/** The `ad` between two cards of an events list. */
export function eventListAd(place: number, isLast: boolean) {
  // Comes before the other checks, so a list with a single row, at place 0, has no ad.
  if (isLast) return null;
  if (place === 0) return <AdBanner place="eventsBanner" margin={margin} />;
  return place === 3 && <MediumRectangle place="eventsMediumRectangle" margin={margin} />;
}
