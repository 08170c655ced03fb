import { Image } from 'expo-image';
import type { ImageStyle, StyleProp } from 'react-native';

export interface FastImageProps {
  uri?: string;
  resizeMode?: 'contain' | 'cover';
  /** Where it doesn't fill its parent. */
  style?: StyleProp<ImageStyle>;
  onLoad?: (size: { width: number; height: number }) => void;
  onError?: () => void;
}

/** A picture from the net, kept for the next time. Whatever holds it has the words. */
export const FastImage = ({ uri, resizeMode = 'cover', style = fill, onLoad, onError }: FastImageProps) => (
  <Image
    source={uri}
    recyclingKey={uri} // else a recycled row of a list shows its last picture until the new one is there
    contentFit={resizeMode}
    style={style}
    onLoad={onLoad && (({ source }) => onLoad(source))}
    onError={onError}
  />
);

const fill = { width: '100%', height: '100%' } as const;
