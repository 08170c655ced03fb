import type { ReactNode } from 'react';
import { Platform, type StyleProp, View, type ViewStyle } from 'react-native';

interface HideableProps {
  isHidden: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** In a browser, only `visibility` also takes the content away from the keyboard. */
const hidden = (Platform.OS === 'web' ? { visibility: 'hidden' } : { opacity: 0, pointerEvents: 'none' }) as ViewStyle;

/** While hidden it can't be seen, pressed or read out. It stays laid out, so showing it again takes no time. */
export const Hideable = ({ isHidden, style, children }: HideableProps) => (
  <View aria-hidden={isHidden} collapsable={false} style={[style, isHidden && hidden]}>
    {children}
  </View>
);
