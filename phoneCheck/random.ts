import { createHash } from 'node:crypto';

/** Like `Math.random`, but the same seed gives the same numbers. */
export function createRandom(seed: number) {
  let count = 0;
  return () => createHash('sha256').update(`${seed} ${count++}`).digest().readUInt32BE() / 2 ** 32;
}
