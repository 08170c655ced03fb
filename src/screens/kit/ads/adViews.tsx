import { Pressable, useWindowDimensions, type ViewStyle } from 'react-native';
import type { AdDecision } from '@/api/records';
import { FastImage } from '@/components/media/FastImage';
import { t } from '@/i18n/t';
import { openPage } from '@/platform/openPage';
import { contentOf, type Place, useAd } from './useAd';
import { useImpression } from './useImpression';

export const adSizes = {
  banner: { width: 320, height: 50 },
  balloonBanner: { width: 300, height: 50 },
  upcomingBanner: { width: 150, height: 120 },
  mediumRectangle: { width: 300, height: 250 },
};

interface PictureAdProps {
  ad: AdDecision;
  style: ViewStyle;
}

/** An ad that is only a picture. */
function PictureAd({ ad, style }: PictureAdProps) {
  useImpression(ad.impressionUrl);
  return (
    <Pressable role="link" aria-label={t('label.ad')} style={style} onPress={() => void openPage(ad.clickUrl)}>
      <FastImage uri={contentOf(ad).imageUrl} resizeMode="contain" />
    </Pressable>
  );
}

interface PlaceProps {
  place: Place;
  /** Applied only when there is an ad. */
  margin?: { top?: number; bottom?: number };
}

/** The picture ad of a placement. It takes no room if there is none. */
function PlacedAd({ place, margin, style }: PlaceProps & { style: ViewStyle }) {
  const ad = useAd(place);
  const around = { alignSelf: 'center', marginTop: margin?.top, marginBottom: margin?.bottom } as const;
  return ad && <PictureAd ad={ad} style={{ ...around, ...style }} />;
}

export const Banner = (props: PlaceProps) => <PlacedAd {...props} style={adSizes.banner} />;
export const BalloonBanner = (props: PlaceProps) => <PlacedAd {...props} style={adSizes.balloonBanner} />;
export const MediumRectangle = (props: PlaceProps) => <PlacedAd {...props} style={adSizes.mediumRectangle} />;
/** Has the size of the event cards beside it. */
export const UpcomingBanner = (props: PlaceProps) => (
  <PlacedAd {...props} style={{ ...adSizes.upcomingBanner, marginRight: 8, borderRadius: 8, overflow: 'hidden' }} />
);

/** As wide as the window. */
export function CampaignsMediumRectangle({ ad }: { ad: AdDecision }) {
  const { width } = useWindowDimensions();
  const { mediumRectangle: size } = adSizes;
  return <PictureAd ad={ad} style={{ width, height: (size.height * width) / size.width }} />;
}
