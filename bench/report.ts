import type { Bench } from './phone.ts';

/** Takes a measurement and returns its lines of the report. */
export type Figure = (bench: Bench) => Promise<string[]>;

export const median = (numbers: number[]) => numbers.toSorted((a, b) => a - b)[numbers.length >> 1]!;
export const ms = (time: number) => `${Math.round(time)} ms`;
export const aim = (value: number, limit: number) => `(aim ${limit})${value > limit ? ' MISSED' : ''}`;

/** Compares the medians. The aim is at most twice the floor. */
export function compareTimes(appTimes: number[], floorTimes: number[]) {
  const [app, floor] = [median(appTimes), median(floorTimes)];
  return `${ms(app)}, ${(app / floor).toFixed(2)} times the floor's ${ms(floor)} ${aim(app / floor, 2)}`;
}

/** Measures app and floor in turns, so that a change in the machine's load affects both. */
export async function inTurns<T>(runs: number, measureApp: () => Promise<T>, measureFloor: () => Promise<T>) {
  const results = { app: [] as T[], floor: [] as T[] };
  for (let run = 0; run < runs; run++) {
    results.app.push(await measureApp());
    results.floor.push(await measureFloor());
  }
  return results;
}
