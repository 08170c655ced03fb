// Who has played in a baseball game: where in the batting order, and at which positions.
import type { Store } from '../kit/store.ts';
import { batsSecond, getGameReplay, getLineup, getMoveHistory, getSituation } from './game.ts';
import { getPlace, type LineupEntry, type Situation } from './situation.ts';

export interface Appearance {
  entry: LineupEntry;
  /** 0 for a player who doesn't bat. A substitute has the order of the player whom they replaced. */
  battingOrder: number;
  /** The fielding positions held, in order; 10 is the designated hitter. */
  positions: number[];
  /** The last of them; 0 for a player who isn't in the field. */
  position: number;
  status: 'bench' | 'playing' | 'out';
  /** The position that each change from the box score gave the player, by the change's id. */
  changes: Map<number, number>;
}

/** Changes from the box score, in the order of the game. They may have been entered in any other. */
const getBoxChanges = (store: Store, eventId: number) =>
  store
    .where('baseballMoves', { eventId, box: true })
    .map(({ id, substitution }) => ({ id, ...substitution }))
    .sort((a, b) => (a.inning ?? 0) - (b.inning ?? 0) || (a.outCount ?? 0) - (b.outCount ?? 0));

type BoxChange = ReturnType<typeof getBoxChanges>[number];

/** From the bench, or a fielder who takes over the turns of the designated hitter. */
export const canComeIn = ({ status, battingOrder }: Appearance) =>
  status === 'bench' || (status === 'playing' && !battingOrder);

/** Where the recorded plays have left everybody. */
function toAppearance(entry: LineupEntry, side: Situation['sides'][0], positions: number[] = []): Appearance {
  const { battingOrder, position } = getPlace(side, entry.id);
  const status = side.substitutedOut.has(entry.id) ? 'out' : battingOrder || position ? 'playing' : 'bench';
  return {
    entry,
    battingOrder: battingOrder || entry.battingOrder,
    positions: [...positions],
    position,
    status,
    changes: new Map(),
  };
}

function moveTo(player: Appearance, position: number, { id }: BoxChange) {
  if (position && position !== player.position) player.positions.push(position);
  player.position = position;
  player.changes.set(id, position);
}

function changePositions(mover: Appearance | undefined, other: Appearance | undefined, change: BoxChange) {
  const { position = 0 } = change;
  const vacated = mover?.position ?? 0;
  if (mover) moveTo(mover, position || (other?.position ?? 0), change);
  if (other) moveTo(other, mover ? vacated : position, change);
}

function substitute(incoming: Appearance, outgoing: Appearance | undefined, change: BoxChange) {
  incoming.battingOrder = outgoing?.battingOrder ?? change.battingOrder ?? 0;
  // A fielder who didn't bat so far stays where they are.
  if (incoming.status !== 'playing') moveTo(incoming, outgoing?.position ?? change.position ?? 0, change);
  incoming.status = 'playing';
  if (!outgoing) return;
  outgoing.status = 'out';
  outgoing.position = 0;
}

/**
 * One side's players in the batting order, each substitute after the player whom they replaced, then those who don't
 * bat. With a play's id: as it was after that play, without the changes from the box score.
 */
export const getAppearances = (store: Store, eventId: number, ours: boolean, playId = 0): readonly Appearance[] =>
  store.memoize(`appearances/${eventId}/${ours}/${playId}`, () => findAppearances(store, eventId, ours, playId));

function findAppearances(store: Store, eventId: number, ours: boolean, playId: number): Appearance[] {
  const { situation, positions } = getGameReplay(store, eventId);
  const { sides } = playId ? getSituation(store, eventId, playId) : situation;
  const side = sides[ours === batsSecond(store, eventId) ? 1 : 0];
  const players = new Map(
    getLineup(store, eventId, ours).map((entry) => [entry.id, toAppearance(entry, side, positions.get(entry.id))]),
  );
  const enter = (id: number, battingOrder: number) => {
    const player = players.get(id);
    if (!player) return;
    players.delete(id);
    players.set(id, { ...player, battingOrder });
  };
  for (const { substitution } of getMoveHistory(store, eventId).done)
    if (substitution && substitution.substitutionType !== 5 && players.has(substitution.out ?? 0))
      enter(substitution.in ?? 0, players.get(substitution.out ?? 0)!.battingOrder);

  for (const change of playId ? [] : getBoxChanges(store, eventId)) {
    const [incoming, outgoing] = [players.get(change.in ?? 0), players.get(change.out ?? 0)];
    if (change.substitutionType === 5) changePositions(outgoing, incoming, change);
    else if (incoming && canComeIn(incoming)) {
      // An earlier change may have put somebody else in the place of the player who is named.
      const isReplaced = ({ status, battingOrder }: Appearance) =>
        status === 'playing' && battingOrder > 0 && battingOrder === outgoing?.battingOrder;
      const replaced = outgoing?.status === 'playing' ? outgoing : [...players.values()].find(isReplaced);
      substitute(incoming, replaced, change);
      enter(incoming.entry.id, incoming.battingOrder);
    }
  }
  return [...players.values()].sort((a, b) => (a.battingOrder || 99) - (b.battingOrder || 99));
}
