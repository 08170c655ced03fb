/*
 * Shows the counts of likes and comments, and of voters for polls, above the Like and Comment
 * buttons. Posts without a valid author have no counts and info posts have no buttons, so the bar
 * can be partly or wholly empty.
 */
import type { PostRecord } from '@/api/records';
import { ReactionButtons } from '@/components/cards/ReactionButtons';
import { ReactionCounts } from '@/components/cards/ReactionCounts';
import type { ScreenContext } from '@/navigation/screen';
import { like, openComments, openLikes, openRespondents } from './postActions';

/** A post's counts and its Like and Comment buttons. */
export function PostReactionBar({ post, ...context }: { post: PostRecord } & ScreenContext) {
  const { postType, userId, reaction } = post;
  // Serves both as onLike and as onUnlike, so the direction is left to like, which gets the whole
  // post.
  const press = () => like(context, post);
  // Shared by the comment count and the Comment button, which therefore lead to the same place.
  const comment = () => openComments(context, post);
  const likes = { of: 'likes', count: post.reactionsCount, onPress: () => openLikes(context, post) } as const;
  const voters = { of: 'voters', count: post.votersCount, onPress: () => openRespondents(context, post) } as const;
  const comments = { of: 'comments', count: post.commentsCount, onPress: comment, alignRight: true } as const;
  return (
    <>
      {userId.Valid && <ReactionCounts items={postType === 'poll' ? [likes, voters, comments] : [likes, comments]} />}
      {postType !== 'info' && (
        <ReactionButtons liked={!!reaction} onLike={press} onUnlike={press} onComment={comment} />
      )}
    </>
  );
}
