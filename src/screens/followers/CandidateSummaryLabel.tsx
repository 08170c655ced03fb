/*
 * Sums up the pending requests and invitations in one row that leads to the full list. The entries
 * come from a query that the parent passes in, while the team's record in the store has its own
 * counts of them. When those counts change and no longer match the entries, the query is fetched
 * again and the parent is told. With no entries, only a failure notice can appear.
 */
import { useEffect, useEffectEvent } from 'react';
import { Text, View } from 'react-native';
import type { FetchFollowerCandidateSummaryQuery } from '@/api/graphql/operations';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { Avatar } from '@/components/icons/Avatar';
import { Icon } from '@/components/icons/Icon';
import { useLateContent } from '@/components/layout/lateContent';
import { Row } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { ListHeading } from '@/screens/shared/followers/ListHeading';
import { pictureOf } from '@/screens/shared/followers/people';
import { useStore } from '@/store/kit/hooks';
import type { Query } from '@/store/kit/useQuery';
import { styles, useTheme } from '@/theme/theme';

interface SummaryProps extends Pick<ScreenContext, 'navigator'> {
  query: Query<FetchFollowerCandidateSummaryQuery>;
  /** The team's record tells of a change that was made elsewhere, such as another administrator's approval. */
  onCountsChanged: () => unknown;
}

/** One row for all pending requests and invitations. */
export function CandidateSummaryLabel({ query, navigator, onCountsChanged }: SummaryProps) {
  const s = useStyles();
  const { hintText } = useTheme();
  const { data, error, loading, refetch } = query;
  const { getFollowerApplications: applications = [], getFollowerInvitations: invitations = [] } = data ?? {};

  // One string gives the effect a single value to compare: 2 requests and 1 invitation make "2/1".
  const counts = useStore(
    ({ currentTeam: team }) => `${team.followerApplicationsCount}/${team.followerInvitationsCount}`,
  );
  // An effect event sees the latest `data` and `loading` without making them dependencies. If they
  // were, counts that kept differing from the lists would start a new fetch after each reply.
  const reloadIfOutdated = useEffectEvent((teamCounts: string) => {
    // Nothing is compared before the first reply or during a load. After that, "2/1" against one
    // request and one invitation starts a fetch.
    if (!data || loading || teamCounts === `${applications.length}/${invitations.length}`) return;
    void refetch();
    onCountsChanged();
  });
  useEffect(() => reloadIfOutdated(counts), [counts]);

  // Requests come before invitations, so the name shown is a requester's if there is one. Three
  // entries leave two in `others`, and the heading adds the first back.
  const [first, ...others] = [...applications, ...invitations];
  useLateContent(!!first);
  // Hidden during a load, so it disappears while a retry runs.
  const notice = !!error && !loading && <LoadFailedNotice error={error} onRetry={refetch} />;
  if (!first) return notice;
  return (
    <>
      <ListHeading title={t('followerCandidateTitle', { count: others.length + 1 })} />
      {notice}
      <Row onPress={() => navigator.push('followerCandidates')}>
        {others[0] ? (
          <View style={s.pair}>
            <View style={s.behind}>
              <Avatar size={32} picture={pictureOf(others[0])} />
            </View>
            <View style={s.front}>
              <Avatar size={32} picture={pictureOf(first)} />
            </View>
          </View>
        ) : (
          <Avatar picture={pictureOf(first)} />
        )}
        <View style={s.texts}>
          <Text numberOfLines={1} style={[s.text, s.name]}>
            {first.name}
          </Text>
          {others.length > 0 && (
            <Text style={s.text}>{t('followerCandidateLabelMore', { candidateCount: others.length })}</Text>
          )}
        </View>
        <Icon name="chevron-right" color={hintText} />
      </Row>
    </>
  );
}

/**
 * Two avatars of 32 share a square of 44, one at the bottom left and one at the top right, so they
 * overlap by 20 each way.
 */
const useStyles = styles((colors) => ({
  pair: { width: 44, height: 44, justifyContent: 'flex-end', marginRight: -4 },
  front: { zIndex: 1, alignSelf: 'flex-start' },
  behind: { position: 'absolute', top: 0, right: 0 },
  texts: { flex: 1, flexDirection: 'row' },
  text: { fontSize: 16, lineHeight: 22, color: colors.primaryText },
  name: { flexShrink: 1 },
}));
