/*
 * Shows a follow request straight from the list entry in the route, while a query by email fetches
 * the full record. Both buttons use the same action and differ only in the true or false they
 * send. The answer carries the list entry, not the fetched record.
 */
import { FetchFollowerApplicationDocument } from '@/api/graphql/operations';
import { Button } from '@/components/buttons/Button';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { type FollowerCandidate, toApplicant } from '@/screens/shared/followers/people';
import { useQuery } from '@/store/kit/useQuery';
import { FollowerProfile } from './FollowerProfile';

/** A request to follow the team, opened from the list of candidates. */
export const FollowerApplicationDetail: Screen<{ followerCandidate: FollowerCandidate }> = ({ actions, route }) => {
  const { followerCandidate } = route;
  const query = useQuery(FetchFollowerApplicationDocument, { email: followerCandidate.email });
  const approval = useSave({
    keys: ['follower'],
    send: () => actions.answerFollowerApplication(followerCandidate, true),
  });
  const refusal = useSave({
    keys: ['follower'],
    send: () => actions.answerFollowerApplication(followerCandidate, false),
  });
  // Undefined means no reply yet, so the list entry is shown. A null reply is passed on as null,
  // and a record goes through `toApplicant`.
  const reply = query.data?.getFollowerApplication;
  return (
    <FollowerProfile follower={reply === undefined ? followerCandidate : reply && toApplicant(reply)} query={query}>
      <Button text="followerApplicationDetail.primaryButtonText" onPress={approval.save} />
      <Button type="secondary" text="followerApplicationDetail.secondaryButtonText" onPress={refusal.save} />
    </FollowerProfile>
  );
};
