import { useState } from 'react';
import { Platform, Pressable, useWindowDimensions, type ViewStyle } from 'react-native';
import type { AdDecision } from '@/api/records';
import { FastImage } from '@/components/media/FastImage';
import { appConfig } from '@/config/appConfig';
import { t } from '@/i18n/t';
import { NetworkBanner, type NetworkBannerProps } from '@/platform/NetworkBanner';
import { openServerLink } from '@/platform/openPage';
import { column } from '@/theme/layoutMetrics';
import { adContentOf, type SingleAdPlacement, useAd } from './useAd';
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
    <Pressable role="link" aria-label={t('label.ad')} style={style} onPress={() => void openServerLink(ad.clickUrl)}>
      <FastImage uri={adContentOf(ad).imageUrl} resizeMode="contain" />
    </Pressable>
  );
}

type NetworkAdProps = Pick<NetworkBannerProps, 'size' | 'style'>;

/** The ad network's banner. While the network has no ad, it takes no room, margins and its parent's gap included. */
function NetworkAd({ size, style }: NetworkAdProps) {
  const [hasFailed, setFailed] = useState(false);
  return (
    <NetworkBanner
      size={size}
      unitId={Platform.select(appConfig.AD_UNIT_ID_ADMOB_BANNER)}
      style={hasFailed ? { display: 'none' } : style}
      onLoaded={() => setFailed(false)}
      onFailed={() => setFailed(true)}
    />
  );
}

interface PlacementProps {
  place: SingleAdPlacement;
  /** Applied only when there is an ad. */
  margin?: { top?: number; bottom?: number };
}

/** Once the ad server has answered: its ad for the place, or else the ad network's. */
function PlacedAd({ place, margin, size, style }: PlacementProps & NetworkAdProps) {
  const ad = useAd(place);
  if (ad === undefined) return null;
  const around = { alignSelf: 'center', marginTop: margin?.top, marginBottom: margin?.bottom } as const;
  const placed = { ...around, ...style };
  return ad ? <PictureAd ad={ad} style={placed} /> : <NetworkAd size={size} style={placed} />;
}

export const AdBanner = (props: PlacementProps) => <PlacedAd {...props} size="banner" style={adSizes.banner} />;
export const BalloonBanner = (props: PlacementProps) => (
  <PlacedAd {...props} size="smartBanner" style={adSizes.balloonBanner} />
);
export const MediumRectangle = (props: PlacementProps) => (
  <PlacedAd {...props} size="mediumRectangle" style={adSizes.mediumRectangle} />
);
/** Has the size of the event cards beside it. */
export const UpcomingBanner = (props: PlacementProps) => (
  <PlacedAd
    {...props}
    size="150x120"
    style={{ ...adSizes.upcomingBanner, marginRight: 8, borderRadius: 8, overflow: 'hidden' }}
  />
);

/** As wide as the page. */
export function CampaignsMediumRectangle({ ad }: { ad: AdDecision }) {
  const width = Math.min(useWindowDimensions().width, column.maxWidth);
  const { mediumRectangle: size } = adSizes;
  return <PictureAd ad={ad} style={{ width, height: (size.height * width) / size.width }} />;
}
