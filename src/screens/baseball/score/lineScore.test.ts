/*
 * Checks which mark the last half of a finished game gets, with one table row for each way a game
 * can end. A row holds the innings, the totals with the top side first, whether the last half was
 * played, and the value expected in that half.
 */
import type { Pair, ScorePair } from '@/api/records';
import { withLastHalfMarked } from './lineScore';

/**
 * After these two innings the side that bats second leads 2–1, so each row's last inning decides
 * how the game ends.
 */
const early: ScorePair[] = [
  [1, 2],
  [0, 0],
];

test.each<[string, innings: ScorePair[], totals: Pair, isLastHalfPlayed: boolean, lastHalf: unknown]>([
  ['led before its last turn', [...early, [0, 0]], [1, 2], false, 'X'],
  ['led before its last turn, which has no value', [...early, [0, null]], [1, 2], false, 'X'],
  ['led and batted all the same', [...early, [0, null]], [1, 2], true, 0],
  ['led, batted and scored', [...early, [0, 3]], [1, 5], false, 3],
  ['went ahead with two runs', [...early, [2, 2]], [3, 4], false, '2X'],
  ['won from a tie in an extra inning', [...early, [1, 0], [0, 1]], [2, 3], true, '1X'],
  ['tied', [...early, [1, 0]], [2, 2], false, 0],
  ['lost', [...early, [5, 1]], [6, 3], true, 1],
  ['lost, and its last half was never entered', [...early, [5, null]], [6, 2], false, null],
  ['won by a final score that its innings don’t add up to', [[0, 0]], [1, 4], false, 0],
])('the side that bats second %s', (_, innings, totals, isLastHalfPlayed, lastHalf) => {
  // Nothing but the bottom half of the last inning may change, so the expected innings are the
  // input with that one value replaced.
  const marked = withLastHalfMarked(innings, totals, isLastHalfPlayed);
  expect(marked).toEqual([...innings.slice(0, -1), [innings.at(-1)![0], lastHalf]]);
});
