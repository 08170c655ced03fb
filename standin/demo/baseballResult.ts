// Baseball and softball results of demo games, simulated play by play so that all figures agree.
import { boxScoreColumns, getBoxScores } from '../baseball/boxScore.ts';
import type { Play } from '../baseball/replay.ts';
import { nullId, nullString } from '../kit/nullable.ts';
import { createRandom, type Random } from '../kit/random.ts';
import type { Store } from '../kit/store.ts';
import { getScoreboard } from '../scores/scoreboard.ts';
import type { Row } from '../tables.ts';
import type { ResultPlan } from './plan.ts';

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
  const unassigned = [...players];
  const take = (matches: (player: Member) => boolean) =>
    unassigned.splice(Math.max(0, unassigned.findIndex(matches)), 1)[0];
  const regulars = positionPatterns.map((name) =>
    unassigned.some(({ position }) => name.test(position)) ? take(({ position }) => name.test(position)) : undefined,
  );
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
  const getPlace = (i: number) => {
    const position = i < 9 ? i + 1 : i === 9 && replacedInOrder ? DESIGNATED_HITTER : 0;
    const battingAs = position === DESIGNATED_HITTER ? replacedInOrder : position === replacedInOrder ? 0 : position;
    return { position, battingOrder: battingPositions.indexOf(battingAs) + 1 };
  };
  const sortKey = ({ position, battingOrder }: ReturnType<typeof getPlace>) => (position ? battingOrder : 99);
  return players
    .map(({ id: player, name: playerName, number }, i) => ({ player, playerName, number, ...getPlace(i) }))
    .sort((a, b) => sortKey(a) - sortKey(b))
    .map((entry) => store.add('baseballLineups', { teamId: event.teamId, eventId: event.id, ours, ...entry }));
}

type Entry = Row<'baseballLineups'>;
/** One side during the simulation. Players are entry ids. */
function createSide(entries: Entry[], runs: string) {
  const order = entries.filter(({ battingOrder }) => battingOrder).map(({ id }) => id);
  const field = new Map(entries.map(({ id, position }) => [position, id]));
  let turn = 0;
  return {
    entries,
    order,
    field,
    runs: runs.split(' ').map(Number),
    nextBatter: () => order[turn++ % order.length]!,
    fielderAt: (position: number) => field.get(position)!,
  };
}
type Side = ReturnType<typeof createSide>;

/** A pitcher from the bench, or the centre fielder, who changes places with the pitcher. */
function relievePitcher({ entries, order, field, fielderAt }: Side) {
  const bench = entries.find(({ position, battingOrder }) => !position && !battingOrder);
  const out = fielderAt(1);
  const inning = { inning: RELIEF_INNING, outCount: 0, description: '' };
  if (!bench) {
    const centerFielder = fielderAt(8);
    field.set(1, centerFielder).set(8, out);
    return { ...inning, substitutionType: 5, out, in: centerFielder, position: 8 } as const;
  }
  field.set(1, bench.id);
  const slot = order.indexOf(out);
  if (slot >= 0) order[slot] = bench.id;
  return { ...inning, substitutionType: 3, out, in: bench.id, position: 1, battingOrder: slot + 1 } as const;
}

