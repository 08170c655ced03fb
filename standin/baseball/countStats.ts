// What one play adds to the stats of the runners, the pitcher and the fielders.
import type { BaseballFieldingRecord } from '../../src/api/records/index.ts';
import { baserunningCodes, battingCodes, fieldingCodes } from './codes.ts';

/** Adds to a player's stat: count('batting', 12, 'H'). */
export type CountStat = (
  category: 'batting' | 'pitching' | 'fielding',
  player: number,
  stat: string,
  amount?: number,
) => void;

export interface RunnerAdvance {
  runner: number;
  origin: number;
  /** 4 is home, 0 an out. */
  to: number;
  result: number;
}

/** What the app sends no fielding record for: the putout of a strikeout, and the catcher's interference. */
export function countCatcher(count: CountStat, catcher: number, result: number, advances: RunnerAdvance[]) {
  const hasRun = advances.some(({ origin, result: reason }) => !origin && reason);
  const stats = {
    [battingCodes.strikeOut]: hasRun ? [] : ['PO', 'TC'],
    [battingCodes.catcherInterference]: ['E', 'TC', 'CI'],
  };
  for (const stat of stats[result] ?? []) count('fielding', catcher, stat);
}

export function countFielding(count: CountStat, fieldings: BaseballFieldingRecord[]) {
  for (const { fielder, result } of fieldings) {
    const stat = { [fieldingCodes.putout]: 'PO', [fieldingCodes.assist]: 'A', [fieldingCodes.error]: 'E' }[result];
    if (stat) count('fielding', fielder, stat);
    count('fielding', fielder, 'TC');
  }
  // Once a fielder, also for the one in the middle, who has a putout and an assist.
  for (const fielder of new Set(fieldings.map((record) => record.fielder))) {
    const own = fieldings.filter((record) => record.fielder === fielder);
    if (own.some(({ doublePlay }) => doublePlay)) count('fielding', fielder, 'DP');
    if (own.some(({ triplePlay }) => triplePlay)) count('fielding', fielder, 'TP');
  }
}

/** Once a play, however many runners move. None if somebody is out on it. */
export function countPitcherMistakes(
  count: CountStat,
  advances: RunnerAdvance[],
  { pitcher, catcher }: { pitcher: number; catcher: number },
) {
  if (advances.some(({ to }) => !to)) return;
  const has = (...codes: number[]) => advances.some(({ result }) => codes.includes(result));
  const { balk, wildPitch, droppedThirdWildPitch, passedBall, droppedThirdPassedBall } = baserunningCodes;
  if (has(balk)) count('pitching', pitcher, 'BK');
  if (has(wildPitch, droppedThirdWildPitch)) count('pitching', pitcher, 'WP');
  if (has(passedBall, droppedThirdPassedBall)) count('fielding', catcher, 'PB');
}

export function countBaserunning(
  count: CountStat,
  advance: { runner: number; to: number; result: number; pitcher: number; catcher: number },
) {
  const { runner, to, result, pitcher, catcher } = advance;
  const stolen = result === baserunningCodes.stolenBase;
  const caught = result === baserunningCodes.caughtStealing && !to;
  for (const [stat, happened] of [
    ['SB', stolen],
    ['CS', caught],
    ['PIK', result === baserunningCodes.pickedOff],
  ] as const) {
    if (!happened) continue;
    count('batting', runner, stat);
    count('pitching', pitcher, stat);
    count('fielding', catcher, stat);
  }
  if (stolen || caught) count('fielding', catcher, 'SBATT');
}
