/*
 * Shows the team's scores in a tab for each season, with a button that leads to the page for
 * adding one. The outer component asks for the welcome slide and the pages to preload. `Seasons`
 * reads the scores from the store and decides between spinner, error, empty view and pages.
 * Fetching and refreshing go through the actions, whose results come back through that same part
 * of the store.
 */
import { Platform, View } from 'react-native';
import { ActionButton } from '@/components/buttons/ActionButton';
import { Empty } from '@/components/feedback/Empty';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { TabPages } from '@/components/tabs/TabPages';
import { usePreload } from '@/navigation/Embedded';
import { useWelcome } from '@/navigation/focus';
import type { Screen, ScreenProps } from '@/navigation/screen';
import { sportFamily } from '@/sports/families';
import { only, useStore } from '@/store/kit/hooks';
import { emptyScoresTexts, SeasonScores } from './SeasonScores';
import { seasonTitle } from './seasonTitle';

/** The scores tab. */
export const Scores: Screen = (props) => {
  const { getState, navigator } = props;
  useWelcome('WELCOME_SCORES', () => navigator.showModal('scoresWelcomeSlide'));
  usePreload('Score');
  // A family without a matchup page names 'Score' a second time instead of skipping the call,
  // since hooks must run in the same number and order in each render.
  usePreload(sportFamily(getState().currentTeam).matchupPage ?? 'Score');
  const onPressAddGame = () => void navigator.push('keepScoreSelectTo');
  return (
    <View style={{ flex: 1 }}>
      <Seasons {...props} />
      <ActionButton name="addScore" onPress={onPressAddGame} />
    </View>
  );
};

function Seasons(props: ScreenProps) {
  const { fetchScores, refreshScores } = props.actions;
  const { data, loading, loaded, refreshing, error } = useStore(({ scores }) =>
    only(scores, 'data', 'loading', 'loaded', 'refreshing', 'error'),
  );
  const [first] = data;
  // The order of these checks matters. `loading` shows the spinner even over games already held.
  // With no season held, the error comes before `loaded`, or a first load that failed without
  // setting `loaded` would spin for good.
  if (loading) return <LoadingSpinner />;
  if (!first) {
    if (error) return <ErrorView error={error} buttonText="retry" handleOnPress={fetchScores} />;
    if (!loaded) return <LoadingSpinner />;
    return <Empty {...emptyScoresTexts} refreshing={refreshing} onRefresh={refreshScores} />;
  }
  const isLocked = Platform.OS === 'android'; // its swipes would compete with the strip of tournaments
  // A single season without a name has its page drawn bare below, without a strip of tabs. A
  // single season with a name keeps its tab.
  const pages = data.map((season) => ({
    title: seasonTitle(season),
    content: <SeasonScores key={season.seasonId} season={season} {...props} />,
  }));
  return (
    <>
      {!!error && <LoadFailedNotice error={error} onRetry={refreshScores} />}
      {/* The key goes back to the first page when a season comes or goes. */}
      {data.length === 1 && !first.seasonName ? (
        pages[0]!.content
      ) : (
        <TabPages key={data.length} pages={pages} isLocked={isLocked} />
      )}
    </>
  );
}
