/*
 * Remembers the results of each game as their counts, so that a result can be told from one that
 * somebody else entered. Callers add results with `knowResult` and ask with `isKnownResult`, and
 * both compare by content.
 */
import { isSame } from '../kit/merge';
import { set, slice } from '../kit/slice';
import type { RootState } from '../kit/types';
import { type Counts, countsIn, type Result } from './twoResults';

/** The results that this phone has shown or sent, by game. Any other one is somebody else's. */
type KnownResults = Readonly<Record<number, readonly Counts[]>>;

const isKnownIn = (s: KnownResults, gameId: number, result: Result) =>
  !!s[gameId]?.some((it) => isSame(it, countsIn(result)));

const knownResults = slice('knownResults', (): KnownResults => ({}), {
  // A known result returns the same state object, so repeats neither lengthen the list nor change
  // the state.
  KNOW: (s, { gameId, result }: { gameId: number; result: Result }) =>
    isKnownIn(s, gameId, result) ? s : set(s, { [gameId]: [...(s[gameId] ?? []), countsIn(result)] }),
});

export { knownResults as knownResultsSlice };
export const knowResult = (gameId: number, result: Result) => knownResults.KNOW({ gameId, result, isOfRequest: true });

export const isKnownResult = (s: RootState, gameId: number, result: Result) =>
  isKnownIn(s.knownResults, gameId, result);
