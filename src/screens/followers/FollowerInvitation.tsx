/*
 * Shows one pending invitation, found by its email address, with buttons to send it again or to
 * cancel it. What the opener knew fills the page until the query replies; from then on the reply
 * is shown and also used for both actions. Cancelling asks for a confirmation first, sending again
 * doesn't.
 */
import dayjs from 'dayjs';
import relativeTime from 'dayjs/plugin/relativeTime';
import { Text } from 'react-native';
import { FetchFollowerInvitationDocument } from '@/api/graphql/operations';
import { Button } from '@/components/buttons/Button';
import { confirm } from '@/components/dialogs/dialogs';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { type FollowerCandidate, toCandidate } from '@/screens/shared/followers/people';
import { useQuery } from '@/store/kit/useQuery';
import { styles } from '@/theme/theme';
import { useTimeDependent } from '@/utils/useTimeDependent';
import { FollowerProfile } from './FollowerProfile';

// `fromNow` below comes from this plugin and would not exist on a dayjs object without it.
dayjs.extend(relativeTime);

/** A pending invitation, to be sent again or cancelled. */
export const FollowerInvitation: Screen<{ followerCandidate: FollowerCandidate }> = ({ actions, route }) => {
  const s = useStyles();
  const query = useQuery(FetchFollowerInvitationDocument, { email: route.followerCandidate.email });
  const reply = query.data?.getFollowerInvitation;
  // A missing reply and a reply of null both fall back to the opener's candidate here, so that the
  // hooks below have an object to read. The two are told apart at `reply === null`, where null
  // makes the profile show that the invitation is gone.
  const invitation = reply ? toCandidate(reply) : route.followerCandidate;
  // dayjs reads an undefined date as the current time, which would give a false "ago". The status
  // is therefore shown only where `updatedAt` is set.
  const from = useTimeDependent(() => dayjs(invitation.updatedAt).fromNow());
  const resend = useSave({ keys: ['follower'], send: () => actions.inviteFollowers([invitation]) });
  const cancel = useSave({ keys: ['follower'], send: () => actions.cancelFollowerInvitation(invitation) });
  return (
    <FollowerProfile follower={reply === null ? null : invitation} query={query}>
      {invitation.updatedAt ? <Text style={s.status}>{t('followerInvitation.status', { from })}</Text> : null}
      <Button type="secondary" text="followerInvitation.primaryButtonText" onPress={resend.save} />
      <Button
        type="flat"
        danger
        text="followerInvitation.secondaryButtonText"
        onPress={() => confirm(t('followerInvitation.confirmation'), cancel.save, { danger: true })}
      />
    </FollowerProfile>
  );
};

const useStyles = styles((colors) => ({
  status: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: colors.secondaryText },
}));
