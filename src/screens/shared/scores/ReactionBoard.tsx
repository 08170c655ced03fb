import { View } from 'react-native';
import type { ScoreRecord } from '@/api/records';
import { CardActionButton } from '@/components/buttons/CardActionButton';
import { LikeButton } from '@/components/buttons/LikeButton';
import { ReactionCounts } from '@/components/cards/ReactionCounts';
import type { ScreenContext } from '@/navigation/screen';
import { styles } from '@/theme/theme';

interface ReactionBoardProps extends ScreenContext {
  /** A score, or a row of a list of scores. */
  score: Pick<ScoreRecord, 'gameId' | 'liked' | 'likesCount' | 'commentsCount' | 'openCommentsCount'>;
}

/** A score's counts and its Like and Comment buttons. */
export function ReactionBoard({ score, actions, navigator }: ReactionBoardProps) {
  const s = useStyles();
  const { gameId, liked, likesCount, commentsCount = 0, openCommentsCount = 0 } = score;
  const openComments = () => {
    actions.fetchOpenEventComments(gameId);
    actions.fetchScoreComments(gameId);
    actions.fetchEvent(gameId);
    return navigator.push({ name: 'comments', component: 'ScoreComments' }, { gameId });
  };
  const openLikes = () => {
    actions.fetchScoreLikes(gameId);
    return navigator.push({ name: 'likes', component: 'ScoreLikes' }, { gameId });
  };
  return (
    <>
      <ReactionCounts
        items={[
          { of: 'likes', count: likesCount, onPress: openLikes },
          { of: 'comments', count: commentsCount + openCommentsCount, onPress: openComments },
        ]}
      />
      <View style={s.buttons}>
        <LikeButton
          liked={liked}
          handleLike={() => actions.likeScore(score)}
          handleUnlike={() => actions.unlikeScore(score)}
        />
        <CardActionButton icon="comment" text="comment" onPress={openComments} />
      </View>
    </>
  );
}

const useStyles = styles((colors) => ({
  buttons: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingLeft: 16,
    borderTopWidth: 1,
    borderTopColor: colors.divider,
  },
}));
