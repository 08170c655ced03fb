/*
 * Lists the people behind a post's likes and opens the member whose row is pressed, by
 * `teamMemberId`. The post and its likes are two requests, and the rows wait for the second one
 * only.
 */
import type { PostReaction } from '@/api/records';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { List } from '@/components/lists/List';
import { PersonRow } from '@/components/rows/ItemRow';
import { openMember } from '@/navigation/openers/openMember';
import type { ScreenProps } from '@/navigation/screen';
import { useLoadedRecord, useOwnRecord } from '@/navigation/useOwnRecord';
import { useStore } from '@/store/kit/hooks';

/** Who likes the post. */
export function PostReactions(props: ScreenProps<{ postId: number }>) {
  const { actions, route } = props;
  const { postId } = route;
  const likes = useStore((s) => s.postReactions);
  const loadPost = () => actions.fetchPost(postId);
  useOwnRecord('post', postId, { load: loadPost, refresh: loadPost }); // its card counts them
  const isOwn = useLoadedRecord('postReactions', postId, () => actions.fetchPostReactions(postId));
  // The store has one `postReactions` slice for whichever post is shown, so its rows must not be
  // drawn before it belongs to `postId`.
  if (!isOwn) return <LoadingSpinner />;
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
