/*
 * Loads one follow request by its id into the store and shows the applicant's profile with buttons
 * to approve or refuse. The store's slice holds a single record, so the profile is drawn only once
 * `isOwn` holds and the load is done.
 */
import { Button } from '@/components/buttons/Button';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import type { Screen } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useSave } from '@/navigation/useSave';
import { useStore } from '@/store/kit/hooks';
import { FollowerProfile } from './FollowerProfile';

/** A request to follow the team, opened from a notification. */
export const FollowerApplication: Screen<{ applicationId: number }> = ({ actions, navigator, route }) => {
  const { data, loading, loaded, error } = useStore((state) => state.followerApplication);
  const load = () => actions.fetchFollowerApplication(route.applicationId);
  const isOwn = useOwnRecord('followerApplication', route.applicationId, { load });
  // `||` passes over empty strings as well as missing names, so an empty `name` with the user name
  // "kai" gives "kai".
  const applicant = { id: route.applicationId, name: data.name || data.userName || '' };
  // `as const` keeps 'atOnce' a literal type instead of widening it to string.
  const options = { keys: ['followerApplication'], closes: 'atOnce' } as const;
  const approval = useSave({ ...options, send: () => actions.approveFollowerApplication(applicant) });
  const refusal = useSave({ ...options, send: () => actions.disapproveFollowerApplication(applicant) });

  // Must come before the spinner, whose `!loaded` test would also catch a failed first load.
  if (isOwn && error && !loaded)
    return <ErrorView error={error} buttonText="retry" handleOnPress={load} category="error" navigator={navigator} />;
  if (!isOwn || loading || !loaded) return <LoadingSpinner />;
  return (
    <FollowerProfile
      follower={{
        name: data.name,
        label: data.userName && `@${data.userName}`,
        avatarUrl: data.profileImageUrl,
        bio: data.bio,
      }}
    >
      <Button text="approve" onPress={approval.save} />
      <Button type="secondary" text="disapprove" onPress={refusal.save} />
    </FollowerProfile>
  );
};
