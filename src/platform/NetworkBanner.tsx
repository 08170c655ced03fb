import { type ReactNode, useEffect } from 'react';
import type { ViewStyle } from 'react-native';
import { logMissingSetting } from '@/config/logMissingSetting';

export interface NetworkBannerProps {
  /** The ad network's name for the size. */
  size: 'banner' | 'mediumRectangle' | 'smartBanner' | '150x120';
  unitId: string | undefined;
  style: ViewStyle;
  onLoaded: () => void;
  onFailed: () => void;
}

/** An ad network's banner. The app includes no network's SDK, so this always fails; an SDK's view would go here. */
export function NetworkBanner({ unitId, onFailed }: NetworkBannerProps): ReactNode {
  useEffect(() => {
    logMissingSetting(
      'Network banners',
      unitId ? 'an ad network SDK' : 'EXPO_PUBLIC_AD_BANNER_ANDROID or EXPO_PUBLIC_AD_BANNER_IOS',
    );
    onFailed();
  }, [unitId, onFailed]);
  return null;
}
