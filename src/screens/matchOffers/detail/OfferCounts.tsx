/*
 * Lays out an offer's labelled numbers as equal columns in one row. An item that brings its own
 * handler becomes a button and one without becomes a plain box, while a handler for the whole row
 * wraps all the columns in a single button. Callers use one way or the other: if both were given,
 * buttons would sit inside a button.
 */
import { Pressable, Text, View } from 'react-native';
import { type TextKey, t } from '@/i18n/t';
import { styles } from '@/theme/theme';

interface OfferCountsProps {
  items: readonly { label: TextKey; count: number; onPress?: () => unknown }[];
  /** Makes the row one button, in place of a button for each count. */
  onPress?: () => unknown;
}

/** An offer's counts side by side. They open the lists of applications. */
export function OfferCounts({ items, onPress }: OfferCountsProps) {
  const s = useStyles();
  // The label doubles as the React key, so two items of one row must not share a label.
  const counts = items.map(({ label, count, onPress: open }, i) => {
    // The dividing line is the left border of the later columns, so three items get two lines and
    // none at the row's outer edge.
    const style = [s.box, i > 0 && s.next];
    const content = (
      <>
        <Text numberOfLines={1} adjustsFontSizeToFit style={s.label}>
          {t(label)}
        </Text>
        <Text style={s.count}>{count}</Text>
      </>
    );
    return open ? (
      <Pressable
        key={label}
        role="button"
        style={({ pressed }) => [style, pressed && s.pressed]}
        onPress={() => void open()}
      >
        {content}
      </Pressable>
    ) : (
      <View key={label} style={style}>
        {content}
      </View>
    );
  });
  // Without a row handler the row stays a plain View, so that only the columns with handlers of
  // their own react to a tap.
  if (!onPress) return <View style={s.row}>{counts}</View>;
  return (
    <Pressable role="button" style={({ pressed }) => [s.row, pressed && s.pressed]} onPress={() => void onPress()}>
      {counts}
    </Pressable>
  );
}

const useStyles = styles((colors) => ({
  row: {
    flexDirection: 'row',
    borderTopWidth: 1,
    borderTopColor: colors.divider,
    backgroundColor: colors.content,
    outlineOffset: -3,
  },
  box: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 4,
    paddingVertical: 12,
    paddingHorizontal: 4,
    outlineOffset: -3,
  },
  next: { borderLeftWidth: 1, borderLeftColor: colors.matchmaking.verticalDivider },
  pressed: { backgroundColor: colors.selectedRow },
  label: { fontSize: 13, lineHeight: 18, textAlign: 'center', color: colors.secondaryText },
  count: { fontSize: 20, lineHeight: 26, fontWeight: '700', color: colors.primaryText },
}));
