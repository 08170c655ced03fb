import { View } from 'react-native';
import { MediumRectangle } from './adViews';
import { MainAd } from './MainAd';
import { adContentOf, useAd } from './useAd';
import { VideoMainAd } from './VideoMainAd';

interface FeedAdProps {
  place: 'homePremium' | 'homeInfeed';
  /** The route's name, for the activity records. */
  screen: string;
  marginTop?: number;
}

/** An ad in a feed: a card with a picture or video, or else a plain picture. */
export function FeedAd({ place, screen, marginTop }: FeedAdProps) {
  const ad = useAd(place);
  if (!ad) return <MediumRectangle place="homeMediumRectangle" margin={{ top: marginTop }} />;
  return (
    <View style={{ marginTop }}>
      {adContentOf(ad).ctVideoFile ? <VideoMainAd ad={ad} screen={screen} /> : <MainAd ad={ad} />}
    </View>
  );
}
