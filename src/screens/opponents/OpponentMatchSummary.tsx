/*
 * Draws a card with the results against one opponent: a ring chart with the number of games in its
 * middle, and the three counts beside it. The totals come ready-made in the summary and are shown
 * as they are.
 */
import { Text, View } from 'react-native';
import { CircleChart } from '@/components/charts/CircleChart';
import { t } from '@/i18n/t';
import type { OpponentMatchSummaryRecord } from '@/store/opponents/opponentMatchSummary';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles, useTheme } from '@/theme/theme';

/** The wins, draws and losses against an opponent, with their ring chart. */
export function OpponentMatchSummary({ summary }: { summary: OpponentMatchSummaryRecord }) {
  const s = useStyles();
  const { winColor, drawerColor, loseColor } = useTheme().statsCircleChart;
  const { totalGames, totalWins, totalDraws, totalLosses } = summary;
  // The ring gets its parts in the same order as the lines of text. With 3 wins, 1 draw and 2
  // losses the parts are 3, 1 and 2, while the middle shows totalGames from the record, not a sum
  // made here.
  const items = [
    { num: totalWins, color: winColor },
    { num: totalDraws, color: drawerColor },
    { num: totalLosses, color: loseColor },
  ];
  // Only exactly 1 takes the singular, so 0 reads as "games".
  return (
    <View style={s.card}>
      <Text role="heading" style={s.title}>
        {t('overallResults')}
      </Text>
      <View style={s.row}>
        <CircleChart items={items}>
          <Text style={s.total}>{totalGames}</Text>
          <Text maxFontSizeMultiplier={maxTextScale.column} style={s.count}>
            {t(totalGames === 1 ? 'game' : 'games')}
          </Text>
        </CircleChart>
        <View style={s.counts}>
          <Text style={s.wins}>{`${t('wins')}: ${totalWins}`}</Text>
          <Text style={s.count}>{`${t('draws')}: ${totalDraws}`}</Text>
          <Text style={s.count}>{`${t('losses')}: ${totalLosses}`}</Text>
        </View>
      </View>
    </View>
  );
}

/**
 * The row may wrap, which moves the counts below the ring when both do not fit side by side. The
 * counts can also shrink, so a long label breaks instead of running out of the card.
 */
const useStyles = styles((colors) => ({
  card: { gap: 16, padding: 16, marginTop: 8, backgroundColor: colors.content },
  title: { fontSize: 16, lineHeight: 22, fontWeight: '700', color: colors.primaryText },
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: 32,
    rowGap: 16,
  },
  total: { fontSize: 28, lineHeight: 34, fontWeight: '700', color: colors.primaryText },
  counts: { flexShrink: 1, gap: 4 },
  wins: { fontSize: 20, lineHeight: 27, fontWeight: '700', color: colors.primaryText },
  count: { fontSize: 14, lineHeight: 20, color: colors.hintText },
}));
