// Baseball and softball results of demo games, simulated play by play so that all figures agree.
import { boxScoreColumns, getBoxScores } from '../baseball/boxScore.ts';
import type { Play } from '../baseball/situation.ts';
import { nullId, nullString } from '../kit/nullable.ts';
import type { Random } from '../kit/random.ts';
import type { Store } from '../kit/store.ts';
import { getScoreboard } from '../scores/scoreboard.ts';
import type { Row } from '../tables.ts';
import type { ResultPlan } from './plan.ts';
import { randomForGame } from './randomFor.ts';

type Event = Row<'events'>;
type Member = Row<'members'>;

/** In the order of the fielding positions 1 to 9. */
const positionPatterns = [
  /^Pitch|投手/,
  /^Catch|捕手/,
  /^First|一塁/,
  /^Second|二塁/,
  /^Third|三塁/,
  /^Short|遊撃/,
  /^Left|左翼/,
  /^Cent|中堅/,
  /^Right|右翼/,
];
/** Players get their usual position if it is free; the rest fill the gaps, then the bench (position 0). */
function assignPositions(players: Member[]) {
  // Works on a copy, because `take` removes each player it hands out and the caller's list must
  // stay intact.
  const unassigned = [...players];
  // When nobody matches, `findIndex` gives -1, which is raised to 0: the first player left is
  // taken.
  const take = (matches: (player: Member) => boolean) =>
    unassigned.splice(Math.max(0, unassigned.findIndex(matches)), 1)[0];
  // All nine positions look for their usual player before any gap is filled. In a single pass, a
  // filler at first base could use up the only shortstop.
  const regulars = positionPatterns.map((name) =>
    unassigned.some(({ position }) => name.test(position)) ? take(({ position }) => name.test(position)) : undefined,
  );
  // Needs at least nine players, since each remaining gap takes somebody from the list.
  const starters = regulars.map((player, i) => ({ player: player ?? take(() => true)!, position: i + 1 }));
  return [...starters, ...unassigned.map((player) => ({ player, position: 0 }))];
}
/** A usual batting order, by field position. */
const battingPositions = [8, 6, 9, 3, 5, 7, 4, 2, 1];
const DESIGNATED_HITTER = 10;
const RELIEF_INNING = 7;

interface LineupPlan {
  event: Event;
  ours: boolean;
  /** The fielders by position, then the designated hitter, if there is one, and the bench. */
  players: { id: number; name: string; number: string }[];
  /** The position of the fielder for whom the designated hitter bats. */
  replacedInOrder?: number;
}
function addLineup(store: Store, { event, ours, players, replacedInOrder = 0 }: LineupPlan) {
  // Turns an index in `players` into a fielding position and a batting slot, where 0 means none.
  // With `replacedInOrder` 1, index 0 is the pitcher and gets slot 0, while index 9 becomes the
  // designated hitter and gets the pitcher's slot: `indexOf(1)` is 8, so 9. The centre fielder,
  // position 8, leads off.
  const getPlace = (i: number) => {
    const position = i < 9 ? i + 1 : i === 9 && replacedInOrder ? DESIGNATED_HITTER : 0;
    const battingAs = position === DESIGNATED_HITTER ? replacedInOrder : position === replacedInOrder ? 0 : position;
    return { position, battingOrder: battingPositions.indexOf(battingAs) + 1 };
  };
  // Starters are stored in batting order and the bench last. `createSide` depends on this, as it
  // filters the entries but does not sort them.
  const sortKey = ({ position, battingOrder }: ReturnType<typeof getPlace>) => (position ? battingOrder : 99);
  return players
    .map(({ id: player, name: playerName, number }, i) => ({ player, playerName, number, ...getPlace(i) }))
    .sort((a, b) => sortKey(a) - sortKey(b))
    .map((entry) => store.add('baseballLineups', { teamId: event.teamId, eventId: event.id, ours, ...entry }));
}

