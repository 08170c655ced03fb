/*
 * Loads the player's module when the ad is first drawn, and shows it in the ad's card once it has
 * arrived.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { AdDecision } from '@/api/records';
import { untilLoaded } from '@/utils/untilLoaded';
import { useAwaited } from '@/utils/useAwaited';
import { AdCard } from './AdCard';

/** A video ad. Its player is kept out of the first script. */
export function VideoMainAd({ ad, screen }: { ad: AdDecision; screen: string }) {
  // As an initializer of state, the import starts once per mounted ad and not on each render.
  const [loading] = useState(() => untilLoaded(() => import('./AdVideo')));
  const AdVideo = useAwaited(loading)?.AdVideo;
  return (
    <AdCard ad={ad}>
      <View style={styles.frame}>{AdVideo && <AdVideo ad={ad} screen={screen} />}</View>
    </AdCard>
  );
}

/**
 * The fixed shape holds the player's room as a black box while the module loads, so its arrival
 * moves nothing.
 */
const styles = StyleSheet.create({ frame: { width: '100%', aspectRatio: 16 / 9, backgroundColor: '#000000' } });
