/*
 * Merges the replies of two queries, pending applications and pending invitations, into one list
 * of two groups. Both queries share a single list state, so loading, errors and refreshing are
 * handled for the page as a whole. Once everything has loaded and neither group has a row, an
 * empty page with a button to invite takes the place of the list. Pressing a row opens the detail
 * page that fits its group.
 */
import { useEffect } from 'react';
import { FetchFollowerApplicationListDocument, FetchFollowerInvitationListDocument } from '@/api/graphql/operations';
import { Empty } from '@/components/feedback/Empty';
import { List } from '@/components/lists/List';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { toApplicant, toCandidate } from '@/screens/shared/followers/people';
import { useQuery } from '@/store/kit/useQuery';
import { FollowerListItem } from './FollowerListItem';
import { useListState } from './useListState';

const empty = {
  title: 'emptyFollowersCandidatesTitle',
  content: 'emptyFollowersCandidatesContent',
  button: 'emptyFollowersCandidatesButtonText',
} as const;

/** A hook of its own, so that the rows are the same objects until another reply comes. */
function useCandidates() {
  const applicationList = useQuery(FetchFollowerApplicationListDocument, {});
  const invitationList = useQuery(FetchFollowerInvitationListDocument, {});
  return {
    applications: applicationList.data?.getFollowerApplications.map(toApplicant) ?? [],
    invitations: invitationList.data?.getFollowerInvitations.map(toCandidate) ?? [],
    queries: [applicationList, invitationList],
  };
}

/** The pending requests to follow the team, and the pending invitations. */
export const FollowerCandidates: Screen = ({ actions, navigator }) => {
  const { applications, invitations, queries } = useCandidates();
  const listState = useListState(queries);
  // The counts on the pages below come with the team's record.
  useEffect(() => void actions.refreshMyTeams(), [actions]);

  const { of, onRefresh } = listState;
  // `useCandidates` falls back to `[]` before a reply comes, so two empty arrays alone don't prove
  // that there is nobody. `of.loaded` has to be checked too, or the empty page would flash up
  // during the first load.
  if (of.loaded && !applications.length && !invitations.length)
    return (
      <Empty
        {...empty}
        refreshing={of.refreshing}
        onRefresh={onRefresh}
        onPress={() => navigator.push('inviteFollowers')}
      />
    );
  return (
    <List
      {...listState}
      groups={[
        { title: t('followerApplicationTitle', { count: applications.length }), rows: applications },
        { title: t('followerInvitationTitle', { count: invitations.length }), rows: invitations },
      ]}
      row={(followerCandidate) => {
        // The group is told by object identity, as `includes` compares references. A copy of an
        // application's row would be taken for an invitation.
        const target = applications.includes(followerCandidate)
          ? 'followerApplicationDetail'
          : 'followerInvitationDetail';
        return (
          <FollowerListItem
            follower={followerCandidate}
            onPress={() => navigator.push(target, { followerCandidate })}
          />
        );
      }}
      empty={empty}
    />
  );
};
