import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles } from '@/theme/theme';

interface NavigationBarProps {
  title?: string;
  left?: ReactNode;
  right?: ReactNode;
  /** White on black, for image and video viewers. */
  isBlack?: boolean;
  /** Shown in place of a missing title. */
  children?: ReactNode;
}

/** A title bar for viewers, the camera and baseball's recorder. Other screens use `useTopBar`. */
export function NavigationBar({ title, left, right, isBlack, children }: NavigationBarProps) {
  const s = useStyles();
  const { top } = useSafeAreaInsets();
  return (
    <View style={[s.bar, isBlack && s.black, { paddingTop: top }]}>
      <View style={s.side}>{left}</View>
      {title || !children ? (
        <Text
          role="heading"
          numberOfLines={2}
          maxFontSizeMultiplier={maxTextScale.fixed}
          style={[s.title, isBlack && s.white]}
        >
          {title}
        </Text>
      ) : (
        children
      )}
      <View style={[s.side, s.right]}>{right}</View>
    </View>
  );
}

const useStyles = styles((colors) => ({
  bar: { flexDirection: 'row', alignItems: 'center', minHeight: 56, backgroundColor: colors.navigation },
  black: { backgroundColor: '#000000' },
  side: { flexDirection: 'row', minWidth: 52, paddingHorizontal: 4 }, // equal widths keep the title centred
  right: { justifyContent: 'flex-end' },
  title: {
    flex: 1,
    fontSize: 20,
    lineHeight: 24,
    fontWeight: '700',
    textAlign: 'center',
    color: colors.navigationTitle,
  },
  white: { color: '#ffffff' },
}));
