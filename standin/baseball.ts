/** A small baseball scorer: the situation is the replay of the plays up to the head. */
import { ni } from './fields.ts';
import { type Call, found, type Router } from './http.ts';
import type { Row, Store } from './store.ts';

const E = 'teams/:teamId/events/:eventId';
/**
 * The order matters: index + 1 is the position number in the lineups, so pitcher is 1 and
 * designatedHitter 10.
 */
const PLACES = [
  'pitcher',
  'catcher',
  'firstBaseman',
  'secondBaseman',
  'thirdBaseman',
  'shortstop',
  'leftFielder',
  'centerFielder',
  'rightFielder',
  'designatedHitter',
];
/**
 * Stands for an empty base or a place that nobody fills.
 */
const nobody = { id: 0 };
/** Where a batter without a record of his own ends: a base, 4 = home, 0 = out. A foul-fly error (19) leaves him at bat. */
const REACHED: Record<number, number> = { 12: 1, 13: 2, 14: 3, 15: 2, 16: 1, 17: 1, 18: 1, 20: 4, 21: 1, 23: 1, 24: 1 };
const BALLS = [1, 5],
  STRIKES = [2, 6, 7, 8, 9, 13, 14],
  FOULS = [3];

/**
 * State between two plays. half is true in the top half. bases[1] to bases[3] hold the ids of
 * runners, 0 when empty, and bases[0] is unused. runs and order are indexed by side, 0 for the one
 * batting in the top half; order holds the index of the next batter, counted from 0.
 */
type Situation = {
  inning: number;
  half: boolean;
  out: number;
  ball: number;
  strike: number;
  pitchCount: Record<number, number>;
  bases: number[];
  runs: [number, number];
  order: [number, number];
};
/**
 * A function, because apply changes the object in place and each replay needs a fresh one.
 */
const start = (): Situation => ({
  inning: 1,
  half: true,
  out: 0,
  ball: 0,
  strike: 0,
  pitchCount: {},
  bases: [0, 0, 0, 0],
  runs: [0, 0],
  order: [0, 0],
});
const side = (s: Situation) => (s.half ? 0 : 1);
/**
 * The new values are computed before any is assigned, so inning still sees the old half. Runs,
 * batting order and pitch counts carry over.
 */
const turn = (s: Situation) =>
  Object.assign(s, {
    inning: s.half ? s.inning : s.inning + 1,
    half: !s.half,
    out: 0,
    ball: 0,
    strike: 0,
    bases: [0, 0, 0, 0],
  });

function apply(s: Situation, play: Row, players: [number, number]) {
  if (play.endHalfInning) return turn(s);
  for (const { pitcher, result } of play.pitchings) {
    s.pitchCount[pitcher] = (s.pitchCount[pitcher] ?? 0) + 1;
    if (BALLS.includes(result)) s.ball++;
    // A foul adds a strike only below two: three fouls in a row leave the count at 2.
    if (STRIKES.includes(result) || (FOULS.includes(result) && s.strike < 2)) s.strike++;
  }
  const batting = play.battings[0];
  // A runner who is safe without a destination has come home (4); one who isn't safe gets 0, an
  // out.
  const moves = play.baserunnings.map((m: Row) => ({ ...m, to: m.safe ? m.destination || 4 : 0 }));
  const done = batting && batting.result !== 19;
  // Without a recorded run from the plate, the result decides: 13 puts the batter on second, and a
  // code missing from REACHED makes an out.
  if (done && !moves.some((m: Row) => m.origin === 0))
    moves.push({ runner: batting.batter, origin: 0, to: REACHED[batting.result] ?? 0 });
  for (const m of moves) if (m.origin) s.bases[m.origin] = 0; // all leave before any arrives
  for (const m of moves)
    if (m.to === 4) s.runs[side(s)]++;
    else if (m.to) s.bases[m.to] = m.runner;
    else s.out++;
  if (done) {
    // Wraps around: with nine batters, index 8 is followed by 0. The size must not be 0, which
    // lastPlay ensures.
    s.order[side(s)] = (s.order[side(s)] + 1) % players[side(s)];
    s.ball = s.strike = 0;
  }
  // Comes last, since turn changes the side to which the runs and the batter above belong.
  return s.out >= 3 ? turn(s) : s;
}

