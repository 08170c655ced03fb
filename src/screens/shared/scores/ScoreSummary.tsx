import { Text, View } from 'react-native';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles } from '@/theme/theme';

interface ScoreSummaryProps {
  pair: readonly [number | null, number | null];
  /** Between the two numbers, such as the period. */
  label: string;
  /** The whole game's line, in large figures. */
  isTotal?: boolean;
}

/** One line of a matchup card's score: our points, a label, the opponent's. */
export function ScoreSummary({ pair: [us, opponent], label, isTotal }: ScoreSummaryProps) {
  const s = useStyles();
  // Two digits fit a small phone at full size; basketball has three.
  const digits = String(Math.max(us ?? 0, opponent ?? 0)).length;
  const figure = isTotal ? [s.total, digits > 2 && { fontSize: 84 / digits }] : s.points;
  const fitting = {
    numberOfLines: 1,
    adjustsFontSizeToFit: true,
    maxFontSizeMultiplier: isTotal ? maxTextScale.line : undefined,
  };
  return (
    <View style={s.line}>
      <Text {...fitting} style={[figure, s.ours]}>
        {us ?? '-'}
      </Text>
      <Text style={[s.label, isTotal && s.dash]}>{label}</Text>
      <Text {...fitting} style={figure}>
        {opponent ?? '-'}
      </Text>
    </View>
  );
}

const useStyles = styles((colors) => ({
  line: { flexDirection: 'row', alignItems: 'center' },
  total: {
    flex: 1,
    overflow: 'visible', // browsers don't shrink large text to fit, so it reaches into the gaps
    fontSize: 34,
    lineHeight: 44,
    fontWeight: '700',
    color: colors.primaryText,
  },
  points: { flex: 1, fontSize: 14, lineHeight: 22, color: colors.secondaryText },
  ours: { textAlign: 'right' },
  label: { minWidth: 48, textAlign: 'center', fontSize: 12, lineHeight: 22, color: colors.hintText },
  dash: { minWidth: 28, fontSize: 24, lineHeight: 44, color: colors.primaryText },
}));
