import { useSyncExternalStore } from 'react';
import { PixelRatio, type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native';
import { glyphOf, type IconName, watchIcons } from '@/img/icons/iconSets';
import { maxTextScale } from '@/theme/maxTextScale';
import { materialColor } from '@/theme/palette';

export type { IconName };

interface IconProps {
  /** Undefined while what it shows isn't known: it keeps the icon's room. */
  name: IconName | undefined;
  size?: number;
  /** A colour, or a name of the Material palette. */
  color?: string;
  style?: StyleProp<TextStyle>;
  /** Pass false inside a fixed-size container. */
  allowFontScaling?: boolean;
}

/** Hidden from screen readers: the parent must provide the label. */
export function Icon({ name, size = 24, color = '#A5A5A5', style, allowFontScaling }: IconProps) {
  const glyph = useSyncExternalStore(
    watchIcons,
    () => name && glyphOf(name),
    () => undefined,
  );
  const scale = allowFontScaling === false ? 1 : Math.min(PixelRatio.getFontScale(), maxTextScale.line);
  return (
    <Text
      aria-hidden
      accessibilityLabel=" " // otherwise phones read the glyph's character as part of the parent's label
      selectable={false}
      allowFontScaling={allowFontScaling}
      maxFontSizeMultiplier={maxTextScale.line}
      style={[iconStyle(glyph?.fontFamily, size, color, scale), style]}
    >
      {glyph?.text}
    </Text>
  );
}

const styleCache = new Map<string, TextStyle>();
/** Cached, because a long list renders thousands of icons. */
function iconStyle(fontFamily: string | undefined, size: number, color: string, scale: number) {
  const key = `${fontFamily} ${size} ${color} ${scale}`;
  let cached = styleCache.get(key);
  if (!cached) {
    const box = { minWidth: size * scale, minHeight: size * scale }; // reserves the space while the font loads
    const icon = { ...box, fontFamily, fontSize: size, lineHeight: size, color: materialColor(color) };
    cached = StyleSheet.create({ icon: { ...icon, flexShrink: 0 } }).icon;
    styleCache.set(key, cached);
  }
  return cached;
}
