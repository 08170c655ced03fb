/*
 * Draws a row of equally wide, joined segments and reports presses through each item's own
 * `onPress`. It holds no selection itself: the caller passes `selected` with each item and has to
 * render again with new values after a press. The outer `Pressable` is the touch area, and the
 * lower `View` inside it carries the border and colours.
 */
import { Pressable, Text, View } from 'react-native';
import { readableTextColor } from '@/theme/contrast';
import { column } from '@/theme/layoutMetrics';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles } from '@/theme/theme';
import { useIsNarrow } from '../rows/Row';
import { type DisplayText, resolveText } from '../text/displayText';

interface SegmentControlProps {
  /**
   * The resolved title is also the React key, so two items must not show the same title.
   */
  items: readonly { title: DisplayText; selected: boolean; onPress: () => void }[];
}

/** Switches between two or three views of one page. Use `Tabs` for separate pages. */
export function SegmentControl({ items }: SegmentControlProps) {
  const s = useStyles();
  const isNarrow = useIsNarrow(); // browsers don't shrink a text by themselves
  return (
    <View role="tablist" style={s.strip}>
      {items.map(({ title, selected, onPress }, i) => (
        <Pressable key={resolveText(title)} role="tab" aria-selected={selected} style={s.touch} onPress={onPress}>
          <View
            style={[
              s.item,
              i === 0 && s.first,
              i === items.length - 1 && s.last,
              i > 0 && s.next,
              selected && s.active,
            ]}
          >
            <Text
              numberOfLines={1}
              adjustsFontSizeToFit
              minimumFontScale={0.7}
              maxFontSizeMultiplier={maxTextScale.column}
              style={[s.text, isNarrow && s.narrowText, selected && s.activeText]}
            >
              {resolveText(title)}
            </Text>
          </View>
        </Pressable>
      ))}
    </View>
  );
}

const HEIGHT = 30;
/**
 * The touch area is taller than the visible segment. The strip's vertical margin makes up for it:
 * (30 - 44) / 2 = -7 above and below, so the row takes up 30 in the layout while 44 can be
 * pressed. Change the heights through these constants, or the two drift apart.
 */
const TOUCH_HEIGHT = 44;

/**
 * Every segment after the first drops its left border, so that neighbours share one line instead
 * of drawing two.
 */
const useStyles = styles((colors) => ({
  strip: { ...column, flexDirection: 'row', marginVertical: (HEIGHT - TOUCH_HEIGHT) / 2 },
  touch: { flex: 1, minHeight: TOUCH_HEIGHT, justifyContent: 'center', outlineOffset: -2 },
  item: {
    minHeight: HEIGHT,
    justifyContent: 'center',
    paddingHorizontal: 4,
    paddingVertical: 4,
    borderWidth: 1,
    borderColor: colors.segmentItemContainerBorder,
    backgroundColor: colors.segmentInactiveItem,
  },
  first: { borderTopLeftRadius: 4, borderBottomLeftRadius: 4 },
  last: { borderTopRightRadius: 4, borderBottomRightRadius: 4 },
  next: { borderLeftWidth: 0 },
  active: { backgroundColor: colors.segmentActiveItem },
  text: {
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
    color: readableTextColor(colors.segmentInactiveText, colors.content, colors.background),
  },
  narrowText: { fontSize: 12 },
  activeText: { fontWeight: '700', color: readableTextColor(colors.segmentActiveText, colors.segmentActiveItem) },
}));
