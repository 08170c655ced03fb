// Results of demo games, stored as single plays and goals so that the stats have something to count.
import type { Play } from '../baseball/replay.ts';
import { nullId, nullString } from '../kit/nullable.ts';
import { createRandom, type Random } from '../kit/random.ts';
import type { Store } from '../kit/store.ts';
import type { Row } from '../tables.ts';
import { isIndividualSport } from '../teams/sports.ts';
import { addFootballDetails } from './footballDetails.ts';
import { addPeriodResult } from './periodResults.ts';
import type { ResultPlan } from './plan.ts';

type Event = Row<'events'>;
type Member = Row<'members'>;

const FUTSAL = 2;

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
function addLineups(store: Store, { id: eventId, teamId, opponentId }: Event, players: Member[]) {
  const common = (i: number, position: number) => ({ teamId, eventId, battingOrder: i < 9 ? i + 1 : 0, position });
  const ours = assignPositions(players).map(({ player: { id, name, number }, position }, i) =>
    store.add('baseballLineups', { ...common(i, position), ours: true, player: id, playerName: name, number }),
  );
  const theirs = store
    .where('opponentMembers', { opponentId })
    .map(({ id, name, number }, i) =>
      store.add('baseballLineups', { ...common(i, i < 9 ? i + 1 : 0), player: id, playerName: name, number }),
    );
  return { ours, theirs };
}

type Entry = Row<'baseballLineups'>;
/** Generates the plays of a half inning in which exactly `runs` runs score. */
function simulateHalfInning(random: Random, runs: number, nextBatter: () => Entry, field: Entry[]): Play[] {
  const plays: Play[] = [];
  const fielderAt = (position: number) => field.find((entry) => entry.position === position)!.id;
  const bases: (number | undefined)[] = [undefined, undefined, undefined, undefined];
  const addPlateAppearance = (result: number, runners: Play['baserunnings'], pitch = 17) => {
    const batter = nextBatter().id;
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

function addBaseballResult(store: Store, event: Event, [own, opponent]: [string, string], players: Member[]) {
  const eventId = event.id;
  const random = createRandom(event.title + event.startsAt.slice(11));
  // A team that bats second and leads skips its last half inning, which the line score writes as x.
  const batsSecond = own.endsWith('x') || (!opponent.endsWith('x') && random.chance(0.5));
  store.add('baseballGameSettings', { teamId: event.teamId, eventId, half: !batsSecond });
  const { ours, theirs } = addLineups(store, event, players);
  const sides = [ours, theirs].map((side, i) => {
    const order = side.filter(({ battingOrder }) => battingOrder);
    const runs = (i ? opponent : own).split(' ').map(Number);
    let turn = 0;
    return { runs, next: () => order[turn++ % order.length]!, field: i ? ours : theirs };
  });
  if (batsSecond) sides.reverse();
  sides[0]!.runs.forEach((_, inning) => {
    for (const { runs, next, field } of sides)
      if (!Number.isNaN(runs[inning]))
        for (const play of simulateHalfInning(random, runs[inning] ?? 0, next, field))
          store.add('baseballMoves', { eventId, play });
  });
  const sum = (line: string) => line.split(' ').reduce((total, runs) => total + (Number(runs) || 0), 0);
  const [winners, losers] = sum(own) > sum(opponent) ? [ours, theirs] : [theirs, ours];
  if (sum(own) === sum(opponent)) return;
  const pitcher = (side: Entry[]) => side.find(({ position }) => position === 1)!.id;
  const score = store.find('scores', { eventId })!;
  store.update('scores', score, {
    updatedAt: score.updatedAt,
    win: pitcher(winners),
    loss: pitcher(losers),
    gameWinningRBI: winners[3]!.id,
  });
}

function addFootballResult(
  store: Store,
  event: Event,
  goals: NonNullable<ResultPlan['goals']>,
  memberByName: (name: string) => Member,
) {
  const { teamId, id: eventId, opponentId } = event;
  const half = store.get('teams', teamId)!.sportId === FUTSAL ? 20 : 45;
  for (const [minute, scorer, assist] of goals) {
    const entry = { teamId, eventId, period: minute > half ? 1 : 0, time: minute > half ? minute - half : minute };
    const scoringMember = scorer ? memberByName(scorer) : undefined;
    const assistingMember = assist ? memberByName(assist) : undefined;
    const ours = {
      goal: scoringMember?.userId,
      goalTeamMemberId: scoringMember?.id,
      assist: assistingMember?.userId,
      assistTeamMemberId: assistingMember?.id,
    };
    store.add('goals', { ...entry, ...(scoringMember ? ours : { opponentGoal: true, opponentId }) });
  }
}

export function addResult(store: Store, event: Event, result: ResultPlan, members: Map<string, Member>) {
  const { teamId, id: eventId } = event;
  const createdAt = new Date(Date.parse(event.endsAt) + 40 * 60_000).toISOString();
  store.add('scores', { teamId, eventId, recap: result.recap, createdAt, updatedAt: createdAt });
  // If fewer than nine are available, members who declined fill the line-up.
  const isGoing = ({ id }: Member) => store.find('attendances', { teamMemberId: id, eventId })?.going;
  const players = [...members.values()].filter(({ memberType, role }) => memberType === 'player' && role !== 'guest');
  const absent = players.filter((memberByName) => isGoing(memberByName) === false);
  const available = players.filter((memberByName) => isGoing(memberByName) !== false);
  const participants = [...available, ...absent.slice(0, Math.max(0, 9 - available.length))];
  // A game of an individual sport has its players instead.
  const listed = isIndividualSport(store.get('teams', teamId)!.sportId) ? [] : participants;
  const lineup = new Map(listed.map(({ id }) => [id, store.add('lineups', { teamId, eventId, teamMemberId: id })]));
  const memberByName = (name: string) => members.get(name)!;
  if (result.innings) addBaseballResult(store, event, result.innings, participants);
  if (result.goals) {
    addFootballResult(store, event, result.goals, memberByName);
    addFootballDetails(store, event, participants, store.get('teams', teamId)!.sportId === FUTSAL);
  }
  if (result.periods) addPeriodResult(store, event, result.periods, participants);
  if (result.mvp) {
    const [name, note] = result.mvp;
    const entry =
      lineup.get(memberByName(name).id) ??
      store.add('lineups', { teamId, eventId, teamMemberId: memberByName(name).id });
    store.add('mvps', { teamId, eventId, playerId: entry.id, note });
  }
}
