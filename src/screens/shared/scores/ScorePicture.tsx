import { type ComponentRef, createContext, createRef, type ReactNode, useContext } from 'react';
import { View } from 'react-native';
import { useTheme } from '@/theme/theme';

export const ScorePictureContext = createContext(createRef<ComponentRef<typeof View>>());

/** Marks the part of a matchup page that the score screen shares as a picture. */
export function ScorePicture({ children }: { children: ReactNode }) {
  const { background } = useTheme();
  return (
    <View ref={useContext(ScorePictureContext)} collapsable={false} style={{ backgroundColor: background }}>
      {children}
    </View>
  );
}
