/*
 * Shows a suggested follower with buttons to add or reject them. The route brings the whole
 * candidate, so nothing is loaded here. Adding is sent on the first tap, while rejecting asks for
 * confirmation first.
 */
import { Button } from '@/components/buttons/Button';
import { confirm } from '@/components/dialogs/dialogs';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import type { FollowerCandidate } from '@/screens/shared/followers/people';
import { FollowerProfile } from './FollowerProfile';

/** A suggested follower. */
export const FollowerCandidateDetail: Screen<{ followerCandidate: FollowerCandidate }> = ({ actions, route }) => {
  const candidate = route.followerCandidate;
  // The action takes a list, so the one candidate is wrapped in an array.
  const add = useSave({ keys: ['follower'], send: () => actions.createFollowers([candidate]), closes: 'atOnce' });
  const reject = useSave({
    keys: ['follower'],
    send: () => actions.rejectSuggestedFollower(candidate, { isAnnounced: true }),
    closes: 'atOnce',
  });
  // `reject.save` is handed to the dialog as a function, so the tap itself sends nothing.
  return (
    <FollowerProfile follower={candidate}>
      <Button text="followerSuggest.makeFollowerButton" onPress={add.save} />
      <Button
        type="flat"
        danger
        text="removeSuggestion"
        onPress={() =>
          confirm(t('followerCandidatePage.confirmation', { followerName: candidate.name }), reject.save, {
            danger: true,
          })
        }
      />
    </FollowerProfile>
  );
};
