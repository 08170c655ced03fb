// Results of demo games, told entry by entry, so that statistics have something to count.
import type { Play } from '../baseball/replay.ts';
import { type Dice, dice } from '../kit/dice.ts';
import type { Store } from '../kit/store.ts';
import { nullId, nullText } from '../kit/wire.ts';
import { scoreSetting } from '../scores/settings.ts';
import type { Row } from '../tables.ts';
import type { ResultPlan } from './plan.ts';

type Event = Row<'events'>;
type Member = Row<'members'>;

/** By the number of the position, 1 to 9. */
const positions = [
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
/** The usual nine where they are there; others fill the gaps and the bench. */
function arranged(players: Member[]) {
  const rest = [...players];
  const take = (wanted: (player: Member) => boolean) => rest.splice(Math.max(0, rest.findIndex(wanted)), 1)[0];
  const usual = positions.map((name) =>
    rest.some(({ position }) => name.test(position)) ? take(({ position }) => name.test(position)) : undefined,
  );
  const nine = usual.map((player, i) => ({ player: player ?? take(() => true)!, position: i + 1 }));
  return [...nine, ...rest.map((player) => ({ player, position: 0 }))];
}
function addLineups(store: Store, { id: eventId, teamId, opponentId }: Event, players: Member[]) {
  const common = (i: number, position: number) => ({ teamId, eventId, battingOrder: i < 9 ? i + 1 : 0, position });
  const ours = arranged(players).map(({ player: { id, name, number }, position }, i) =>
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
/** One half inning that brings so many runs. */
function half(d: Dice, runs: number, next: () => Entry, field: Entry[]): Play[] {
  const plays: Play[] = [];
  const at = (position: number) => field.find((entry) => entry.position === position)!.id;
  const bases: (number | undefined)[] = [undefined, undefined, undefined, undefined];
  const hit = (result: number, runners: Play['baserunnings'], pitch = 17) => {
    const batter = next().id;
    const thrown = Array.from({ length: Math.floor(d.next() * 4) }, () => ({
      pitcher: at(1),
      result: d.pick([1, 1, 2, 13, 3]),
    }));
    const last = pitch === 23 ? [1, 1, 1, 1] : pitch === 22 ? [2, 13, 13] : [pitch];
    const pitchings = [...(pitch === 17 ? thrown : []), ...last.map((code) => ({ pitcher: at(1), result: code }))];
    const batting = { batter, result, ballType: nullId(0), position: nullId(0), location: nullText('') };
    plays.push({ battings: [batting], pitchings, fieldings: [], baserunnings: runners });
    return batter;
  };
  /** Everybody on base comes home. */
  const home = () =>
    [3, 2, 1].flatMap((origin) => {
      const runner = bases[origin];
      bases[origin] = undefined;
      return runner ? [{ runner, origin, destination: 0, safe: true, result: 12 }] : [];
    });
  let left = runs;
  while (left > 0) {
    const waiting = bases.filter(Boolean).length;
    if (waiting + 1 === left && d.chance(0.3)) {
      const runners = home();
      hit(20, runners);
      left -= waiting + 1;
    } else if (waiting) {
      const runners = home();
      bases[2] = hit(13, runners);
      left -= waiting;
    } else if (d.chance(0.25)) bases[1] = hit(23, [], 23);
    else if (d.chance(0.7)) bases[1] = hit(12, []);
    else bases[2] = hit(13, []);
  }
  for (let out = 0; out < 3; out++) {
    if (!bases[1] && d.chance(0.25)) bases[1] = d.chance(0.5) ? hit(12, []) : hit(23, [], 23);
    const how = d.next();
    if (how < 0.3) hit(22, [], 22);
    else if (how < 0.65) {
      hit(3, []);
      const thrower = d.pick([4, 5, 6]);
      const fielding = { outRunner: nullId(0) };
      plays.at(-1)!.fieldings = [
        { ...fielding, fielder: at(thrower), position: nullId(thrower), result: 2 },
        { ...fielding, fielder: at(3), position: nullId(3), result: 1 },
      ];
    } else {
      hit(1, []);
      const catcher = d.pick([7, 8, 9]);
      plays.at(-1)!.fieldings = [{ fielder: at(catcher), position: nullId(catcher), result: 1, outRunner: nullId(0) }];
    }
  }
  return plays;
}

function baseball(store: Store, event: Event, [own, opponent]: [string, string], players: Member[]) {
  const eventId = event.id;
  const d = dice(event.title + event.startsAt.slice(11));
  // Who leads and bats second needs no last half: it is written as x.
  const second = own.endsWith('x') || (!opponent.endsWith('x') && d.chance(0.5));
  store.add('baseballGameSettings', { teamId: event.teamId, eventId, half: !second });
  const { ours, theirs } = addLineups(store, event, players);
  const sides = [ours, theirs].map((side, i) => {
    const order = side.filter(({ battingOrder }) => battingOrder);
    const runs = (i ? opponent : own).split(' ').map(Number);
    let turn = 0;
    return { runs, next: () => order[turn++ % order.length]!, field: i ? ours : theirs };
  });
  if (second) sides.reverse();
  sides[0]!.runs.forEach((_, inning) => {
    for (const { runs, next, field } of sides)
      if (!Number.isNaN(runs[inning]))
        for (const play of half(d, runs[inning] ?? 0, next, field)) store.add('baseballMoves', { eventId, play });
  });
  const sum = (line: string) => line.split(' ').reduce((total, runs) => total + (Number(runs) || 0), 0);
  const [winners, losers] = sum(own) > sum(opponent) ? [ours, theirs] : [theirs, ours];
  if (sum(own) === sum(opponent)) return;
  const pitcher = (side: Entry[]) => side.find(({ position }) => position === 1)!.id;
  const score = store.find('scores', { eventId })!;
  store.change('scores', score, {
    updatedAt: score.updatedAt,
    win: pitcher(winners),
    loss: pitcher(losers),
    gameWinningRBI: winners[3]!.id,
  });
}

function football(
  store: Store,
  event: Event,
  goals: NonNullable<ResultPlan['goals']>,
  member: (name: string) => Member,
) {
  const { teamId, id: eventId, opponentId } = event;
  for (const [minute, scorer, assist] of goals) {
    const entry = { teamId, eventId, period: minute > 45 ? 1 : 0, time: minute > 45 ? minute - 45 : minute };
    const by = scorer ? member(scorer) : undefined;
    const help = assist ? member(assist) : undefined;
    const ours = { goal: by?.userId, goalTeamMemberId: by?.id, assist: help?.userId, assistTeamMemberId: help?.id };
    store.add('goals', { ...entry, ...(by ? ours : { opponentGoal: true, opponentId }) });
  }
}

function general(store: Store, event: Event, periods: [number, number][], players: Member[]) {
  const { teamId, id: eventId, opponentId } = event;
  const { scoreMethods, statsCriteria } = scoreSetting(store.get('teams', teamId)!.sportId);
  const [method] = scoreMethods;
  const save = statsCriteria.find(({ name }) => name === 'save');
  const d = dice(event.title + event.startsAt.slice(11));
  const [keeper, ...field] = players;
  if (!method) return;
  periods.forEach((goals, i) => {
    const period = i + 1;
    goals.forEach((count, side) => {
      for (let n = 0; n < count + 4; n++) {
        const success = n < count;
        const who = side
          ? { opponentId: opponentId || -1 }
          : { player: field[Math.floor(d.next() ** 1.6 * field.length)]!.id };
        const assist1 = !side && success && d.chance(0.5) ? d.pick(field).id : 0;
        const shot = {
          point: method.point,
          attempts: 1,
          scoreMethod: method.id,
          success,
          time: Math.floor(d.next() * 1800),
        };
        store.add('points', { teamId, eventId, period, ...who, ...shot, assist1 });
      }
    });
    if (save && keeper) {
      const saves = { criterion: save.id, success: 4, failure: goals[1] };
      store.add('stats', { teamId, eventId, period, player: keeper.id, ...saves });
    }
  });
}

export function addResult(store: Store, event: Event, result: ResultPlan, members: Map<string, Member>) {
  const { teamId, id: eventId } = event;
  const createdAt = new Date(Date.parse(event.endsAt) + 40 * 60_000).toISOString();
  store.add('scores', { teamId, eventId, recap: result.recap, createdAt, updatedAt: createdAt });
  // Nine always play, whatever they had answered.
  const answer = ({ id }: Member) => store.find('attendances', { teamMemberId: id, eventId })?.going;
  const players = [...members.values()].filter(({ memberType, role }) => memberType === 'player' && role !== 'guest');
  const staying = players.filter((member) => answer(member) === false);
  const coming = players.filter((member) => answer(member) !== false);
  const came = [...coming, ...staying.slice(0, Math.max(0, 9 - coming.length))];
  const lineup = new Map(came.map(({ id }) => [id, store.add('lineups', { teamId, eventId, teamMemberId: id })]));
  const member = (name: string) => members.get(name)!;
  if (result.innings) baseball(store, event, result.innings, came);
  if (result.goals) football(store, event, result.goals, member);
  if (result.periods) general(store, event, result.periods, came);
  if (result.mvp) {
    const [name, note] = result.mvp;
    const entry =
      lineup.get(member(name).id) ?? store.add('lineups', { teamId, eventId, teamMemberId: member(name).id });
    store.add('mvps', { teamId, eventId, playerId: entry.id, note });
  }
}
