import type { CSSProperties } from 'react';
import { StyleSheet } from 'react-native';
import type { FastImageProps } from './FastImage';
import { usePictureSource } from './usePictureSource';

/** A plain <img>: browsers cache by themselves, and it renders much faster than expo-image in long lists. */
export function FastImage({ uri, resizeMode = 'cover', style = fill, onLoad, onError }: FastImageProps) {
  const { source, noteFailure } = usePictureSource(uri);
  return (
    <img
      key={uri}
      src={source}
      alt=""
      fetchPriority="low" // data comes first
      decoding="async"
      draggable={false}
      style={{
        ...(StyleSheet.flatten(style) as CSSProperties),
        objectFit: resizeMode,
        visibility: source ? undefined : 'hidden', // hides the browser's broken-image icon
      }}
      onLoad={({ currentTarget }) =>
        onLoad?.({ width: currentTarget.naturalWidth, height: currentTarget.naturalHeight })
      }
      onError={() => {
        noteFailure();
        onError?.();
      }}
    />
  );
}

const fill = { width: '100%', height: '100%' } as const;
