import type { OpponentMatchScore } from '@/store/opponents/opponentMatchScores';
import type { RecentCreatedFinalScore } from '@/store/scores/recentResults';

type FinalScore = NonNullable<OpponentMatchScore['finalScore'] | RecentCreatedFinalScore['finalScore']>;

/** Our points and the opponent's. Each sport family stores them in different fields. */
export function pointsOf(score: FinalScore): [us: number, opponent: number] {
  if ('usRun' in score) return [score.usRun, score.opponentRun];
  if ('usFullTime' in score) return [score.usFullTime, score.opponentFullTime];
  return [score.us, score.opponent];
}
