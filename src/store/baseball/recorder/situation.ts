// Reading the situation before a pitch.
import type { BaseballPitchingRecord, BaseballSituation, SituationPlayer } from '@/api/records';
import { PITCHING_RESULT } from './codes';

/** The fielders by their position: 1 is the pitcher. */
const fielderFields = [
  undefined,
  'pitcher',
  'catcher',
  'firstBaseman',
  'secondBaseman',
  'thirdBaseman',
  'shortstop',
  'leftFielder',
  'centerFielder',
  'rightFielder',
] as const;

const nobody: SituationPlayer = { id: 0 };

export function getFielder(next: BaseballSituation, position: number): SituationPlayer {
  const field = fielderFields[position];
  return field ? next[field] : nobody;
}

/** First base is 1. */
export const getRunner = (next: BaseballSituation, base: number): SituationPlayer =>
  [nobody, next.firstBase, next.secondBase, next.thirdBase][base] ?? nobody;

export const countRunners = (next: BaseballSituation) => [1, 2, 3].filter((base) => getRunner(next, base).id).length;

const balls: readonly number[] = [PITCHING_RESULT.ball, PITCHING_RESULT.intentionalBall];
const strikes: readonly number[] = [PITCHING_RESULT.calledStrike, PITCHING_RESULT.swingingStrike];
const fouls: readonly number[] = [PITCHING_RESULT.foul, PITCHING_RESULT.foulBunt];

/** The server's situation with the pitches that it hasn't got yet. A foul counts only up to two strikes. */
export function withPitches(next: BaseballSituation, pitchings: readonly BaseballPitchingRecord[]): BaseballSituation {
  let { ball, strike } = next;
  for (const { result } of pitchings) {
    if (balls.includes(result)) ball++;
    if (strikes.includes(result) || (fouls.includes(result) && strike < 2)) strike++;
  }
  const own = pitchings.filter(({ pitcher }) => pitcher === next.pitcher.id); // a reliever hasn't thrown the others
  return { ...next, ball, strike, pitchCount: next.pitchCount + own.length };
}
