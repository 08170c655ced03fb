import type { BaseballScoreFields } from '@/api/records';
import { askForReview } from '@/platform/storeReview';
import type { RootState } from '@/store/kit/types';

type ResultPlayers = Partial<Pick<BaseballScoreFields, 'win' | 'loss' | 'save' | 'gameWinningRBI'>>;

/** A score counts as complete once a result player is chosen. */
const isScoreCreated = ({ win, loss, save, gameWinningRBI }: ResultPlayers) =>
  [win, loss, save, gameWinningRBI].some((player) => player?.Valid);

/** Call this when a game's score has been saved. It may ask for a store review. */
export function incrementCreatedScoreAction(
  { scores, currentTeam, auth, ...state }: Pick<RootState, 'score' | 'scores' | 'currentTeam' | 'auth'>,
  kind: 'boxScore' | 'playByPlay',
  score = state.score.data,
) {
  if (!score) return;
  const { usRun = 0, opponentRun = 0 } = score;
  const others = scores.data.flatMap((season) => season.scores).filter(({ id }) => id !== score.id);
  const createdCount = [score, ...others].filter(isScoreCreated).length;
  void askForReview('updatedScore', {
    screen: 'score',
    component: `updatedScore-${kind}`,
    team: currentTeam,
    user: auth.user ?? {},
    isGoodTime: (count) => (usRun > opponentRun && isScoreCreated(score)) || count > 1 || createdCount > 1,
  });
}
