import type { PostReaction } from '@/api/records';
import { PersonRow } from '@/components/ItemRow';
import { List } from '@/components/List';
import { openMember } from '@/screens/kit/roads/openMember';
import type { ScreenProps } from '@/screens/kit/screen';
import { useStore } from '@/store/kit/use';
import { useOwnPost } from '../useOwnPost';

/** Who likes the post. */
export function PostReactions(props: ScreenProps) {
  const { fetchPostReactions, refreshPostReactions } = props.actions;
  const likes = useStore((s) => s.postReactions);
  useOwnPost(props, fetchPostReactions);
  const row = (person: PostReaction) => (
    <PersonRow person={person} onPress={() => openMember(props, { teamMemberId: person.teamMemberId })} />
  );
  return (
    <List
      of={likes}
      rows={likes.data}
      row={row}
      empty={{ title: 'emptyLikesTitle' }}
      onRefresh={refreshPostReactions}
    />
  );
}
