import { View } from 'react-native';
import type { SwitchMarkProps } from './SwitchMark';

const glide = (property: string) => ({ transitionProperty: property, transitionDuration: '150ms' }) as object;

/** Drawn by hand, because a browser's switch would be a second focus stop beside its row. */
export const SwitchMark = ({ on, color }: SwitchMarkProps) => (
  <View
    style={[
      { width: 44, height: 26, borderRadius: 13, padding: 2, backgroundColor: on ? color : 'rgba(120, 120, 128, 0.4)' },
      glide('background-color'),
    ]}
  >
    <View
      style={[
        {
          width: 22,
          height: 22,
          borderRadius: 11,
          backgroundColor: '#ffffff',
          boxShadow: '0 1px 3px rgba(0, 0, 0, 0.4)',
          transform: [{ translateX: on ? 18 : 0 }],
        },
        glide('transform'),
      ]}
    />
  </View>
);
