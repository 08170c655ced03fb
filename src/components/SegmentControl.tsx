/*
 * Draws a strip of equally wide segments and keeps no state of its own. The caller gives each item
 * its `selected` flag and its `onPress`, and must itself see to it that one item is selected at a
 * time.
 */
import { Pressable, Text, View } from 'react-native';
import { legible } from '@/theme/contrast';
import { styles } from '@/theme/theme';
import { say, type Words } from './words';

interface SegmentControlProps {
  /**
   * The resolved titles serve as React keys, so they have to differ within one strip.
   */
  items: readonly { title: Words; selected: boolean; onPress: () => void }[];
}

/** Two or three ways to see the same page. For pages of their own there are `Tabs`. */
export function SegmentControl({ items }: SegmentControlProps) {
  // A title too wide for its segment may shrink from 14 to 9.8, which is 0.7 of its size, before
  // it is cut off.
  const s = useStyles();
  return (
    <View role="tablist" style={s.strip}>
      {items.map(({ title, selected, onPress }, i) => (
        <Pressable
          key={say(title)}
          role="tab"
          aria-selected={selected}
          hitSlop={8}
          style={[s.item, i > 0 && s.next, selected && s.active]}
          onPress={onPress}
        >
          <Text
            numberOfLines={1}
            adjustsFontSizeToFit
            minimumFontScale={0.7}
            style={[s.text, selected && s.activeText]}
          >
            {say(title)}
          </Text>
        </Pressable>
      ))}
    </View>
  );
}

/**
 * The strip clips its children to the rounded corners, so the focus outline is drawn inside the
 * item by a negative offset. Dividers start at the second item: three segments have two.
 */
const useStyles = styles((colors) => ({
  strip: {
    flexDirection: 'row',
    minHeight: 28,
    borderWidth: 1,
    borderRadius: 4,
    overflow: 'hidden',
    borderColor: colors.segmentItemContainerBorder,
  },
  item: {
    flex: 1,
    justifyContent: 'center',
    paddingHorizontal: 8,
    paddingVertical: 4,
    outlineOffset: -2,
    backgroundColor: colors.segmentInactiveItem,
  },
  next: { borderLeftWidth: 1, borderLeftColor: colors.segmentItemContainerBorder },
  active: { backgroundColor: colors.segmentActiveItem },
  text: {
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
    color: legible(colors.segmentInactiveText, colors.content),
  },
  activeText: { fontWeight: '700', color: legible(colors.segmentActiveText, colors.segmentActiveItem) },
}));