type Entry = Row<'baseballLineups'>;
/** One side during the simulation. Players are entry ids. */
function createSide(entries: Entry[], runs: string) {
  // Entries with slot 0 do not bat: the bench, and the fielder whom the designated hitter
  // replaces.
  const order = entries.filter(({ battingOrder }) => battingOrder).map(({ id }) => id);
  // Holds who fields where at the moment, whereas `entries` keeps the starting positions. Bench
  // players overwrite one another under key 0, which is not looked up.
  const field = new Map(entries.map(({ id, position }) => [position, id]));
  let turn = 0;
  return {
    entries,
    order,
    field,
    runs: runs.split(' ').map(Number),
    // `turn` lives as long as the side, so each inning resumes with the batter after the last one,
    // and the order wraps round.
    nextBatter: () => order[turn++ % order.length]!,
    fielderAt: (position: number) => field.get(position)!,
  };
}
type Side = ReturnType<typeof createSide>;

/** A pitcher from the bench, or the centre fielder, who changes places with the pitcher. */
function relievePitcher({ entries, order, field, fielderAt }: Side) {
  // The designated hitter is no candidate, having a position and a batting slot.
  const bench = entries.find(({ position, battingOrder }) => !position && !battingOrder);
  const out = fielderAt(1);
  const inning = { inning: RELIEF_INNING, outCount: 0, description: '' };
  if (!bench) {
    const centerFielder = fielderAt(8);
    // Both players keep their places in the batting order, so only the field changes.
    field.set(1, centerFielder).set(8, out);
    return { ...inning, substitutionType: 5, out, in: centerFielder, position: 8 } as const;
  }
  field.set(1, bench.id);
  // When a designated hitter bats for the pitcher, the slot is -1: the order stays as it is and
  // the move records batting order 0.
  const slot = order.indexOf(out);
  if (slot >= 0) order[slot] = bench.id;
  return { ...inning, substitutionType: 3, out, in: bench.id, position: 1, battingOrder: slot + 1 } as const;
}

const { fly, groundOut, single, double, triple, homeRun, walk, hitByPitch, strikeout, sacrificeFly, bunt, error } = {
  ...{ fly: 1, groundOut: 3, sacrificeFly: 4, bunt: 5, single: 12, double: 13, triple: 14, error: 16 },
  ...{ homeRun: 20, hitByPitch: 21, strikeout: 22, walk: 23 },
};
const BALL = 1;
const IN_PLAY = 17;
/** The pitches that end a plate appearance; by default a ball in play, after up to three others. */
const lastPitches: Partial<Record<number, number[]>> = {
  [walk]: [BALL, BALL, BALL, BALL],
  [strikeout]: [2, 13, 13],
  [hitByPitch]: [4],
};

