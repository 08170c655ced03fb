import type { PostReaction } from '@/api/records';
import { PersonRow } from '@/components/ItemRow';
import { List } from '@/components/List';
import { Spinner } from '@/components/Spinner';
import { openMember } from '@/screens/kit/roads/openMember';
import type { ScreenProps } from '@/screens/kit/screen';
import { useOwnRecord } from '@/screens/kit/useOwnRecord';
import { useStore } from '@/store/kit/use';

/** Who likes the post. */
export function PostReactions(props: ScreenProps<{ postId: number }>) {
  const { actions, route } = props;
  const { postId } = route;
  const likes = useStore((s) => s.postReactions);
  const isOwn = useOwnRecord('postReactions', postId, { load: () => actions.fetchPostReactions(postId) });
  if (!isOwn) return <Spinner />;
  const row = (person: PostReaction) => (
    <PersonRow person={person} onPress={() => openMember(props, { teamMemberId: person.teamMemberId })} />
  );
  return (
    <List
      of={likes}
      rows={likes.data}
      row={row}
      empty={{ title: 'emptyLikesTitle' }}
      onRefresh={() => actions.refreshPostReactions(postId)}
    />
  );
}
