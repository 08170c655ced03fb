import { View } from 'react-native';
import type { PostRecord } from '@/api/records';
import { Counts } from '@/components/Counts';
import { LikeButton } from '@/components/LikeButton';
import { QuietButton } from '@/components/QuietButton';
import type { Walker } from '@/screens/kit/screen';
import { styles } from '@/theme/theme';
import { like, openComments, openLikes, openRespondents } from './actions';

/** How people answered to a post, and the buttons to answer oneself. */
export function Talk({ post, ...walker }: { post: PostRecord } & Walker) {
  const s = useStyles();
  const { postType, userId, reaction } = post;
  const press = () => like(walker, post);
  const comment = () => openComments(walker, post);
  const likes = { of: 'likes', count: post.reactionsCount, onPress: () => openLikes(walker, post) } as const;
  const voters = { of: 'voters', count: post.votersCount, onPress: () => openRespondents(walker, post) } as const;
  return (
    <>
      {userId.Valid && (
        <View style={s.counts}>
          <Counts items={postType === 'poll' ? [likes, voters] : [likes]} />
          <Counts items={[{ of: 'comments', count: post.commentsCount, onPress: comment }]} />
        </View>
      )}
      {postType !== 'info' && (
        <View style={s.buttons}>
          <View style={s.half}>
            <LikeButton liked={!!reaction} handleLike={press} handleUnlike={press} />
          </View>
          <View style={s.half}>
            <QuietButton icon="comment" text="comment" onPress={comment} />
          </View>
        </View>
      )}
    </>
  );
}

const useStyles = styles((colors) => ({
  counts: { flexDirection: 'row', justifyContent: 'space-between' },
  buttons: { flexDirection: 'row', borderTopWidth: 1, borderTopColor: colors.divider },
  half: { flex: 1, flexDirection: 'row', justifyContent: 'center' },
}));
