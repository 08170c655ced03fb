/*
 * Lays out tabs in a row that fills the width when they are few and scrolls when they are many.
 * The selection belongs to the caller: a tap reports the index, and the new `selected` prop then
 * moves the strip. For that, each tab notes its left edge when it is laid out.
 */
import { useEffect, useRef } from 'react';
import { Pressable, ScrollView, Text, View } from 'react-native';
import { t } from '@/i18n/t';
import { styles } from '@/theme/theme';

interface TabsProps {
  items: readonly string[];
  selected: number;
  /**
   * Also called for a tap on the tab that is already selected.
   */
  onSelect: (index: number) => void;
  /** Which have something that the user hasn't seen yet. */
  isNew?: readonly boolean[];
}

/** Exclusive pages side by side. More than fit scroll sideways. */
export function Tabs({ items, selected, onSelect, isNew }: TabsProps) {
  const s = useStyles();
  const strip = useRef<{ scrollTo: (to: { x: number }) => void }>(null);
  // Left edges by tab index. A ref, because measuring them needs no new render.
  const places = useRef<number[]>([]);
  // Leaves 80 points of what comes before the tab in sight: a tab at 300 scrolls to 220, one at 50
  // to 0. A tab not yet measured counts as 0.
  useEffect(() => strip.current?.scrollTo({ x: Math.max(0, (places.current[selected] ?? 0) - 80) }), [selected]);
  return (
    <View style={s.ground}>
      <ScrollView
        ref={strip as never}
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={s.strip}
      >
        <View role="tablist" style={s.tabs}>
          {items.map((text, i) => (
            <Pressable
              // biome-ignore lint/suspicious/noArrayIndexKey: two may have the same title
              key={i}
              role="tab"
              aria-selected={i === selected}
              style={[s.tab, i === selected && s.active]}
              onLayout={({ nativeEvent }) => {
                // Relative to the row of tabs, which starts where the scrolled content starts, so
                // it can serve as a scroll offset.
                places.current[i] = nativeEvent.layout.x;
              }}
              onPress={() => onSelect(i)}
            >
              <Text numberOfLines={1} style={[s.text, i === selected && s.activeText]}>
                {text}
              </Text>
              {isNew?.[i] && i !== selected && <View accessibilityLabel={t('label.newContent')} style={s.dot} />}
            </Pressable>
          ))}
        </View>
      </ScrollView>
    </View>
  );
}

/**
 * Unselected tabs have a transparent border of the same width, so that selecting one doesn't shift
 * its text.
 */
const useStyles = styles((colors) => ({
  ground: { backgroundColor: colors.content },
  strip: { flexGrow: 1 },
  tabs: { flexDirection: 'row', flexGrow: 1 },
  tab: {
    flexGrow: 1,
    flexBasis: 'auto',
    minWidth: 72,
    minHeight: 48,
    flexDirection: 'row',
    gap: 6,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderBottomWidth: 3,
    borderBottomColor: 'transparent',
    outlineOffset: -3,
  },
  active: { borderBottomColor: colors.mainColor },
  text: { fontSize: 14, lineHeight: 20, color: colors.secondaryText },
  activeText: { color: colors.primaryText, fontWeight: '700' },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: colors.mainColor },
}));
