import { FetchFollowerListDocument } from '@/api/graphql/operations';
import { List } from '@/components/lists/List';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { ListHeading } from '@/screens/shared/followers/ListHeading';
import { toFollower } from '@/screens/shared/followers/people';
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
  const { navigator, getState } = props;
  const isAdmin = useStore(isAdministrator);
  const query = useQuery(FetchFollowerListDocument, ALL_FOLLOWERS);
  const rows = query.data?.getFollowers.edges.map(({ node }) => toFollower(node)) ?? [];
  const listState = useListState(
    [query],
    () => isAdmin && refetchFollowerQueries(getState(), ['summary', 'suggestions']),
  );
  return (
    <List
      {...listState}
      rows={rows}
      row={(follower) => (
        <FollowerListItem follower={follower} onPress={() => navigator.push('followerDetail', { follower })} />
      )}
      top={
        <>
          {isAdmin && <CandidateSummaryLabel {...props} onCountsChanged={query.refetch} />}
          {isAdmin && <FollowerSuggestList {...props} />}
          <ListHeading title={t('followerListTitle', { count: rows.length })} />
        </>
      }
      empty={{
        title: 'emptyFollowersTitle',
        content: isAdmin ? 'emptyFollowersContent' : undefined,
        button: 'inviteFollowers',
      }}
      onAdd={isAdmin ? () => navigator.showModal('inviteOptions') : undefined}
    />
  );
};
