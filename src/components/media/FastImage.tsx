import { Image } from 'expo-image';
import type { ImageStyle, StyleProp } from 'react-native';

export interface FastImageProps {
  uri?: string;
  resizeMode?: 'contain' | 'cover';
  /** Defaults to filling the parent. */
  style?: StyleProp<ImageStyle>;
  onLoad?: (size: { width: number; height: number }) => void;
  onError?: () => void;
}

/** A cached image. It is decorative for screen readers: the parent must provide the label. */
export const FastImage = ({ uri, resizeMode = 'cover', style = fill, onLoad, onError }: FastImageProps) => (
  <Image
    source={uri}
    recyclingKey={uri} // otherwise a recycled list row shows its previous image while loading
    contentFit={resizeMode}
    style={style}
    onLoad={onLoad && (({ source }) => onLoad(source))}
    onError={onError}
  />
);

const fill = { width: '100%', height: '100%' } as const;
