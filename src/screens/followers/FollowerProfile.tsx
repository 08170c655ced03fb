/*
 * Lays out a person's picture, name, label, bio and buttons, and decides between that page, a
 * spinner and an error. It also compares the person with the one it was opened with: when they
 * turn out to be gone or renamed, it reloads the lists that may still show the old state.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { Text, View } from 'react-native';
import { errors } from '@/api/errors';
import { ProfileHead } from '@/components/cards/ProfileHead';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { Form } from '@/components/layout/Form';
import { type FollowerPerson, pictureOf } from '@/screens/shared/followers/people';
import { refetchFollowerQueries } from '@/store/followers/queries';
import { useAppStore } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';

interface FollowerProfileProps {
  /** Null once the server has said that there is no such person. */
  follower: FollowerPerson | null;
  /** The query that brings `follower` up to date. Until it has, the page shows what its opener knew. */
  query?: { loading: boolean; error?: unknown; refetch: () => unknown };
  /** The buttons. */
  children?: ReactNode;
}

/** The page of a follower or a candidate. */
export function FollowerProfile({ follower, query, children }: FollowerProfileProps) {
  const s = useStyles();
  const { getState } = useAppStore();
  const isGone = !!query && !follower;
  // `useState` keeps the name of the first render. A change from "Rosa Baker" to "Rosa Cole"
  // counts as a rename, but a page opened with only an id has no earlier name, so the first name
  // to arrive doesn't.
  const [nameBefore] = useState(follower?.name);
  const isRenamed = !!nameBefore && follower?.name !== nameBefore;
  const areListsOutdated = isGone || isRenamed;
  // The effect depends on the boolean, not on the name, so further renders of an outdated page
  // don't reload the lists again.
  useEffect(() => {
    if (areListsOutdated)
      void refetchFollowerQueries(getState(), ['followers', 'summary', 'applications', 'invitations']);
  }, [areListsOutdated, getState]);
  // Only a page without a name gives way to the spinner or the full error. With a name it stays in
  // view, and a failure is reported above it. Loading is tested first, so that a retry shows the
  // spinner even if the last error is still set.
  if (query && !follower?.name) {
    if (query.loading) return <LoadingSpinner />;
    if (query.error) return <ErrorView error={query.error} buttonText="retry" handleOnPress={query.refetch} />;
  }
  if (!follower) return <ErrorView error={errors(404)} />;
  return (
    <Form>
      {!!query?.error && !query.loading && <LoadFailedNotice error={query.error} onRetry={query.refetch} />}
      <ProfileHead name={follower.name ?? ''} picture={pictureOf(follower)} detail={follower.label} />
      {follower.bio ? <Text style={s.bio}>{follower.bio}</Text> : null}
      <View style={s.buttons}>{children}</View>
    </Form>
  );
}

const useStyles = styles((colors) => ({
  bio: {
    marginTop: 16,
    padding: 16,
    fontSize: 14,
    lineHeight: 20,
    color: colors.primaryText,
    backgroundColor: colors.content,
  },
  buttons: { gap: 16, paddingTop: 32, paddingHorizontal: 16 },
}));
