/*
 * Shows one period's figures, either the players' or the team's, with a control to switch between
 * them. The record comes from `useTeamStats` and goes down to `PlayerStats` or `TeamStats` with
 * the refresh props. The choice of view is in the store, so the pages of other periods follow it
 * too. Nothing but a spinner or an error is shown until there is a record and the score setting
 * has stopped loading.
 */
import { View } from 'react-native';
import type { StatsSummary } from '@/api/records';
import { Empty } from '@/components/feedback/Empty';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { SegmentControl } from '@/components/tabs/SegmentControl';
import type { ScreenContext } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { type StatsPeriod, useTeamStats } from '@/store/stats/useTeamStats';
import { column } from '@/theme/layoutMetrics';
import { styles } from '@/theme/theme';
import { getEmptyTexts } from './emptyTexts';
import { PlayerStats } from './PlayerStats';
import { TeamStats } from './TeamStats';

/**
 * A record can have its lists and still rank nobody: `{ goalLeaders: [] }` gives false, and one
 * player in any list gives true.
 */
const hasLeaders = (record: StatsSummary) =>
  Object.values(record).some((value) => Array.isArray(value) && value.length > 0);
/**
 * Totals of 0 count as none, so a record with only such totals gets the empty page instead of a
 * column of zeros.
 */
const hasTotals = (record: StatsSummary) =>
  Object.entries(record).some(([field, value]) => field.startsWith('total') && value);

/** The players' or the team's figures in a period: a page of the stats tab. */
export function PeriodStats({ period, actions, navigator }: { period: StatsPeriod } & ScreenContext) {
  const s = useStyles();
  const { record, refreshing, error, refresh } = useTeamStats(period);
  const emptyTexts = useStore(getEmptyTexts);
  const isOfPlayers = useStore(({ stats }) => stats.playerStats);
  // The score setting decides how general sports' stats are grouped, so the figures wait for it.
  const isNamed = useStore(({ scoreSetting }) => !scoreSetting.loading);
  // The error takes the page only if there is no record. With a record, an error is shown as a
  // notice above the figures, which stay readable.
  if (!record || !isNamed)
    return error && !record ? (
      <ErrorView error={error} buttonText="retry" handleOnPress={refresh} />
    ) : (
      <LoadingSpinner />
    );
  // One item of the control. It is selected if its side is the one in the store.
  const view = (title: 'player' | 'team', ofPlayers: boolean) => ({
    title,
    selected: isOfPlayers === ofPlayers,
    // Passes the wanted side rather than flipping the current one, so pressing the selected item
    // again changes nothing.
    onPress: () => actions.togglePlayerStats(ofPlayers),
  });
  const shown = { record, refreshing, onRefresh: refresh };
  return (
    <View style={s.page}>
      <View style={s.views}>
        <SegmentControl items={[view('player', true), view('team', false)]} />
      </View>
      {!!error && <LoadFailedNotice error={error} onRetry={refresh} />}
      {!(isOfPlayers ? hasLeaders : hasTotals)(record) ? (
        <Empty {...emptyTexts} refreshing={refreshing} onRefresh={refresh} />
      ) : isOfPlayers ? (
        <PlayerStats period={period} navigator={navigator} {...shown} />
      ) : (
        <TeamStats {...shown} />
      )}
    </View>
  );
}

const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  views: { ...column, paddingHorizontal: 16, paddingVertical: 12 },
}));