/** Generates the plays of a half inning in which exactly `runs` runs score. */
function simulateHalfInning(random: Random, runs: number, { nextBatter }: Side, { fielderAt }: Side): Play[] {
  const plays: Play[] = [];
  // Indexed by base number. Index 0 stays empty, so counting the filled places gives the number of
  // runners.
  const bases: (number | undefined)[] = [undefined, undefined, undefined, undefined];
  const pitch = (result: number) => ({ pitcher: fielderAt(1), result });
  const field = (position: number, result: number, outRunner = 0) => ({
    ...{ fielder: fielderAt(position), position: nullId(position) },
    ...{ result, outRunner: nullId(outRunner) },
  });
  // Returns the batter so that the caller can put him on a base. The runners passed in have been
  // moved by then, as arguments are evaluated before the call, so the batter cannot be swept along
  // with them.
  const addPlateAppearance = (
    result: number,
    baserunnings: Play['baserunnings'] = [],
    fieldings: Play['fieldings'] = [],
  ) => {
    const batter = nextBatter();
    const earlyPitches = Array.from({ length: Math.floor(random.next() * 4) }, () =>
      random.pick([BALL, BALL, 2, 13, 3]),
    );
    const pitchings = (lastPitches[result] ?? [...earlyPitches, IN_PLAY]).map(pitch);
    const batting = { batter, result, ballType: nullId(0), position: nullId(0), location: nullString('') };
    plays.push({ battings: [batting], pitchings, fieldings, baserunnings });
    return batter;
  };
  /** Without a destination the runner scores. */
  const moveRunner = (origin: number, destination = 0, result = 12) => {
    // The origin is emptied before the destination is filled, which must be free or its runner
    // would be lost.
    const runner = bases[origin]!;
    bases[origin] = undefined;
    if (destination) bases[destination] = runner;
    return { runner, origin, destination, safe: true, result };
  };
  // The lead runner goes first.
  const scoreRunners = () => [3, 2, 1].filter((base) => bases[base]).map((base) => moveRunner(base));
  // First base must be empty, or its runner would be overwritten. It also means that a walk forces
  // nobody on, so no run scores here.
  const reachFirst = () => {
    const result = random.pick([single, single, single, single, walk, walk, walk, hitByPitch, error]);
    bases[1] = addPlateAppearance(result, [], result === error ? [field(random.pick([4, 5, 6]), 3)] : []);
  };
  // Everyone on base scores and the batter stops at second or third, so the runs equal the runners
  // there were before the hit.
  const hitForExtraBases = () => {
    const base = random.chance(0.2) ? 3 : 2;
    bases[base] = addPlateAppearance(base === 3 ? triple : double, scoreRunners());
  };
  /** A stolen base, or an out. */
  const steal = () => {
    // Needs a runner on first and an empty second base. The result tells the caller whether an out
    // was made.
    const isCaught = random.chance(0.3);
    const runner = bases[1]!;
    const run = isCaught ? { ...moveRunner(1, 0, 2), safe: false } : moveRunner(1, 2, 9);
    const fieldings = isCaught ? [field(2, 2), field(6, 1, runner)] : [];
    plays.push({ battings: [], pitchings: [pitch(BALL)], fieldings, baserunnings: [run] });
    return isCaught;
  };

  let outs = 0;
  // Scores all the runs before the third out. The runners never outnumber `runsLeft`, so bringing
  // all of them in cannot overshoot. For 2 runs, a double leaves one runner; then a home run
  // scores both, or a single scores one and leaves its batter to be driven in next.
  for (let runsLeft = runs; runsLeft > 0; ) {
    const runners = bases.filter(Boolean).length;
    // A home run adds the batter's own run, so it is allowed only when runners plus one is exactly
    // what is left.
    if (runners + 1 === runsLeft && random.chance(0.2)) {
      addPlateAppearance(homeRun, scoreRunners());
      runsLeft = 0;
    } else if (bases[3] && runners === 1 && outs < 2 && random.chance(0.5)) {
      // Needs fewer than two outs, since no run counts on a fly caught for the third out.
      addPlateAppearance(sacrificeFly, scoreRunners(), [field(random.pick([7, 8, 9]), 1)]);
      outs++;
      runsLeft--;
    } else if (runners) {
      // A single scores them too, but mostly from second and third base.
      if (!bases[1] && random.chance(0.7)) bases[1] = addPlateAppearance(single, scoreRunners());
      else hitForExtraBases();
      // Uses the count from before the hit; the batter now on base has not scored.
      runsLeft -= runners;
    } else if (random.chance(0.6)) reachFirst();
    else hitForExtraBases();
  }
  // Fills up the outs without a run; one or two may already come from sacrifice flies. Runners
  // still on base are left there.
  for (; outs < 3; outs++) {
    if (!bases[1] && random.chance(0.25)) reachFirst();
    // A caught runner is the out of this round, so `continue` counts it. After a successful steal
    // the batter still has to make the out.
    if (bases[1] && !bases[2] && random.chance(0.25) && steal()) continue;
    const canBunt = bases[1] && !bases[2] && outs < 2;
    const roll = random.next();
    // Where no bunt is possible, its share goes to the strikeout: a roll of 0.1 is a bunt with a
    // runner on first alone, but a strikeout with empty bases.
    if (canBunt && roll < 0.15) addPlateAppearance(bunt, [moveRunner(1, 2)], [field(1, 2), field(3, 1)]);
    else if (roll < 0.35) addPlateAppearance(strikeout);
    else if (roll < 0.7) addPlateAppearance(groundOut, [], [field(random.pick([4, 5, 6]), 2), field(3, 1)]);
    else addPlateAppearance(fly, [], [field(random.pick([7, 8, 9]), 1)]);
  }
  return plays;
}

/**
 * Our line score and the opponent's, with runs per inning separated by spaces, such as "0 2 x".
 */
interface BaseballResult extends ResultPlan {
  innings: [string, string];
}
/**
 * Expects a `scores` row for the event and enough players on both sides: nine, or ten with a
 * designated hitter. The plays are stored first, then the credited players are derived from them,
 * and only then may a box score replace them.
 */
