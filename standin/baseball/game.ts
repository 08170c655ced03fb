// Reads a baseball or softball game from the store. A "move" is a play, a substitution or the end of a half inning.
import type { Store } from '../kit/store.ts';
import { replay } from './replay.ts';
import type { Game, LineupEntry, Move } from './situation.ts';

type Stats = Record<string, number>;

export const getLineup = (store: Store, eventId: number, ours: boolean): LineupEntry[] =>
  store.where('baseballLineups', { eventId }).filter((entry) => entry.ours === ours);
/** Our team bats in the top halves, unless the game's settings say otherwise. */
export const batsSecond = (store: Store, eventId: number) =>
  store.find('baseballGameSettings', { eventId })?.half === false;
/** Nine in baseball and seven in softball, unless the team has set another number. */
export const getInningsPerGame = (store: Store, teamId: number) =>
  store.find('baseballSettings', { teamId })?.inningsPerGame || (store.get('teams', teamId)?.sportId === 6 ? 9 : 7);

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
/** Changes from the box score stay: they belong to the stat lines. */
export function removePlays(store: Store, eventId: number) {
  store.remove('baseballMoves', { eventId, box: false });
  store.remove('tiebreakers', { eventId });
  const score = store.find('scores', { eventId });
  if (score) store.update('scores', score, { runCorrections: [] });
}

/** The final situation, each player's stats and the positions they played. Stats need these many times per request. */
export const getGameReplay = (store: Store, eventId: number) =>
  store.memoize(`baseballReplay/${eventId}`, () => replayWithStats(store, eventId));

function replayWithStats(store: Store, eventId: number) {
  const stats: Record<'batting' | 'pitching' | 'fielding', Map<number, Stats>> = {
    batting: new Map(),
    pitching: new Map(),
    fielding: new Map(),
  };
  const positions = new Map<number, number[]>();
  const trackPositions = (field: number[]) =>
    field.forEach((id, position) => {
      if (id && positions.get(id)?.at(-1) !== position) positions.set(id, [...(positions.get(id) ?? []), position]);
    });
  const game = loadGame(store, eventId);
  const situation = replay(game, {
    count: (category, id, stat, amount = 1) => {
      if (!id) return;
      const playerStats = stats[category].get(id) ?? {};
      playerStats[stat] = (playerStats[stat] ?? 0) + amount;
      stats[category].set(id, playerStats);
    },
    onSituation: ({ sides }) => {
      for (const side of sides) trackPositions(side.field);
    },
  });
  return { situation, statsByCategory: stats, positions, recorded: game.moves.length > 0 };
}
