import type { RunnerMove } from '@/store/baseball/recorder/runners';
import { basePlaces, type Place } from '../field/fieldLayout';

const LEG_MS = 300;
export const END_MS = 400;
export const BALL_MS = 500;

export interface RunnerPath {
  /** The bases that he passes, from where he starts. */
  places: Place[];
  /** What happens to him there. Missing if he stays on the base, or the scorer will be asked about him. */
  end?: 'out' | 'scores';
  /** Milliseconds. */
  runTime: number;
  time: number;
}

const homeRuns = ['homeRun', 'inTheParkHomeRun'];

/** How a move is shown. Home is 0 at both ends. */
export function toRunnerPath({ origin, destination, safe, back }: RunnerMove, play: string): RunnerPath {
  const isAtPlate = !origin && !destination && !homeRuns.includes(play);
  const target = destination || (isAtPlate ? 0 : 4);
  const bases = back
    ? [0, destination]
    : Array.from({ length: Math.max(target - origin, 0) + 1 }, (_, i) => (origin + i) % 4);
  const end = safe === false ? 'out' : safe && !destination ? 'scores' : undefined;
  const runTime = (bases.length - 1) * LEG_MS;
  return { places: bases.map((base) => basePlaces[base]!), end, runTime, time: runTime + (end ? END_MS : 0) };
}

/** How long the whole animation takes. */
export const timeOf = (paths: readonly RunnerPath[], hasBall: boolean) =>
  Math.max(hasBall ? BALL_MS : 0, ...paths.map(({ time }) => time));
