import { useSyncExternalStore } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native';
import { glyphOf, type IconName, watchIcons } from '@/img/icons/iconSets';
import { materialColor } from '@/theme/palette';

export type { IconName };

interface IconProps {
  name: IconName;
  size?: number;
  /** A colour, or a name of the Material palette. */
  color?: string;
  style?: StyleProp<TextStyle>;
  /** False where it stands in a frame that doesn't grow with the text size of the phone. */
  allowFontScaling?: boolean;
}

/** A sign. It is never read aloud: the row or button that holds it has the words. */
export function Icon({ name, size = 24, color = '#A5A5A5', style, allowFontScaling }: IconProps) {
  const glyph = useSyncExternalStore(
    watchIcons,
    () => glyphOf(name),
    () => undefined,
  );
  return (
    <Text
      aria-hidden
      accessibilityLabel=" " // a phone would read out the sign's code with the row that holds it
      selectable={false}
      allowFontScaling={allowFontScaling}
      style={[lookOf(glyph?.fontFamily, size, color), style]}
    >
      {glyph?.text}
    </Text>
  );
}

const looks = new Map<string, TextStyle>();
/** Made once for each font, size and colour: a long list draws thousands of icons. */
function lookOf(fontFamily: string | undefined, size: number, color: string) {
  const key = `${fontFamily} ${size} ${color}`;
  let look = looks.get(key);
  if (!look) {
    const box = { minWidth: size, minHeight: size }; // also while the font loads
    const icon = { ...box, fontFamily, fontSize: size, lineHeight: size, color: materialColor(color) };
    look = StyleSheet.create({ icon: { ...icon, flexShrink: 0 } }).icon;
    looks.set(key, look);
  }
  return look;
}
