import { lazy, Suspense } from 'react';
import { StyleSheet, View } from 'react-native';
import type { AdDecision } from '@/api/records';
import { untilLoaded } from '@/utils/untilLoaded';
import { AdCard } from './AdCard';

/** Kept out of the first bundle: few ads have a video. */
const AdVideo = lazy(() => untilLoaded(async () => ({ default: (await import('./AdVideo')).AdVideo })));

/** A video ad. */
export const VideoMainAd = ({ ad, screen }: { ad: AdDecision; screen: string }) => (
  <AdCard ad={ad}>
    <View style={styles.frame}>
      <Suspense>
        <AdVideo ad={ad} screen={screen} />
      </Suspense>
    </View>
  </AdCard>
);

const styles = StyleSheet.create({ frame: { width: '100%', aspectRatio: 16 / 9, backgroundColor: '#000000' } });
