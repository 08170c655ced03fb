/*
 * Puts a score's like and comment counts above the buttons for both. The counts lead to the lists
 * of likes and comments, and the buttons pass the score to the actions or open the comments.
 */
import type { ScoreRecord } from '@/api/records';
import { ReactionButtons } from '@/components/cards/ReactionButtons';
import { ReactionCounts } from '@/components/cards/ReactionCounts';
import type { ScreenContext } from '@/navigation/screen';

interface ReactionBoardProps extends ScreenContext {
  /** A score, or a row of a list of scores. */
  score: Pick<ScoreRecord, 'gameId' | 'liked' | 'likesCount' | 'commentsCount' | 'openCommentsCount'>;
}

/** A score's counts and its Like and Comment buttons. */
export function ReactionBoard({ score, actions, navigator }: ReactionBoardProps) {
  // The two comment counts are added up below, so a missing one must be 0: 2 + undefined would be
  // shown as NaN.
  const { gameId, liked, likesCount, commentsCount = 0, openCommentsCount = 0 } = score;
  // Shared by the comment count and the Comment button, which lead to the same screen.
  const openComments = () => navigator.push('scoreComments', { gameId });
  const openLikes = () => navigator.push('scoreLikes', { gameId });
  return (
    <>
      <ReactionCounts
        items={[
          { of: 'likes', count: likesCount, onPress: openLikes },
          { of: 'comments', count: commentsCount + openCommentsCount, onPress: openComments },
        ]}
      />
      <ReactionButtons
        liked={!!liked}
        onLike={() => actions.likeScore(score)}
        onUnlike={() => actions.unlikeScore(score)}
        onComment={openComments}
      />
    </>
  );
}
