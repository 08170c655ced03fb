import { Image, type ImageContentFit } from 'expo-image';

const fits = {
  contain: 'contain',
  cover: 'cover',
  stretch: 'fill',
  center: 'scale-down',
} satisfies Record<string, ImageContentFit>;

interface FastImageProps {
  uri?: string;
  resizeMode?: keyof typeof fits;
}

/** A picture from the net that fills its parent, and is kept for the next time. */
export const FastImage = ({ uri, resizeMode = 'cover' }: FastImageProps) => (
  // Without the key a recycled row of a list would show its last picture until the new one is there.
  <Image source={uri} recyclingKey={uri} contentFit={fits[resizeMode]} style={{ width: '100%', height: '100%' }} />
);
