import { View } from 'react-native';
import { MediumRectangle } from './adViews';
import { MainAd } from './MainAd';
import { contentOf, useAd } from './useAd';
import { VideoMainAd } from './VideoMainAd';

interface FeedAdProps {
  place: 'homePremium' | 'homeInfeed';
  /** The route that shows it, for those who count. */
  screen: string;
  marginTop?: number;
}

/** An ad among posts and the like: a card with its picture or video, or else a plain picture. */
export function FeedAd({ place, screen, marginTop }: FeedAdProps) {
  const ad = useAd(place);
  if (!ad) return <MediumRectangle place="homeMediumRectangle" margin={{ top: marginTop }} />;
  return (
    <View style={{ marginTop }}>
      {contentOf(ad).ctVideoFile ? <VideoMainAd ad={ad} screen={screen} /> : <MainAd ad={ad} />}
    </View>
  );
}
