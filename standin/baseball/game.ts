// Reads a baseball or softball game from the store. A "move" is a play, a substitution or the end of a half inning.
import type { Store } from '../kit/store.ts';
import { type Game, type LineupEntry, type Move, replay } from './replay.ts';

export const getLineup = (store: Store, eventId: number, ours: boolean): LineupEntry[] =>
  store.where('baseballLineups', { eventId }).filter((entry) => entry.ours === ours);
/** Our team bats in the bottom halves, unless the game's settings say otherwise. */
export const batsSecond = (store: Store, eventId: number) => !store.find('baseballGameSettings', { eventId })?.half;

const getRecordedMoves = (store: Store, eventId: number) =>
  store.where('baseballMoves', { eventId }).filter(({ box }) => !box);
/** The game's undo history: the moves in effect, and those that can be redone. */
export const getMoveHistory = (store: Store, eventId: number) => ({
  done: getRecordedMoves(store, eventId).filter(({ undone }) => !undone),
  undone: getRecordedMoves(store, eventId).filter(({ undone }) => undone),
});

export function loadGame(store: Store, eventId: number, upToMoveId?: number): Game {
  const ours = getLineup(store, eventId, true);
  const theirs = getLineup(store, eventId, false);
  const [top, bottom] = batsSecond(store, eventId) ? [theirs, ours] : [ours, theirs];
  const { done } = getMoveHistory(store, eventId);
  const moves: Move[] = upToMoveId === undefined ? done : done.filter(({ id }) => id <= upToMoveId);
  return { top, bottom, tiebreaker: store.where('tiebreakers', { eventId }).at(-1), moves };
}
export const getSituation = (store: Store, eventId: number, upToMoveId?: number) =>
  replay(loadGame(store, eventId, upToMoveId));
export const removePlays = (store: Store, eventId: number) => {
  store.remove('baseballMoves', { eventId });
  store.remove('tiebreakers', { eventId });
};
