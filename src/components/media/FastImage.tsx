import { Image } from 'expo-image';
import type { ImageStyle, StyleProp } from 'react-native';
import { usePictureSource } from './usePictureSource';

export interface FastImageProps {
  uri?: string;
  resizeMode?: 'contain' | 'cover';
  /** Defaults to filling the parent. */
  style?: StyleProp<ImageStyle>;
  onLoad?: (size: { width: number; height: number }) => void;
  onError?: () => void;
}

/** A cached image. It is decorative for screen readers: the parent must provide the label. */
export function FastImage({ uri, resizeMode = 'cover', style = fill, onLoad, onError }: FastImageProps) {
  const { source, noteFailure } = usePictureSource(uri);
  return (
    <Image
      source={source}
      recyclingKey={uri} // otherwise a recycled list row shows its previous image while loading
      contentFit={resizeMode}
      style={style}
      onLoad={onLoad && ((event) => onLoad(event.source))}
      onError={() => {
        noteFailure();
        onError?.();
      }}
    />
  );
}

const fill = { width: '100%', height: '100%' } as const;
