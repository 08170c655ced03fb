import { useState } from 'react';
import { Pressable } from 'react-native';
import type { AdDecision } from '@/api/records';
import { FastImage } from '@/components/media/FastImage';
import { useFirstSeen } from '@/navigation/latePlaces';
import { openServerLink } from '@/platform/openPage';
import { AdCard } from './AdCard';
import { adContentOf } from './useAd';

/** Used until the picture has loaded. */
const DEFAULT_ASPECT_RATIO = 16 / 9;

/** An ad with a picture of any shape. What stands below keeps its place when the picture comes. */
export function MainAd({ ad }: { ad: AdDecision }) {
  const [pictureRatio, setPictureRatio] = useState(DEFAULT_ASPECT_RATIO);
  const aspectRatio = useFirstSeen(pictureRatio);
  return (
    <AdCard ad={ad}>
      <Pressable accessible={false} tabIndex={-1} onPress={() => void openServerLink(ad.clickUrl)}>
        <FastImage
          uri={adContentOf(ad).ctBannerFileURL}
          resizeMode="contain"
          style={{ width: '100%', aspectRatio }}
          onLoad={({ width, height }) => width && height && setPictureRatio(width / height)}
        />
      </Pressable>
    </AdCard>
  );
}
