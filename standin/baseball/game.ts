// A baseball or softball game as the store holds it.
import type { Store } from '../kit/store.ts';
import { type Entry, type Game, type Move, replay } from './replay.ts';

export const entriesOf = (store: Store, eventId: number, ours: boolean): Entry[] =>
  store.where('baseballLineups', { eventId }).filter((entry) => entry.ours === ours);
/** Our team bats in the bottom halves, unless the game's settings say otherwise. */
export const isLatter = (store: Store, eventId: number) => !store.find('baseballGameSettings', { eventId })?.half;

const recorded = (store: Store, eventId: number) => store.where('baseballMoves', { eventId }).filter(({ box }) => !box);
/** The moves up to the head of the record, and those taken back. */
export const record = (store: Store, eventId: number) => ({
  done: recorded(store, eventId).filter(({ undone }) => !undone),
  undone: recorded(store, eventId).filter(({ undone }) => undone),
});

export function gameOf(store: Store, eventId: number, upTo?: number): Game {
  const ours = entriesOf(store, eventId, true);
  const theirs = entriesOf(store, eventId, false);
  const [top, bottom] = isLatter(store, eventId) ? [theirs, ours] : [ours, theirs];
  const { done } = record(store, eventId);
  const moves: Move[] = upTo === undefined ? done : done.filter(({ id }) => id <= upTo);
  return { top, bottom, tiebreaker: store.where('tiebreakers', { eventId }).at(-1), moves };
}
export const situationOf = (store: Store, eventId: number, upTo?: number) => replay(gameOf(store, eventId, upTo));
export const forgetPlays = (store: Store, eventId: number) => {
  store.remove('baseballMoves', { eventId });
  store.remove('tiebreakers', { eventId });
};
