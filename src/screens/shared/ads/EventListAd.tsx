import { layoutMetrics } from '@/theme/layoutMetrics';
import { AdBanner, MediumRectangle } from './adViews';

const margin = { top: layoutMetrics.marginSizeS, bottom: layoutMetrics.marginSizeS };

/**
 * The ad between two cards of an events list, if there is one. It is a part of the upper card's row: a row with an ad above
 * its card would move the card when others come or go.
 */
export function EventListAd({ below: index, rows }: { below: number; rows: readonly unknown[] }) {
  if (index === rows.length - 1) return null;
  if (index === 0) return <AdBanner place="eventsBanner" margin={margin} />;
  return index === 3 && <MediumRectangle place="eventsMediumRectangle" margin={margin} />;
}
