/*
 * Draws a tappable card with one season's results: its name, a ring chart and three counts.
 * `seasonOf` picks the season out of the store and also serves as the display condition in the
 * widget lists, so the card and its condition agree on what counts as a season to show. `countsOf`
 * supplies the numbers both for that choice and for the drawing. The chart is mounted only after
 * its row has come into view.
 */
import { type ComponentRef, useRef, useState } from 'react';
import { Text, View } from 'react-native';
import type { StatsSummary } from '@/api/records';
import { CircleChart } from '@/components/charts/CircleChart';
import { useInView } from '@/components/layout/InViewProvider';
import { type TextKey, t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles, useTheme } from '@/theme/theme';
import { Widget } from './Widget';

/**
 * Sets both the chart and the box around it, so the row keeps its height before the chart is
 * mounted.
 */
const SIZE = 120;

/**
 * Counts that are undefined become 0, so the sum stays a number: 3 wins and 1 loss with no
 * `totalDraws` give draws 0 and total 4.
 */
const countsOf = ({ totalWins = 0, totalDraws = 0, totalLosses = 0 }: StatsSummary) => ({
  wins: totalWins,
  draws: totalDraws,
  losses: totalLosses,
  total: totalWins + totalDraws + totalLosses,
});
/** The latest season with a game. */
export const seasonOf = ({ stats: { data } }: RootState) => data.find((one) => countsOf(one).total > 0);

/** A season's results. The ring animates when it comes into view. */
export function SeasonStatsWidget({ actions, navigator }: ScreenContext) {
  const s = useStyles();
  const season = useStore(seasonOf);
  const { winColor, drawerColor, loseColor } = useTheme().statsCircleChart;
  const frame = useRef<ComponentRef<typeof View>>(null);
  // Goes from false to true and never back, so the chart stays mounted when the row is scrolled
  // away and returns.
  const [hasBeenSeen, setSeen] = useState(false);
  useInView(frame, (isSeen) => isSeen && setSeen(true));
  // Stays below the hooks, because React needs the same hooks in the same order on each render,
  // with or without a season.
  if (!season) return null;
  // `seasonOf` lets through only a season with a total above 0, so the ring has a part to draw.
  const { wins, draws, losses, total } = countsOf(season);
  const open = () => {
    // Nothing here is awaited, so the move to the stats screen doesn't wait for the analytics
    // call.
    void addUserActivity('feed', 'feed/widgets/seasonStatsWidget', 'stats', ActionType.Tap);
    void navigator.resetTo('stats');
    actions.togglePlayerStats(false);
  };
  // `collapsable={false}` keeps React Native from flattening the row away, so `frame` refers to a
  // real native view.
  return (
    <Widget onPress={open}>
      <Text style={s.season}>{season.seasonName}</Text>
      <View ref={frame} collapsable={false} style={s.row}>
        <View style={s.chart}>
          {hasBeenSeen && (
            <CircleChart
              size={SIZE}
              items={[
                { num: wins, color: winColor },
                { num: draws, color: drawerColor },
                { num: losses, color: loseColor },
              ]}
            >
              <Text maxFontSizeMultiplier={maxTextScale.column} style={s.total}>
                {total}
                <Text style={s.games}>{` ${t(total === 1 ? 'game' : 'games').toLowerCase()}`}</Text>
              </Text>
            </CircleChart>
          )}
        </View>
        <View style={s.counts}>
          <Count of="wins" count={wins} />
          <Count of="draws" count={draws} />
          <Count of="losses" count={losses} />
        </View>
      </View>
    </Widget>
  );
}

/**
 * `of` is both the key of the label and the choice of style: "wins" gets the larger text, draws
 * and losses the smaller.
 */
function Count({ of, count }: { of: TextKey; count: number }) {
  const s = useStyles();
  const textStyle = of === 'wins' ? s.wins : s.others;
  return (
    <View style={s.line}>
      <Text style={[textStyle, s.label]}>{`${t(of)}:`}</Text>
      <Text style={[textStyle, s.count]}>{count}</Text>
    </View>
  );
}

const useStyles = styles((colors) => ({
  season: { fontSize: 14, lineHeight: 20, color: colors.secondaryText },
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: 24,
    rowGap: 8,
  },
  chart: { width: SIZE, height: SIZE },
  total: { fontSize: 20, color: colors.secondaryText },
  games: { fontSize: 12 },
  counts: { gap: 4, flexShrink: 1 },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: 8 },
  label: { minWidth: 80 },
  count: { fontWeight: '600' },
  wins: { fontSize: 20, lineHeight: 27, color: colors.primaryText },
  others: { fontSize: 18, lineHeight: 24, color: colors.hintText },
}));
