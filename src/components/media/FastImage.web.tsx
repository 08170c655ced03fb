import type { CSSProperties } from 'react';
import { StyleSheet } from 'react-native';
import type { FastImageProps } from './FastImage';

/** A plain <img>: browsers cache by themselves, and it renders much faster than expo-image in long lists. */
export const FastImage = ({ uri, resizeMode = 'cover', style = fill, onLoad, onError }: FastImageProps) => (
  <img
    key={uri}
    src={uri}
    alt=""
    fetchPriority="low" // data comes first
    decoding="async"
    draggable={false}
    style={{ ...(StyleSheet.flatten(style) as CSSProperties), objectFit: resizeMode }}
    onLoad={({ currentTarget }) => onLoad?.({ width: currentTarget.naturalWidth, height: currentTarget.naturalHeight })}
    onError={({ currentTarget }) => {
      currentTarget.style.visibility = 'hidden'; // hides the browser's broken-image icon
      onError?.();
    }}
  />
);

const fill = { width: '100%', height: '100%' } as const;
