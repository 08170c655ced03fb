import type { Bench } from './phone.ts';

/** Takes a measurement and returns its lines of the report. */
export type Figure = (bench: Bench) => Promise<string[]>;

export const median = (numbers: number[]) => numbers.toSorted((a, b) => a - b)[numbers.length >> 1]!;
export const ms = (time: number) => `${Math.round(time)} ms`;
export const aim = (value: number, limit: number) => `(aim ${limit})${value > limit ? ' MISSED' : ''}`;

/** Compares the medians. The aim is at most `limit` times the baseline. */
export function compareTimes(appTimes: number[], baselineTimes: number[], limit = 2) {
  const [app, baseline] = [median(appTimes), median(baselineTimes)];
  return `${ms(app)}, ${(app / baseline).toFixed(2)} times the baseline's ${ms(baseline)} ${aim(app / baseline, limit)}`;
}

/** Measures app and baseline in turns, so that a change in the machine's load affects both. */
export async function inTurns<T>(runs: number, measureApp: () => Promise<T>, measureBaseline: () => Promise<T>) {
  const results = { app: [] as T[], baseline: [] as T[] };
  for (let run = 0; run < runs; run++) {
    results.app.push(await measureApp());
    results.baseline.push(await measureBaseline());
  }
  return results;
}
