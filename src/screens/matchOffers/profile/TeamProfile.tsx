/*
 * Loads a team's profile and shows it as a page about the team, followed by pages of offers. The
 * current team in the store decides between two components, which fetch their own lists and
 * describe them as pages. Both hand these to ProfilePages, which keeps the selected tab and draws
 * the page that belongs to it.
 */
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { ActionButton } from '@/components/buttons/ActionButton';
import type { EmptyTexts } from '@/components/feedback/Empty';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { useLateContent } from '@/components/layout/lateContent';
import { List } from '@/components/lists/List';
import { Tabs } from '@/components/tabs/Tabs';
import { t } from '@/i18n/t';
import type { Screen, ScreenContext, ScreenProps } from '@/navigation/screen';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { useStore } from '@/store/kit/hooks';
import type { MatchOfferRecord } from '@/store/matchOffers/offerModel';
import { useAppliedOffers, useTeamOffers, useTeamProfile } from '@/store/matchOffers/useTeamProfile';
import { isJPLocale } from '@/utils/text';
import { MatchOfferCard } from '../shared/MatchOfferCard';
import { TeamProfileHeader } from './TeamProfileHeader';
import { type PublicTeamProfile, TeamProfileInfo } from './TeamProfileInfo';

/** A team as other teams see it. The user's own team also shows where it has applied, and can be edited. */
export const TeamProfile: Screen<{ teamId: number }> = (props) => {
  const { teamId } = props.route;
  const { data: team, error, refetch } = useTeamProfile(teamId);
  const isOwn = useStore(({ currentTeam }) => currentTeam.id === teamId);
  // An error takes over the screen only while there is no team to show. Once there is one, a
  // failed load adds a notice above the profile and leaves the rest in place.
  if (!team) {
    return error ? <ErrorView error={error} buttonText="retry" handleOnPress={refetch} /> : <LoadingSpinner />;
  }
  return (
    <>
      {!!error && <LoadFailedNotice error={error} onRetry={refetch} />}
      {isOwn ? <OwnTeam team={team} {...props} /> : <OtherTeam team={team} {...props} />}
      {isOwn && (
        <ActionButton
          icon="edit"
          name="teamProfile.editTitle"
          onPress={() => props.navigator.showModal('editTeamProfile')}
        />
      )}
    </>
  );
};

type TeamProps = ScreenProps & { team: PublicTeamProfile };

/**
 * Doesn't call useAppliedOffers, so no applications are requested for a team that isn't the user's
 * own.
 */
function OtherTeam({ team, ...context }: TeamProps) {
  const offers = useTeamOffers(team.id);
  const empty = { title: 'teamProfile.emptyMatchOfferOtherTeamTitle' } as const;
  return (
    <ProfilePages
      team={team}
      context={context}
      pages={[{ title: tabTitle('teamProfile.tab.offers', offers), offers, empty }]}
    />
  );
}

/**
 * A component of its own because hooks can't be called conditionally: useAppliedOffers runs only
 * where this is rendered.
 */
function OwnTeam({ team, ...context }: TeamProps) {
  const offers = useTeamOffers(team.id);
  const applied = useAppliedOffers();
  const add = () => {
    const component = 'matchmaking/teamProfile/matchOffers/PrimaryButton';
    // Not awaited, so the form opens without waiting for the activity to be recorded.
    void addUserActivity(context.route.name, component, 'AddMatchOffer', ActionType.Tap);
    return context.navigator.showModal('addMatchOffer');
  };
  // The titles are made anew on each render, so their counts follow the lists. Before a list has
  // loaded, the text for a count of 2 is used and its digit replaced: "Offers (2)" becomes "Offers
  // (–)".
  const pages = [
    {
      title: tabTitle('teamProfile.tab.offers', offers),
      offers,
      empty: {
        title: 'teamProfile.emptyMatchOfferTitle',
        content: 'teamProfile.emptyMatchOfferContent',
        button: 'teamProfile.emptyMatchOfferBtn',
      },
      add,
    },
    {
      title: tabTitle('teamProfile.tab.applied', applied),
      offers: applied,
      empty: {
        title: 'teamProfile.emptyAppliedMatchOfferTitle',
        content: 'teamProfile.emptyAppliedMatchOfferContent',
      },
    },
  ] as const;
  return <ProfilePages team={team} context={context} pages={pages} />;
}

/**
 * Stands for the applied offers too, so both hooks have to return the same shape.
 */
type Offers = ReturnType<typeof useTeamOffers>;
/** "Offers (–)" until they have loaded: the number takes no more room, so that no tab moves. */
const tabTitle = (key: 'teamProfile.tab.offers' | 'teamProfile.tab.applied', { of, rows }: Offers) =>
  of.loaded ? t(key, { count: rows.length }) : t(key, { count: 2 }).replace('2', '–');

interface OfferPage {
  title: string;
  offers: Offers;
  empty: EmptyTexts;
  /** Runs for the button of the empty page. */
  add?: () => unknown;
}
interface ProfilePagesProps {
  team: PublicTeamProfile;
  context: ScreenContext;
  /** The pages after the first, which is about the team. */
  pages: readonly OfferPage[];
}

/** The pages share one list, so that a change of tabs leaves the page where it is. */
function ProfilePages({ team, context, pages }: ProfilePagesProps) {
  // Counts the tabs, with 0 for the page about the team. The offer pages are therefore shifted by
  // one: tab 1 is pages[0], and tab 0 looks up pages[-1], which is undefined and leads to the
  // profile branch below.
  const [selected, setSelected] = useState(0);
  const page = pages[selected - 1];
  // It is the locale of the team shown that counts here, not the user's. For other locales the
  // tabs appear as soon as one of the lists has a row.
  const hasTabs = isJPLocale(team.locale) || pages.some(({ offers }) => offers.rows.length > 0);
  // Has to stay above the early return below, since hooks must run in the same order on each
  // render.
  useLateContent(hasTabs);
  const top = (content: ReactNode) => (
    <View>
      <TeamProfileHeader team={team} />
      {hasTabs && (
        <Tabs
          items={[t('teamProfile.tab.profile'), ...pages.map(({ title }) => title)]}
          selected={selected}
          onSelect={setSelected}
        />
      )}
      {content}
    </View>
  );
  const card = (offer: MatchOfferRecord) => <MatchOfferCard offer={offer} {...context} />;
  // The first page has no rows; its content sits in the list's top. `loaded: true` tells the list
  // that there is nothing to wait for.
  if (!page) {
    return (
      <List of={{ loaded: true }} rows={[]} row={card} top={top(<TeamProfileInfo team={team} />)} hasActionButton />
    );
  }
  const { of, ...list } = page.offers;
  // `error` can be the same one as `moreError`, from fetching a further page. That one is left to
  // the list, so the notice at the top is only for the other failures and no error shows twice.
  const hasFailed = !!of.error && of.error !== of.moreError;
  // The changed fields come after the spread so that they win over it. Loading is reported as
  // false because the spinner is already drawn under the tabs. The add button of the empty page is
  // passed only while there are no rows.
  return (
    <List
      {...list}
      of={{ ...of, loading: false, error: of.moreError }}
      row={card}
      top={top(
        <>
          {hasFailed && <LoadFailedNotice error={of.error} onRetry={list.onRefresh} />}
          {of.loading && <LoadingSpinner />}
        </>,
      )}
      empty={page.empty}
      onAdd={list.rows.length ? undefined : page.add}
      hasActionButton
    />
  );
}
