/*
 * Draws the home screen in one of three stages: an invitation for a lone administrator, prompts
 * for a team without content, or rows of widgets. Feed derives the stage from the store, Home
 * shows a spinner while the screen is opening, and Page adds scrolling and pull-to-refresh.
 * Widgets then chooses the rows, inserts the ad, holds back what stands below the season and
 * passes the keys through useSteadyOrder before drawing. Actions and navigator travel down through
 * the spread context.
 */
import { memo } from 'react';
import { Text, View } from 'react-native';
import { getErrorMessage } from '@/api/errors';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { showSnackbar } from '@/components/feedback/snackbar';
import { InViewProvider } from '@/components/layout/InViewProvider';
import { ScrollView } from '@/components/layout/ScrollView';
import { useHasPainted } from '@/components/layout/screenOpening';
import { useRefreshControl } from '@/components/lists/useRefreshControl';
import { t } from '@/i18n/t';
import { Embedded } from '@/navigation/Embedded';
import { useIsOpening, useSteadyOrder } from '@/navigation/latePlaces';
import type { ScreenContext, ScreenProps } from '@/navigation/screen';
import { FeedAd } from '@/screens/shared/ads/FeedAd';
import { useHomeTour } from '@/screens/shared/guides/tours';
import { useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { isAdministrator, isJPTeam } from '@/store/shared/selectors';
import { column } from '@/theme/layoutMetrics';
import { styles } from '@/theme/theme';
import { addEventFromFeed } from './addEventFromFeed';
import { Recommendations } from './Recommend';
import { useHints } from './useHints';
import { CreateContentReminderWidget, InviteMemberWidget } from './widgets/prompts';
import { hasAnswered, type WidgetRow, widgets } from './widgets/widgets';

/** What decides the places of the first blocks. It is all asked for at the same time. */
const isLoading = ({ upcomings, homePosts, ads, recentEndGames, recentCreatedFinalScore }: RootState) =>
  [upcomings, homePosts, ads, recentEndGames, recentCreatedFinalScore].some(({ loading }) => loading);
/**
 * One answer of the two is enough here, whereas isLoading holds as long as one of its five is
 * loading.
 */
const hasContent = ({ upcomings, homePosts }: RootState) => [upcomings, homePosts].some(hasAnswered);

/** Which home screen to show: the widgets, or prompts for a team without content or members. */
function stageOf(state: RootState) {
  const team = state.currentTeam;
  if (team.hasCreatedPost || team.hasCreatedEvent) return 'running';
  // A missing count is taken as 0. An administrator with a count of 1 is alone, with 2 the team is
  // new; another member gets the prompts for a new team at either count.
  return isAdministrator(state) && (team.membersCount ?? 0) < 2 ? 'alone' : 'new';
}

/** The home screen. */
export function Feed(screen: ScreenProps) {
  const stage = useStore(stageOf);
  const team = useStore(({ currentTeam }) => currentTeam.id);
  useHints(screen.actions);
  // A lone administrator sees the invitation instead of the page, so the tour gets no action for
  // adding an event.
  useHomeTour(screen, stage === 'alone' ? undefined : () => addEventFromFeed(screen, 'PointAddButton'));
  // The key mounts a new Home when the team changes, so that the opening state, the order of the
  // rows and the scroll position of one team don't carry over to the next.
  return <Home key={team} stage={stage} {...screen} />;
}

function Home({ stage, route, ...context }: ScreenProps & { stage: ReturnType<typeof stageOf> }) {
  const isOpening = useIsOpening(useStore(isLoading), useStore(hasContent));
  // Returns before the prompt for notifications, which therefore can't appear over the spinner.
  if (isOpening) return <LoadingSpinner />;
  return (
    <View style={{ flex: 1 }}>
      {stage === 'alone' ? <InvitePrompt {...context} /> : <Page isNew={stage === 'new'} {...context} />}
      <NotificationPrompt route={route} {...context} />
    </View>
  );
}

function NotificationPrompt(screen: ScreenProps) {
  const isVisible = useStore((state) => isJPTeam(state) && state.notificationSetting.setNotificationModalVisible);
  if (!isVisible) return null;
  return (
    // It is a dialog, so it needs no room here, and neither does the spinner while its code loads.
    <View style={{ height: 0, overflow: 'hidden' }}>
      <Embedded component="SetNotification" {...screen} />
    </View>
  );
}

function Page({ isNew, ...context }: ScreenContext & { isNew: boolean }) {
  const s = useStyles();
  const { actions, getState, navigator } = context;
  // The indicator follows the posts alone, although a pull starts six requests. The others may
  // still be running when it goes away.
  const refreshing = useStore(({ homePosts }) => homePosts.refreshing);
  const refreshControl = useRefreshControl(refreshing, () => {
    actions.refreshPosts();
    actions.refreshRecentEndGames();
    actions.refreshRecentCreatedFinalScore();
    actions.refreshStats();
    actions.refreshAlbumFiles();
    void actions.refreshFeedUpcomingEvents().then(() => {
      // Read from the store after the refresh and not from this render, whose values would be
      // outdated. No message is shown if another refresh is pending, if this one succeeded or if
      // the user has gone elsewhere.
      const { refreshing: isPending, refreshed, error } = getState().upcomings;
      if (!isPending && !refreshed && error && navigator.isInView()) showSnackbar(getErrorMessage(error));
    });
  });
  const isWhole = useHasPainted();
  // What is in view shifts both when the user scrolls and when a late widget changes the content's
  // height, so both report to the provider.
  return (
    <InViewProvider>
      {(moved) => (
        <ScrollView
          style={s.page}
          contentContainerStyle={s.content}
          refreshControl={refreshControl}
          scrollEventThrottle={100}
          onScroll={moved}
          onContentSizeChange={moved}
        >
          {isNew ? <NewTeamPrompt {...context} /> : <Widgets isWhole={isWhole} {...context} />}
        </ScrollView>
      )}
    </InViewProvider>
  );
}

/**
 * This row and the next are made once, outside the components, so their draw functions stay the
 * same and don't defeat the memo of WidgetSlot.
 */
const premium: WidgetRow = { key: 'ad', draw: () => <FeedAd place="homePremium" screen="feed" /> };
const recommendations: WidgetRow = { key: 'recommend', draw: (context) => <Recommendations {...context} /> };

/**
 * The number of rows drawn until useHasPainted reports true; the rest follow after that.
 */
const WIDGETS_IN_SIGHT = 3;

/** The season and the albums are asked for once the page has opened. What stands below them waits a moment. */
const isSeasonLoading = ({ stats, albumFiles }: RootState) => ![stats, albumFiles].every(hasAnswered);
const hasFirstStats = ({ stats, albumFiles, totalStats }: RootState) =>
  [stats, albumFiles, totalStats].some(hasAnswered);
/**
 * Keys of the rows that wait for the season. The ad isn't among them.
 */
const BELOW_SEASON = ['album', 'recommend'];

/** The ad is inserted after the second visible widget. */
function Widgets({ isWhole, ...context }: ScreenContext & { isWhole: boolean }) {
  const shown = useStore((state) => widgets.filter(({ when }) => !when || when(state)));
  const hasAds = useStore(({ ads }) => ads.loaded);
  const isRefreshing = useStore(({ homePosts }) => homePosts.refreshing);
  const isSeasonDue = useIsOpening(useStore(isSeasonLoading), useStore(hasFirstStats));
  // With ads, the rows a, b, c become a, b, ad, c, recommend. With a alone they become a, ad,
  // recommend, as toSpliced then inserts at the end. Without ads neither row is added.
  const rows = (hasAds ? [...shown.toSpliced(2, 0, premium), recommendations] : shown).filter(
    ({ key }) => !isSeasonDue || !BELOW_SEASON.includes(key),
  );
  const keys = rows.map(({ key }) => key);
  // Keeps a small spinner below the rows until both the events and the posts have answered.
  const isMoreDue = useStore(({ upcomings, homePosts }) => ![upcomings, homePosts].every(hasAnswered));
  // The steady order consists of keys, so each is turned back into its row. A key whose row isn't
  // shown now yields nothing. The cut comes last, so that it takes the first three in the final
  // order.
  const inOrder = useSteadyOrder(keys, isRefreshing)
    .flatMap((key) => rows.filter((row) => row.key === key))
    .slice(0, isWhole ? undefined : WIDGETS_IN_SIGHT);
  return (
    <>
      {inOrder.map((row) => (
        <WidgetSlot key={row.key} draw={row.draw} {...context} />
      ))}
      {isMoreDue && <LoadingSpinner small />}
    </>
  );
}

/**
 * Renders again only if draw or a part of the context is a different object, so a change in the
 * list of rows leaves the other widgets alone.
 */
const WidgetSlot = memo(({ draw, ...context }: Pick<WidgetRow, 'draw'> & ScreenContext) => draw(context));

/**
 * Calls the draw functions directly, as these two rows have fixed places here and need neither
 * keys nor a steady order.
 */
const NewTeamPrompt = (context: ScreenContext) => (
  <>
    <CreateContentReminderWidget {...context} />
    {premium.draw(context)}
    {recommendations.draw(context)}
  </>
);

/** For an administrator who is the only member: suggests inviting others first. */
function InvitePrompt(context: ScreenContext) {
  const s = useStyles();
  return (
    <ScrollView style={s.page} contentContainerStyle={s.content}>
      <InviteMemberWidget {...context} />
      <Text role="button" style={s.link} onPress={() => addEventFromFeed(context, 'createEventLink')}>
        {t('createEventLink')}
      </Text>
    </ScrollView>
  );
}

/**
 * The shared column is spread first, so the gap and padding given here win over its own.
 */
const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  content: { ...column, gap: 16, paddingVertical: 16 },
  link: {
    alignSelf: 'center',
    paddingHorizontal: 48,
    paddingVertical: 12,
    fontSize: 15,
    lineHeight: 20,
    textAlign: 'center',
    color: colors.textLink,
  },
}));
