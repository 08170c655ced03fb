/*
 * Shows a game's two totals with ours first, then a shoot-out in brackets if there was one, then a
 * mark for the result. The result is worked out once from the totals and from there on serves as
 * part of a key: it picks the colour of each number and the text and style of the mark.
 */
import { Text, View } from 'react-native';
import { locale, t } from '@/i18n/t';
import { styles } from '@/theme/theme';
import { calculateResult, type GameResult, type Result, useResultStyles } from './gameResult';

/** The totals on one line with the mark of the result, which a shoot-out doesn't decide. */
export function GeneralScore({ game: { totals, shootout } }: { game: GameResult }) {
  const s = useStyles();
  const colors = useResultStyles();
  // With totals of 1 and 1 and a shoot-out of 4 and 3, the line reads "1 - 1 (4 - 3)" and is still
  // marked as a draw.
  const result = calculateResult(totals);
  return (
    <View style={s.row}>
      <Text style={s.totals}>
        <Text style={colors[`us${result}`]}>{totals[0]}</Text>
        {' - '}
        <Text style={colors[`opponent${result}`]}>{totals[1]}</Text>
      </Text>
      {shootout && <Text style={s.shootout}>{`(${shootout.join(' - ')})`}</Text>}
      <ResultMark result={result} />
    </View>
  );
}

/** Japanese marks a win and a loss with discs instead of letters. */
function ResultMark({ result }: { result: Result }) {
  const s = useStyles();
  const text = t(`scoreCardMark${result}`);
  if (locale.language !== 'ja') return <Text style={s.letter}>{text}</Text>;
  if (result === 'Draw') return <Text style={[s.letter, s.Draw]}>{text}</Text>;
  // A disc has no text, so the label gives screen readers the letter's wording. A draw has
  // returned above, which leaves `Win` or `Lose` as the style's key.
  return <View role="img" aria-label={text} style={[s.disc, s[result]]} />;
}

/**
 * `Win`, `Lose` and `Draw` are looked up by the result, so they can't be renamed here alone.
 */
const useStyles = styles((colors) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  totals: { fontSize: 22, lineHeight: 30, fontWeight: '700', color: colors.drawScoreText },
  shootout: { fontSize: 13, lineHeight: 18, color: colors.drawScoreText },
  letter: { minWidth: 16, fontSize: 15, fontWeight: '700', textAlign: 'center', color: colors.primaryText },
  disc: { width: 16, height: 16, borderRadius: 8, borderWidth: 0.5 },
  Win: { backgroundColor: colors.winMarkBackground, borderColor: colors.winMarkBorder },
  Lose: { backgroundColor: colors.loseMarkBackground, borderColor: colors.resultMark },
  Draw: { color: colors.resultMark },
}));
