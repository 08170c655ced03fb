import { set, slice } from '../kit/slice';
import type { RootState } from '../kit/types';

/** The games of which something was saved here that may have changed the result, until their event has loaded again. */
interface AwaitedResults {
  gameIds: readonly number[];
}
const initial = (): AwaitedResults => ({ gameIds: [] });

// Not in the event's slice: a form that is continued brings that back as it was when the form was closed.
const awaitedResults = slice('awaitedResults', initial, {
  ADD: (s, { gameId }: { gameId: number }) =>
    s.gameIds.includes(gameId) ? s : set(s, { gameIds: [...s.gameIds, gameId] }),
  REMOVE: (s, { gameId }: { gameId: number }) =>
    s.gameIds.includes(gameId) ? set(s, { gameIds: s.gameIds.filter((id) => id !== gameId) }) : s,
});

export { awaitedResults as awaitedResultsSlice };

/** Something was saved that may have changed this game's result. */
export const awaitResult = (gameId: number) => awaitedResults.ADD({ gameId, isOfRequest: true });
/** The game's event has loaded. */
export const receiveResult = (gameId: number) => awaitedResults.REMOVE({ gameId, isOfRequest: true });
export const awaitsResult = ({ awaitedResults }: RootState, gameId: number) => awaitedResults.gameIds.includes(gameId);
