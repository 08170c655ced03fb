/*
 * Shows a follower's page in one of two ways. With an id, the opener's data stands in until the
 * detail query replies, and an administrator can remove the follower after a confirmation. Without
 * an id the opener's data is all there is, so there is neither a query nor a button.
 */
import { FetchFollowerDetailDocument } from '@/api/graphql/operations';
import { Button } from '@/components/buttons/Button';
import { confirm } from '@/components/dialogs/dialogs';
import { t } from '@/i18n/t';
import type { Screen, ScreenProps } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { type FollowerPerson, toFollower } from '@/screens/shared/followers/people';
import { useStore } from '@/store/kit/hooks';
import { useQuery } from '@/store/kit/useQuery';
import { isAdministrator } from '@/store/shared/selectors';
import { FollowerProfile } from './FollowerProfile';

interface Params {
  /** What the opener knows. A push message brings only the id, and a former follower's comment has none. */
  follower: FollowerPerson & { id: number | string | null };
  /** The opener's reload after a removal. */
  handleChange?: () => unknown;
}

export const FollowerDetail: Screen<Params> = (props) => {
  const { follower } = props.route;
  // The choice is made between two components because hooks can't be called conditionally within
  // one. The query and the removal below can thus count on an id that isn't empty.
  return follower.id ? (
    <CurrentFollower id={String(follower.id)} {...props} />
  ) : (
    <FollowerProfile follower={follower} />
  );
};

function CurrentFollower({ id, actions, route }: ScreenProps<Params> & { id: string }) {
  const isAdmin = useStore(isAdministrator);
  const query = useQuery(FetchFollowerDetailDocument, { id });
  const { save } = useSave({
    keys: ['follower'],
    send: () => actions.removeFollower(id),
    onSaved: route.handleChange,
  });
  const { data } = query;
  // Before a reply the opener's person is passed on, and a reply with a person replaces it. A
  // reply of null is passed on as null, which the profile shows as not found.
  return (
    <FollowerProfile follower={data ? data.getFollower && toFollower(data.getFollower) : route.follower} query={query}>
      {isAdmin && (
        <Button
          type="flat"
          danger
          text="followerDetail.primaryButtonText"
          onPress={() => confirm(t('followerDetail.confirmation'), save, { danger: true })}
        />
      )}
    </FollowerProfile>
  );
}
