import { Image, type ImageContentFit } from 'expo-image';
import type { ImageStyle, StyleProp } from 'react-native';

const fits = {
  contain: 'contain',
  cover: 'cover',
  stretch: 'fill',
  center: 'scale-down',
} satisfies Record<string, ImageContentFit>;

export interface FastImageProps {
  uri?: string;
  resizeMode?: keyof typeof fits;
  /** Where it doesn't fill its parent. */
  style?: StyleProp<ImageStyle>;
  onError?: () => void;
}

/** A picture from the net, kept for the next time. Whatever holds it has the words. */
export const FastImage = ({ uri, resizeMode = 'cover', style = fill, onError }: FastImageProps) => (
  <Image
    source={uri}
    recyclingKey={uri} // else a recycled row of a list shows its last picture until the new one is there
    contentFit={fits[resizeMode]}
    style={style}
    onError={onError}
  />
);

const fill = { width: '100%', height: '100%' } as const;
