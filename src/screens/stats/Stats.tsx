/*
 * Chooses the periods of the stats tab and gives each a `PeriodStats` page. Seasons come from the
 * `stats` slice and tournaments from `statsByTournament`, each with its own loading, error and
 * refresh. Most of the code decides what to show while a slice has no data. Teams of other sports
 * get the season pages alone; the rest get outer tabs for seasons, tournaments and the total.
 */
import { Empty } from '@/components/feedback/Empty';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { TabPages } from '@/components/tabs/TabPages';
import { t } from '@/i18n/t';
import { usePreload } from '@/navigation/Embedded';
import type { Screen, ScreenProps } from '@/navigation/screen';
import { isOtherSport } from '@/sports/sports';
import { only, useStore } from '@/store/kit/hooks';
import { getEmptyTexts } from './emptyTexts';
import { PeriodStats } from './PeriodStats';

/** The stats tab. */
export const Stats: Screen = (props) => {
  usePreload('Leaderboard');
  // A team without a sport id is looked up as 0.
  const hasScores = useStore(({ currentTeam }) => !isOtherSport(currentTeam.sportId ?? 0));
  const emptyTexts = useStore(getEmptyTexts);
  const { data, loading, loaded, refreshing, error } = useStore(({ stats }) =>
    only(stats, 'data', 'loading', 'loaded', 'refreshing', 'error'),
  );
  const { fetchStats, refreshStats } = props.actions;
  // This comes before the check for data, so a load replaces pages that are already there.
  // `Tournaments` keeps its pages in that case.
  if (loading) return <LoadingSpinner />;
  // The error is checked before `loaded`: a first load that failed would otherwise leave the
  // spinner up with no way to retry. The empty text is for a load that has finished without data.
  if (!data.length) {
    if (error) return <ErrorView error={error} buttonText="retry" handleOnPress={fetchStats} />;
    if (!loaded) return <LoadingSpinner />;
    return <Empty {...emptyTexts} refreshing={refreshing} onRefresh={refreshStats} />;
  }
  // The period holds only the season's id, which makes the page show that season. A season without
  // a name gets an empty title.
  const seasons = (
    <TabPages
      pages={data.map(({ seasonId, seasonName = '' }) => ({
        id: String(seasonId),
        title: seasonName,
        content: <PeriodStats {...props} period={{ seasonId }} />,
      }))}
    />
  );
  if (!hasScores) return seasons;
  // The total's period is an empty object: with neither a season nor a tournament, nothing narrows
  // it.
  return (
    <TabPages
      isLocked // a swipe changes the season or tournament
      pages={[
        { title: t('season'), content: seasons },
        { title: t('tournament'), content: <Tournaments {...props} /> },
        { title: t('totalStats'), content: <PeriodStats {...props} period={{}} /> },
      ]}
    />
  );
};

/**
 * The tournaments' tab has the same states as the seasons', but reads its own slice, so a failure
 * here leaves the seasons usable.
 */
function Tournaments(props: ScreenProps) {
  const { data, loading, loaded, refreshing, error } = useStore(({ statsByTournament }) =>
    only(statsByTournament, 'data', 'loading', 'loaded', 'refreshing', 'error'),
  );
  const { fetchStatsByTournament, refreshStatsByTournament } = props.actions;
  // With data, the pages stay up whatever the load is doing. Without it, an error comes first,
  // then the spinner, then the empty text.
  if (!data.length) {
    if (error) return <ErrorView error={error} buttonText="retry" handleOnPress={fetchStatsByTournament} />;
    if (loading || !loaded) return <LoadingSpinner />;
    return <Empty title="emptyTournamentsTitle" refreshing={refreshing} onRefresh={refreshStatsByTournament} />;
  }
  return (
    <TabPages
      pages={data.map(({ tournamentId, tournamentName = '' }) => ({
        id: String(tournamentId),
        title: tournamentName,
        content: <PeriodStats {...props} period={{ tournamentId }} />,
      }))}
    />
  );
}
