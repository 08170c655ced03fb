import { memo, useEffect, useRef } from 'react';
import { Pressable, Text, useWindowDimensions, View } from 'react-native';
import { t } from '@/i18n/t';
import { styles } from '@/theme/theme';
import { useLateContent } from '../layout/lateContent';
import { ScrollView } from '../layout/ScrollView';
import { useHasPainted } from '../layout/screenOpening';

interface TabsProps {
  items: readonly string[];
  selected: number;
  onSelect: (index: number) => void;
  /** For each tab, whether it gets the dot for unseen content. */
  isNew?: readonly boolean[];
  /** It continues the top bar, in its colour. */
  isOnBar?: boolean;
  /** The title of a tab that may still come at the end. Its room is kept free, so that it won't move the others. */
  expected?: string;
}

/** A tab bar that scrolls sideways when the tabs don't fit. */
export function Tabs({ items, selected, onSelect, isNew, isOnBar, expected }: TabsProps) {
  const s = useStyles();
  const strip = useRef<{ scrollTo: (to: { x: number; animated?: boolean }) => void }>(null);
  const tabOffsets = useRef<number[]>([]);
  const { width } = useWindowDimensions();
  // At least as many as there is room for, so that they don't move when the others come.
  const countInSight = selected + Math.ceil(width / MIN_TAB_WIDTH);
  const shownItems = useHasPainted() ? items : items.slice(0, countInSight);
  useEffect(() => {
    const x = tabOffsets.current[selected];
    if (x !== undefined) strip.current?.scrollTo({ x: Math.max(0, x - 80) }); // else `onLayout` does it
  }, [selected]);
  const onPlaced = (index: number, x: number, isSelected: boolean) => {
    tabOffsets.current[index] = x;
    if (isSelected) strip.current?.scrollTo({ x: Math.max(0, x - 80), animated: false });
  };
  return (
    <View style={isOnBar ? s.bar : s.container}>
      <ScrollView
        ref={strip as never}
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={s.strip}
      >
        <LateTitles titles={items.join()} />
        <View role="tablist" style={s.tabs}>
          {shownItems.map((text, i) => (
            <Tab
              // biome-ignore lint/suspicious/noArrayIndexKey: two may have the same title
              key={i}
              index={i}
              text={text}
              isSelected={i === selected}
              isNew={isNew?.[i]}
              isOnBar={isOnBar}
              onSelect={onSelect}
              onPlaced={onPlaced}
            />
          ))}
          {expected && (
            <View aria-hidden style={[s.tab, { opacity: 0 }]}>
              <Text style={[s.text, s.activeText]}>{expected}</Text>
            </View>
          )}
        </View>
      </ScrollView>
    </View>
  );
}

interface TabProps {
  index: number;
  text: string;
  isSelected: boolean;
  isNew?: boolean;
  isOnBar?: boolean;
  onSelect: (index: number) => void;
  onPlaced: (index: number, x: number, isSelected: boolean) => void;
}

/** A box score's editor has one for each player. A press draws only the two that change. */
const Tab = memo(({ index, text, isSelected, isNew, isOnBar, onSelect, onPlaced }: TabProps) => {
  const s = useStyles();
  const hasDot = isNew && !isSelected;
  return (
    <Pressable
      role="tab"
      aria-selected={isSelected}
      aria-label={hasDot ? `${text}, ${t('label.newContent')}` : text}
      style={[s.tab, isSelected && (isOnBar ? s.activeOnBar : s.active)]}
      onLayout={({ nativeEvent }) => onPlaced(index, nativeEvent.layout.x, isSelected)}
      onPress={() => onSelect(index)}
    >
      <View>
        {!isSelected && (
          <Text aria-hidden numberOfLines={1} style={[s.text, s.activeText, s.room]}>
            {text}
          </Text>
        )}
        <Text
          numberOfLines={1}
          style={[s.text, isOnBar && s.barText, isSelected && (isOnBar ? s.activeBarText : s.activeText)]}
        >
          {text}
        </Text>
        {hasDot && <View style={[s.dot, isOnBar && s.barDot]} />}
      </View>
    </Pressable>
  );
});

/** A tab that comes late, or another title, moves its neighbours. */
function LateTitles({ titles }: { titles: string }) {
  useLateContent(titles);
  return null;
}

const MIN_TAB_WIDTH = 72;

const useStyles = styles((colors) => ({
  container: { backgroundColor: colors.content },
  bar: { backgroundColor: colors.scrollableTabView },
  strip: { flexGrow: 1 },
  tabs: { flexDirection: 'row', flexGrow: 1 },
  tab: {
    flexGrow: 1,
    flexBasis: 'auto',
    minWidth: MIN_TAB_WIDTH,
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderBottomWidth: 3,
    borderBottomColor: 'transparent',
    outlineOffset: -3,
  },
  active: { borderBottomColor: colors.mainColor },
  activeOnBar: { borderBottomColor: colors.scrollableTabViewUnderline },
  barText: { color: colors.scrollableTabViewInactiveText },
  activeBarText: { color: colors.scrollableTabViewActiveText, fontWeight: '700' },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: colors.secondaryText },
  activeText: { color: colors.primaryText, fontWeight: '700' },
  /** Keeps the bold text's width free, so that a press doesn't move the other tabs. */
  room: { height: 0, color: 'transparent' },
  dot: {
    position: 'absolute',
    top: 7,
    right: -8,
    width: 6,
    height: 6,
    borderRadius: 3,
    backgroundColor: colors.mainColor,
  },
  barDot: { backgroundColor: colors.scrollableTabViewUnderline },
}));
