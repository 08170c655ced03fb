import { ItemRow } from '@/components/rows/ItemRow';
import { type FollowerPerson, pictureOf } from '@/screens/shared/followers/people';

/** The row of a follower or a candidate. */
export const FollowerListItem = ({ follower, onPress }: { follower: FollowerPerson; onPress: () => void }) => (
  <ItemRow
    title={follower.name ?? ''}
    subtitle={follower.label ?? undefined}
    subtitleLines={3}
    icon="person"
    picture={pictureOf(follower)}
    onPress={onPress}
  />
);