export function addBaseballResult(store: Store, event: Event, result: BaseballResult, players: Member[]) {
  const { teamId, id: eventId, opponentId } = event;
  const { innings, boxScore, useDH = false } = result;
  const [own, opponent] = innings;
  const random = randomForGame(event);
  // A team that bats second and leads skips its last half inning, which the line score writes as x.
  const batsSecond = own.endsWith('x') || (!opponent.endsWith('x') && random.chance(0.5));
  store.add('baseballGameSettings', { teamId, eventId, half: !batsSecond, useDH });
  // In softball the second baseman stands for any fielder. In baseball it can only be the pitcher.
  const replacedInOrder = useDH ? (store.get('teams', teamId)!.sportId === 6 ? 1 : 4) : undefined;
  // Only the order matters from here on: `addLineup` derives the positions again from the index.
  // The opponents are taken in stored order.
  const starters = assignPositions(players).map(({ player }) => player);
  const opponents = store.where('opponentMembers', { opponentId });
  const us = createSide(addLineup(store, { event, ours: true, players: starters, replacedInOrder }), own);
  const them = createSide(addLineup(store, { event, ours: false, players: opponents, replacedInOrder }), opponent);

  const [first, second] = batsSecond ? [them, us] : [us, them];
  for (const [i, runs] of first.runs.entries())
    for (const [batting, fielding] of [
      [first, second],
      [second, first],
    ] as const) {
      // An "x" was parsed to NaN, and that half inning was not played.
      if (Number.isNaN(batting.runs[i])) continue;
      // Stored ahead of the half inning's plays, so that the new pitcher is in place when they
      // begin. Both sides change pitchers, each before it first fields in that inning.
      if (boxScore && i + 1 === RELIEF_INNING)
        store.add('baseballMoves', { eventId, substitution: relievePitcher(fielding) });
      // An inning missing from the second side's line counts as played without runs, unlike an
      // "x".
      const halfRuns = batting === first ? runs : (batting.runs[i] ?? 0);
      for (const play of simulateHalfInning(random, halfRuns, batting, fielding))
        store.add('baseballMoves', { eventId, play });
    }
  addResultPlayers(store, eventId, us, them);
  if (boxScore) replacePlaysByBoxScore(store, eventId);
}

function addResultPlayers(store: Store, eventId: number, us: Side, them: Side) {
  const sumRuns = ({ runs }: Side) => runs.reduce((total, inning) => total + (inning || 0), 0);
  const margin = sumRuns(us) - sumRuns(them);
  // A tie has no winning or losing pitcher, so the score row stays untouched.
  if (!margin) return;
  const [winners, losers] = margin > 0 ? [us, them] : [them, us];
  const [best] = getBoxScores(store, eventId)
    .batting.filter(({ playerId }) => winners.entries.some(({ id }) => id === playerId))
    .sort((a, b) => b.RBI - a.RBI);
  const score = store.find('scores', { eventId })!;
  // Reads the starting positions, while `fielderAt(1)` gives the pitcher at the end. They differ
  // only after a relief.
  const starterOf = ({ entries }: Side) => entries.find(({ position }) => position === 1)!.id;
  const closer = winners.fielderAt(1);
  // The save goes to a winning reliever when the margin is at most three: 5 to 3 gives one, 7 to 2
  // gives 0.
  store.update('scores', score, {
    updatedAt: score.updatedAt,
    win: starterOf(winners),
    loss: starterOf(losers),
    save: closer !== starterOf(winners) && Math.abs(margin) <= 3 ? closer : 0,
    gameWinningRBI: best?.playerId,
  });
}

/** Leaves what a scorer would have typed: the innings, the stat lines and the substitutions. */
function replacePlaysByBoxScore(store: Store, eventId: number) {
  // The figures and the innings must be read before the loop below removes the plays that they are
  // computed from.
  const boxScores = getBoxScores(store, eventId);
  const score = store.find('scores', { eventId })!;
  const { periods } = getScoreboard(store, score);
  for (const move of store.where('baseballMoves', { eventId }))
    if (move.substitution) store.update('baseballMoves', move, { box: true });
    else store.remove('baseballMoves', { id: move.id });
  store.update('scores', score, { updatedAt: score.updatedAt, boxScores: periods });
  for (const list of ['batting', 'pitching', 'fielding'] as const)
    for (const row of boxScores[list]) {
      // Keeps only the columns of this list. The cast merely satisfies the type checker; `name` is
      // still the real column.
      const figures = Object.fromEntries(boxScoreColumns[list].map((name) => [name, row[name as 'id']]));
      store.add('boxScoreRows', { eventId, list, player: row.playerId, figures });
    }
}