export function baseballPaths(router: Router) {
  const { route } = router;
  const plays = (store: Store, eventId: number) => store.where('plays', { eventId }).sort((a, b) => a.place - b.place);
  // The recording is created on first use. Its head is the id of the latest play that counts, 0
  // before the first.
  const game = ({ store, params: { eventId } }: Call) =>
    store.find('recordings', { eventId }) ?? store.add('recordings', { eventId, head: 0 });
  /** [side in the top half, side in the bottom half], each in batting order. */
  const sides = ({ store, params: { eventId } }: Call) => {
    // first is true when our team bats in the top half. The field lists are the reverse of the
    // batting ones, so one side index gives the batters and the fielders facing them.
    const ours = store.where('lineups', { eventId }),
      theirs = store.where('opponentLineups', { eventId });
    const sorted = (rows: Row[]) => rows.filter((r) => r.battingOrder).sort((a, b) => a.battingOrder - b.battingOrder);
    const first = store.find('baseballGameSettings', { eventId })?.half;
    return {
      all: [...ours, ...theirs],
      bat: (first ? [ours, theirs] : [theirs, ours]).map(sorted),
      field: first ? [theirs, ours] : [ours, theirs],
      us: first ? 0 : 1,
    };
  };
  const player = (rows: Row[], id: number) => {
    const r = rows.find((p) => p.id === id);
    return r ? { ...r, playerId: r.player ?? r.opponentPlayer ?? 0 } : nobody;
  };

  function lastPlay(c: Call) {
    const { all, bat, field, us } = sides(c);
    // A head of 0 matches no play, so at is -1, the slice is empty and the replay stays at the
    // start.
    const list = plays(c.store, c.params.eventId),
      at = list.findIndex((p) => p.id === game(c).head);
    const s = list
      .slice(0, at + 1)
      .reduce((state, play) => apply(state, play, bat.map((b) => b.length || 9) as [number, number]), start());
    const head = list[at],
      fielders = field[side(s)],
      batter = bat[side(s)][s.order[side(s)]];
    const [first, second, third] = [1, 2, 3].map((b) => player(all, s.bases[b]));
    // current describes the recorded play at the head, next the situation after it. The first play
    // has 0 as its prevPlay, the head before any play.
    return {
      current: {
        id: head?.id ?? 0,
        inning: head?.inning ?? 1,
        half: head?.half ?? true,
        prevPlay: ni(head && (list[at - 1]?.id ?? 0)),
        nextPlay: ni(list[at + 1]?.id),
        battingResult: ni(head?.battings?.[0]?.result),
        baserunningResult: ni(head?.baserunnings?.[0]?.result),
        fieldingResult: ni(head?.fieldings?.[0]?.result),
      },
      next: {
        inning: s.inning,
        half: s.half,
        out: s.out,
        ball: s.ball,
        strike: s.strike,
        runs: 0,
        totalRunsUs: s.runs[us],
        totalRunsOpponent: s.runs[1 - us],
        firstBase: first,
        secondBase: second,
        thirdBase: third,
        batter: player(all, batter?.id),
        battingOrder: batter?.battingOrder ?? 1,
        ...Object.fromEntries(
          PLACES.map((name, i) => [name, player(all, fielders.find((f) => f.position === i + 1)?.id ?? 0)]),
        ),
        pitchCount: s.pitchCount[fielders.find((f) => f.position === 1)?.id ?? 0] ?? 0,
      },
    };
  }
  /** Adds a play after the head; one that stood there is replaced. */
  const send = (endHalfInning: boolean) => (c: Call) => {
    // The new play takes its inning and half from the situation before it. With the head at place
    // 4 it gets place 5, and only the old play at 5 is removed; later places stay.
    const { next } = lastPlay(c),
      head = c.store.find('plays', { id: game(c).head }),
      place = (head?.place ?? 0) + 1;
    c.store.remove('plays', { eventId: c.params.eventId, place });
    // The keys after the body win, so a client can't set the place, inning or half itself.
    const play = c.store.add('plays', {
      battings: [],
      pitchings: [],
      fieldings: [],
      baserunnings: [],
      ...c.body,
      eventId: c.params.eventId,
      place,
      inning: next.inning,
      half: next.half,
      endHalfInning,
    });
    game(c).head = play.id;
    return lastPlay(c);
  };
  // Moves the head relative to the play in the path. Undoing the first play gives index -1, so the
  // head becomes 0; redoing from id 0 gives -1 + 1 = 0, the first play.
  const step = (by: number) => (c: Call) => {
    const list = plays(c.store, c.params.eventId),
      at = list.findIndex((p) => p.id === c.params.playId) + by;
    game(c).head = at < 0 ? 0 : found(list[at]).id;
    return lastPlay(c);
  };
  route('GET', `${E}/lastPlay`, lastPlay);
  route('POST', `${E}/plays`, send(false));
  route('PUT', `${E}/plays/:playId`, send(false));
  route('POST', `${E}/baseballPlayEndHalfInning`, send(true));
  route('PUT', `${E}/plays/:playId/baseballPlayEndHalfInning`, send(true));
  route('GET', `${E}/plays/:playId/undo`, step(-1));
  route('GET', `${E}/plays/:playId/redo`, step(1));
}
