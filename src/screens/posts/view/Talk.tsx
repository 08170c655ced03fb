/*
 * Shows a post's counts above its Like and Comment buttons and connects them to the shared
 * handlers. Counts need a valid author, and the voters' count appears for polls only. Info posts
 * have no buttons.
 */
import { View } from 'react-native';
import type { PostRecord } from '@/api/records';
import { Counts } from '@/components/Counts';
import { LikeButton } from '@/components/LikeButton';
import { QuietButton } from '@/components/QuietButton';
import type { Walker } from '@/screens/kit/screen';
import { styles } from '@/theme/theme';
import { like, openComments, openLikes, openRespondents } from './actions';

/** A post's counts and its Like and Comment buttons. */
export function Talk({ post, ...walker }: { post: PostRecord } & Walker) {
  const s = useStyles();
  const { postType, userId, reaction } = post;
  // One handler does for both directions, because like looks at the post's reaction: with one it
  // sends an empty string, without one 'like'.
  const press = () => like(walker, post);
  const comment = () => openComments(walker, post);
  // The const assertions keep names such as 'likes' as literal types instead of widening them to
  // string.
  const likes = { of: 'likes', count: post.reactionsCount, onPress: () => openLikes(walker, post) } as const;
  const voters = { of: 'voters', count: post.votersCount, onPress: () => openRespondents(walker, post) } as const;
  const comments = { of: 'comments', count: post.commentsCount, onPress: comment, alignRight: true } as const;
  return (
    <>
      {userId.Valid && <Counts items={postType === 'poll' ? [likes, voters, comments] : [likes, comments]} />}
      {postType !== 'info' && (
        <View style={s.buttons}>
          <LikeButton liked={!!reaction} handleLike={press} handleUnlike={press} />
          <QuietButton icon="comment" text="comment" onPress={comment} />
        </View>
      )}
    </>
  );
}

/**
 * The line above the buttons belongs to their row, so it disappears along with them on info posts.
 */
const useStyles = styles((colors) => ({
  buttons: { flexDirection: 'row', justifyContent: 'space-around', borderTopWidth: 1, borderTopColor: colors.divider },
}));
