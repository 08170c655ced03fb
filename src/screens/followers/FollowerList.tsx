import type { ReactNode } from 'react';
import { FetchFollowerCandidateSummaryDocument, FetchFollowerListDocument } from '@/api/graphql/operations';
import { List } from '@/components/lists/List';
import { t } from '@/i18n/t';
import { useOnFirstFocus } from '@/navigation/focus';
import type { Screen, ScreenProps } from '@/navigation/screen';
import { ListHeading } from '@/screens/shared/followers/ListHeading';
import { toFollower } from '@/screens/shared/followers/people';
import { useSuggestions } from '@/screens/shared/followers/useSuggestions';
import { ALL_FOLLOWERS, refetchFollowerQueries } from '@/store/followers/queries';
import { useStore } from '@/store/kit/hooks';
import { useQuery } from '@/store/kit/useQuery';
import { isAdministrator } from '@/store/shared/selectors';
import { CandidateSummaryLabel } from './CandidateSummaryLabel';
import { FollowerListItem } from './FollowerListItem';
import { FollowerSuggestList } from './FollowerSuggestList';
import { useListState } from './useListState';

/** The team's followers. Administrators also see candidates and suggestions, and can invite. */
export const FollowerList: Screen = (props) => {
  useOnFirstFocus(props.actions.refreshMyTeams); // it has the number of followers
  return useStore(isAdministrator) ? <ManagedFollowers {...props} /> : <Followers {...props} />;
};

/** All of it appears together: what stands above the followers would push them away if it came later. */
function ManagedFollowers(props: ScreenProps) {
  const { getState, navigator } = props;
  const summary = useQuery(FetchFollowerCandidateSummaryDocument, {});
  const suggestions = useSuggestions();
  return (
    <Followers
      {...props}
      top={(refetch) => (
        <>
          <CandidateSummaryLabel navigator={navigator} query={summary} onCountsChanged={refetch} />
          <FollowerSuggestList {...props} query={suggestions} />
        </>
      )}
      // What has failed loads again above the followers, who are in view by then.
      isWaiting={[summary, suggestions].some(({ loading, data, error }) => loading && !data && !error)}
      alsoRefresh={() => refetchFollowerQueries(getState(), ['summary', 'suggestions'])}
      onInvite={() => navigator.showModal('inviteOptions')}
    />
  );
}

interface FollowersProps extends ScreenProps {
  top?: (refetch: () => unknown) => ReactNode;
  isWaiting?: boolean;
  alsoRefresh?: () => unknown;
  onInvite?: () => unknown;
}

/** A hook of its own, so that the rows are the same objects until another reply comes. */
function useFollowers() {
  const query = useQuery(FetchFollowerListDocument, ALL_FOLLOWERS);
  return { ...query, rows: query.data?.getFollowers.edges.map(({ node }) => toFollower(node)) ?? [] };
}

function Followers({ navigator, top, isWaiting, alsoRefresh, onInvite }: FollowersProps) {
  const { rows, ...query } = useFollowers();
  const { of, onRefresh } = useListState([query], alsoRefresh);
  return (
    <List
      of={{ ...of, loading: of.loading || !!isWaiting }}
      onRefresh={onRefresh}
      rows={isWaiting ? [] : rows} // a list with rows shows them while it loads
      row={(follower) => (
        <FollowerListItem follower={follower} onPress={() => navigator.push('followerDetail', { follower })} />
      )}
      top={
        <>
          {top?.(query.refetch)}
          <ListHeading title={t('followerListTitle', { count: rows.length })} />
        </>
      }
      empty={{
        title: 'emptyFollowersTitle',
        content: onInvite ? 'emptyFollowersContent' : undefined,
        button: 'inviteFollowers',
      }}
      onAdd={onInvite}
    />
  );
}
