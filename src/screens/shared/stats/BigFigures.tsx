/*
 * Lays out labelled figures in cells of equal width, with a divider before each cell but the
 * first. Each cell is one accessible element, so a screen reader reads label and value together.
 */
import { Text, View } from 'react-native';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles } from '@/theme/theme';

export interface Figure {
  /**
   * Also the React key of the cell, so labels within one row must differ.
   */
  label: string;
  value: string;
}

/** Two to four figures side by side, in large type. */
export function BigFigures({ figures }: { figures: readonly Figure[] }) {
  const s = useStyles();
  return (
    <View style={s.cells}>
      {figures.map(({ label, value }, i) => (
        <View key={label} accessible style={[s.cell, i > 0 && s.next]}>
          <Text maxFontSizeMultiplier={maxTextScale.column} style={s.label}>
            {label}
          </Text>
          <Text numberOfLines={1} adjustsFontSizeToFit style={s.value}>
            {value}
          </Text>
        </View>
      ))}
    </View>
  );
}

/**
 * `flex: 1` shares the width equally. A value too wide for its cell shrinks to stay on one line.
 */
const useStyles = styles((colors) => ({
  cells: { flexDirection: 'row', minHeight: 80, backgroundColor: colors.content },
  cell: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 8, paddingHorizontal: 4 },
  next: { borderLeftWidth: 1, borderLeftColor: colors.divider },
  label: { fontSize: 13, lineHeight: 18, textAlign: 'center', color: colors.secondaryText },
  value: { fontSize: 32, lineHeight: 40, color: colors.primaryText },
}));
