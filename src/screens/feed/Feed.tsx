import { Fragment, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { InView } from '@/components/inView';
import { Spinner } from '@/components/Spinner';
import { useRefresh } from '@/components/useRefresh';
import { t } from '@/i18n/t';
import { FeedAd } from '@/screens/kit/ads/FeedAd';
import type { ScreenProps, Walker } from '@/screens/kit/screen';
import { useHomeTour } from '@/screens/kit/tours';
import { useOfferToast } from '@/screens/kit/useOfferToast';
import type { RootState } from '@/store/kit/types';
import { useStore } from '@/store/kit/use';
import { styles } from '@/theme/theme';
import { addEvent } from './addEvent';
import { Recommendations } from './Recommend';
import { useHints } from './useHints';
import { CreateContentReminderWidget, InviteMemberWidget } from './widgets/prompts';
import { type WidgetRow, widgets } from './widgets/table';

/** Ads answer within a moment or not at all; see their slice. */
const isLoading = ({ myTeams, upcomings, ads, homePosts }: RootState) =>
  !!(myTeams.loading || upcomings.loading || ads.loading || homePosts.loading);

/** What there is to show: a team's life, or the ways to begin it. */
function stageOf({ currentTeam: team }: RootState) {
  if (team.hasCreatedPost || team.hasCreatedEvent) return 'running';
  return team.role === 'administrator' && (team.membersCount ?? 0) < 2 ? 'alone' : 'new';
}

/** The home screen: what comes next in the team, and what is new. */
export function Feed({ actions, getState, navigator }: ScreenProps) {
  const walker = { actions, getState, navigator };
  const isBusy = useStore(isLoading);
  const stage = useStore(stageOf);
  const team = useStore(({ currentTeam }) => currentTeam.id);
  useHints(actions);
  useOfferToast(walker);
  useHomeTour(walker, stage === 'alone' ? undefined : () => addEvent(walker, 'PointAddButton'));
  const [shown, setShown] = useState<number>();
  if (!isBusy && shown !== team) setShown(team);
  if (isBusy && shown !== team) return <Spinner />;
  return (
    <View style={{ flex: 1 }}>
      <View aria-hidden={isBusy} style={{ flex: 1 }}>
        {stage === 'alone' ? <Alone {...walker} /> : <Page key={team} isNew={stage === 'new'} {...walker} />}
      </View>
      {isBusy && (
        // Over the page, which keeps its place while something of it loads anew.
        <View style={StyleSheet.absoluteFill}>
          <Spinner />
        </View>
      )}
    </View>
  );
}

function Page({ isNew, ...walker }: Walker & { isNew: boolean }) {
  const s = useStyles();
  const { actions } = walker;
  const refreshing = useStore(({ homePosts }) => homePosts.refreshing);
  const refreshControl = useRefresh(refreshing, () => {
    actions.refreshPosts();
    actions.refreshFeedUpcomingEvents();
    actions.refreshRecentEndGames();
    actions.refreshRecentCreatedFinalScore();
    actions.refreshStats();
    actions.refreshAlbumFiles();
  });
  return (
    <InView>
      {(moved) => (
        <ScrollView
          style={s.page}
          contentContainerStyle={s.content}
          refreshControl={refreshControl}
          scrollEventThrottle={100}
          onScroll={moved}
          onContentSizeChange={moved}
        >
          {isNew ? <Beginning {...walker} /> : <Widgets {...walker} />}
          <Recommendations {...walker} />
        </ScrollView>
      )}
    </InView>
  );
}

const premium: WidgetRow = { key: 'ad', draw: () => <FeedAd place="homePremium" screen="feed" /> };

/** The ad stands after the second of them, and moves when another comes before it. */
function Widgets(walker: Walker) {
  const shown = useStore((state) => widgets.filter(({ when }) => !when || when(state)));
  return shown.toSpliced(2, 0, premium).map(({ key, draw }) => <Fragment key={key}>{draw(walker)}</Fragment>);
}

const Beginning = (walker: Walker) => (
  <>
    <CreateContentReminderWidget {...walker} />
    {premium.draw(walker)}
  </>
);

/** Members first: there is nobody yet to share anything with. */
function Alone(walker: Walker) {
  const s = useStyles();
  return (
    <ScrollView style={s.page} contentContainerStyle={s.content}>
      <InviteMemberWidget {...walker} />
      <Text role="button" style={s.link} onPress={() => addEvent(walker, 'createEventLink')}>
        {t('createEventLink')}
      </Text>
    </ScrollView>
  );
}

const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  content: { gap: 16, paddingVertical: 16 },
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
