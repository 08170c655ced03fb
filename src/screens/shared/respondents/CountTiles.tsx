/*
 * Lays counts side by side as equally wide buttons and reports a press by the tile's position in
 * `items`. Nothing is selected or remembered here, so the caller must turn the index back into
 * what the tile stands for.
 */
import { Pressable, Text, View } from 'react-native';
import { type TextKey, t } from '@/i18n/t';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles } from '@/theme/theme';
import { type CoachMarkTarget, coachMarkTarget } from '../guides/coachMarkTarget';

interface CountTile {
  /**
   * Also the tile's React key, so no two tiles of a row may share it. Its translation is both the
   * visible caption and the first part of the spoken label, as in "caption: 3".
   */
  of: TextKey;
  count: number;
  /** Set if a coach mark points at this tile. */
  coachMark?: CoachMarkTarget;
}

/** A row of counts, each of which can be pressed. */
export function CountTiles({ items, onPress }: { items: readonly CountTile[]; onPress: (index: number) => unknown }) {
  const s = useStyles();
  return (
    <View style={s.row}>
      {items.map(({ of, count, coachMark }, i) => (
        <Pressable
          key={of}
          ref={coachMark && coachMarkTarget(coachMark)}
          role="button"
          accessibilityLabel={`${t(of)}: ${count}`}
          style={({ pressed }) => [s.tile, i > 0 && s.next, pressed && s.pressed]}
          onPress={() => onPress(i)}
        >
          <Text maxFontSizeMultiplier={maxTextScale.column} style={s.text}>
            {t(of)}
          </Text>
          <Text style={s.count}>{count}</Text>
        </Pressable>
      ))}
    </View>
  );
}

/**
 * The negative outline offset draws the outline inside its tile, clear of the neighbours. `next`
 * skips index 0, so three tiles get two dividers.
 */
const useStyles = styles((colors) => ({
  row: { flexDirection: 'row' },
  tile: {
    flex: 1,
    minHeight: 72,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 4,
    outlineOffset: -3,
  },
  next: { borderLeftWidth: 1, borderLeftColor: colors.divider },
  pressed: { backgroundColor: colors.selectedRow },
  text: { fontSize: 12, lineHeight: 17, textAlign: 'center', color: colors.secondaryText },
  count: { fontSize: 30, lineHeight: 38, color: colors.primaryText },
}));