/** Generates the plays of a half inning in which exactly `runs` runs score. */
function simulateHalfInning(random: Random, runs: number, { nextBatter }: Side, { fielderAt }: Side): Play[] {
  const plays: Play[] = [];
  const bases: (number | undefined)[] = [undefined, undefined, undefined, undefined];
  const addPlateAppearance = (result: number, runners: Play['baserunnings'], pitch = 17) => {
    const batter = nextBatter();
    const earlyPitches = Array.from({ length: Math.floor(random.next() * 4) }, () => ({
      pitcher: fielderAt(1),
      result: random.pick([1, 1, 2, 13, 3]),
    }));
    const finalPitches = pitch === 23 ? [1, 1, 1, 1] : pitch === 22 ? [2, 13, 13] : [pitch];
    const pitchings = [
      ...(pitch === 17 ? earlyPitches : []),
      ...finalPitches.map((code) => ({ pitcher: fielderAt(1), result: code })),
    ];
    const batting = { batter, result, ballType: nullId(0), position: nullId(0), location: nullString('') };
    plays.push({ battings: [batting], pitchings, fieldings: [], baserunnings: runners });
    return batter;
  };
  const scoreRunners = () =>
    [3, 2, 1].flatMap((origin) => {
      const runner = bases[origin];
      bases[origin] = undefined;
      return runner ? [{ runner, origin, destination: 0, safe: true, result: 12 }] : [];
    });
  let runsLeft = runs;
  while (runsLeft > 0) {
    const runnersOnBase = bases.filter(Boolean).length;
    if (runnersOnBase + 1 === runsLeft && random.chance(0.3)) {
      const runners = scoreRunners();
      addPlateAppearance(20, runners);
      runsLeft -= runnersOnBase + 1;
    } else if (runnersOnBase) {
      const runners = scoreRunners();
      bases[2] = addPlateAppearance(13, runners);
      runsLeft -= runnersOnBase;
    } else if (random.chance(0.25)) bases[1] = addPlateAppearance(23, [], 23);
    else if (random.chance(0.7)) bases[1] = addPlateAppearance(12, []);
    else bases[2] = addPlateAppearance(13, []);
  }
  for (let out = 0; out < 3; out++) {
    if (!bases[1] && random.chance(0.25))
      bases[1] = random.chance(0.5) ? addPlateAppearance(12, []) : addPlateAppearance(23, [], 23);
    const roll = random.next();
    if (roll < 0.3) addPlateAppearance(22, [], 22);
    else if (roll < 0.65) {
      addPlateAppearance(3, []);
      const thrower = random.pick([4, 5, 6]);
      const fielding = { outRunner: nullId(0) };
      plays.at(-1)!.fieldings = [
        { ...fielding, fielder: fielderAt(thrower), position: nullId(thrower), result: 2 },
        { ...fielding, fielder: fielderAt(3), position: nullId(3), result: 1 },
      ];
    } else {
      addPlateAppearance(1, []);
      const catcher = random.pick([7, 8, 9]);
      plays.at(-1)!.fieldings = [
        { fielder: fielderAt(catcher), position: nullId(catcher), result: 1, outRunner: nullId(0) },
      ];
    }
  }
  return plays;
}

interface BaseballResult extends ResultPlan {
  innings: [string, string];
}
export function addBaseballResult(store: Store, event: Event, result: BaseballResult, players: Member[]) {
  const { teamId, id: eventId, opponentId } = event;
  const { innings, boxScore, useDH = false } = result;
  const [own, opponent] = innings;
  const random = createRandom(event.title + event.startsAt.slice(11));
  // A team that bats second and leads skips its last half inning, which the line score writes as x.
  const batsSecond = own.endsWith('x') || (!opponent.endsWith('x') && random.chance(0.5));
  store.add('baseballGameSettings', { teamId, eventId, half: !batsSecond, useDH });
  // In softball the second baseman stands for any fielder. In baseball it can only be the pitcher.
  const replacedInOrder = useDH ? (store.get('teams', teamId)!.sportId === 6 ? 1 : 4) : undefined;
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
      if (Number.isNaN(batting.runs[i])) continue;
      if (boxScore && i + 1 === RELIEF_INNING)
        store.add('baseballMoves', { eventId, substitution: relievePitcher(fielding) });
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
  if (!margin) return;
  const [winners, losers] = margin > 0 ? [us, them] : [them, us];
  const [best] = getBoxScores(store, eventId)
    .batting.filter(({ playerId }) => winners.entries.some(({ id }) => id === playerId))
    .sort((a, b) => b.RBI - a.RBI);
  const score = store.find('scores', { eventId })!;
  store.update('scores', score, {
    updatedAt: score.updatedAt,
    win: winners.fielderAt(1),
    loss: losers.fielderAt(1),
    gameWinningRBI: best?.playerId,
  });
}

/** Leaves what a scorer would have typed: the innings, the stat lines and the substitutions. */
function replacePlaysByBoxScore(store: Store, eventId: number) {
  const boxScores = getBoxScores(store, eventId);
  const score = store.find('scores', { eventId })!;
  const { periods } = getScoreboard(store, score);
  for (const move of store.where('baseballMoves', { eventId }))
    if (move.substitution) store.update('baseballMoves', move, { box: true });
    else store.remove('baseballMoves', { id: move.id });
  store.update('scores', score, { updatedAt: score.updatedAt, boxScores: periods });
  for (const list of ['batting', 'pitching', 'fielding'] as const)
    for (const row of boxScores[list]) {
      const figures = Object.fromEntries(boxScoreColumns[list].map((name) => [name, row[name as 'id']]));
      store.add('boxScoreRows', { eventId, list, player: row.playerId, figures });
    }
}
