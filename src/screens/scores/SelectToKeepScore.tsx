/*
 * Offers two ways to start a score: a button for a new game, and tabs by season with the games
 * that have no score yet. The first focus loads those games and, where the sport has them, the
 * score settings, and may bring up the introduction. The page remembers which game was opened from
 * it, and each later focus compares that with the score in the store. If that game has its score
 * by then, the page closes itself.
 */
import { useRef } from 'react';
import { Text, View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { Empty } from '@/components/feedback/Empty';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { CustomDivider } from '@/components/layout/CustomDivider';
import { TabPages } from '@/components/tabs/TabPages';
import { t } from '@/i18n/t';
import { useOnFirstFocus, useOnFocus } from '@/navigation/focus';
import { startKeepScore } from '@/navigation/openers/startKeepScore';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { sportFamily } from '@/sports/families';
import { useStore } from '@/store/kit/hooks';
import { column } from '@/theme/layoutMetrics';
import { styles } from '@/theme/theme';
import { AboutScoreModal } from './AboutScoreModal';
import { showAboutScoreModalIfNeeded } from './aboutScoreModal';
import { emptyGamesTexts, GamesWithoutScores } from './GamesWithoutScores';
import { seasonTitle } from './seasonTitle';

/** Starts a score: for a new game, or for one of the team's games that has none yet. */
export const SelectToKeepScore: Screen = ({ actions, getState, navigator }) => {
  const s = useStyles();
  const context = { actions, getState, navigator };
  // None of the three is awaited, so a slow or failed load of the games does not hold back the
  // introduction.
  useOnFirstFocus(() => {
    void actions.fetchGamesWithoutScores();
    if (sportFamily(getState().currentTeam).hasScoreSetting) void actions.fetchScoreSettingIfNeeded();
    void showAboutScoreModalIfNeeded(actions);
  });
  // Starts at 0, before a game has been opened from here. A ref is enough, as nothing drawn
  // depends on it.
  const openedGame = useRef(0);
  useOnFocus(() => {
    // Read at the moment of focus, not from an earlier render. With game 12 opened, a score for
    // game 12 that is no longer `new` closes the page, while one still `new` leaves it open. The
    // comparison of ids keeps a score that was left in the store by another game from closing it.
    const { data } = getState().score;
    // Back from a game that has its score now, the list of scores shows it. Here it would seem to be gone.
    if (data && !data.new && data.gameId === openedGame.current) return navigator.pop();
  });
  return (
    <View style={s.page}>
      <View style={s.header}>
        <Button text="keepScoreBtnTxt" icon="add" onPress={() => startKeepScore(context)} />
      </View>
      <Text role="heading" style={s.subheader}>
        {t('keepScoreOfExistingGame')}
      </Text>
      <CustomDivider />
      <Seasons
        {...context}
        onOpen={(gameId) => {
          openedGame.current = gameId;
        }}
      />
      <AboutScoreModal {...context} />
    </View>
  );
};

/**
 * `onOpen` is taken out first, so that the rest is a plain screen context and can be spread into
 * each page.
 */
function Seasons({ onOpen, ...context }: ScreenContext & { onOpen: (gameId: number) => void }) {
  const { fetchGamesWithoutScores, refreshGamesWithoutScores } = context.actions;
  const { data, loading, loaded, refreshing, error } = useStore((state) => state.gamesWithoutScores);
  // Games already held stay on screen during a reload or after a failure, which then shows only as
  // a notice above them. Error, spinner and empty view take the whole place only when there is
  // nothing to show.
  if (!data.length) {
    if (error) return <ErrorView error={error} buttonText="retry" handleOnPress={fetchGamesWithoutScores} />;
    if (loading || !loaded) return <LoadingSpinner />;
    return <Empty {...emptyGamesTexts} refreshing={refreshing} onRefresh={refreshGamesWithoutScores} />;
  }
  // The number of seasons is the key: when the last open game of a season gets its score and its
  // tab goes, the tabs mount anew and no selected position is carried over from the longer row.
  return (
    <>
      {!!error && <LoadFailedNotice error={error} onRetry={fetchGamesWithoutScores} />}
      <TabPages
        key={data.length}
        pages={data.map((season) => ({
          title: seasonTitle(season),
          content: <GamesWithoutScores season={season} onOpen={onOpen} {...context} />,
        }))}
      />
    </>
  );
}

const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  header: { paddingVertical: 24, paddingHorizontal: 16 },
  subheader: {
    ...column,
    fontSize: 14,
    lineHeight: 20,
    fontWeight: '600',
    color: colors.secondaryText,
    paddingHorizontal: 16,
    paddingBottom: 8,
  },
}));
