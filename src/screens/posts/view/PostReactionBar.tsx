import { View } from 'react-native';
import type { PostRecord } from '@/api/records';
import { CardActionButton } from '@/components/buttons/CardActionButton';
import { LikeButton } from '@/components/buttons/LikeButton';
import { ReactionCounts } from '@/components/cards/ReactionCounts';
import type { ScreenContext } from '@/navigation/screen';
import { styles } from '@/theme/theme';
import { like, openComments, openLikes, openRespondents } from './postActions';

/** A post's counts and its Like and Comment buttons. */
export function PostReactionBar({ post, ...context }: { post: PostRecord } & ScreenContext) {
  const s = useStyles();
  const { postType, userId, reaction } = post;
  const press = () => like(context, post);
  const comment = () => openComments(context, post);
  const likes = { of: 'likes', count: post.reactionsCount, onPress: () => openLikes(context, post) } as const;
  const voters = { of: 'voters', count: post.votersCount, onPress: () => openRespondents(context, post) } as const;
  const comments = { of: 'comments', count: post.commentsCount, onPress: comment, alignRight: true } as const;
  return (
    <>
      {userId.Valid && <ReactionCounts items={postType === 'poll' ? [likes, voters, comments] : [likes, comments]} />}
      {postType !== 'info' && (
        <View style={s.buttons}>
          <LikeButton liked={!!reaction} handleLike={press} handleUnlike={press} />
          <CardActionButton icon="comment" text="comment" onPress={comment} />
        </View>
      )}
    </>
  );
}

const useStyles = styles((colors) => ({
  buttons: { flexDirection: 'row', justifyContent: 'space-around', borderTopWidth: 1, borderTopColor: colors.divider },
}));
