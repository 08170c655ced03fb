// The record of a baseball game, play by play, and the box score as typed.
import type {
  BaseballLastPlay,
  BaseballPlay,
  BaseballTiebreaker,
  SituationPlayer,
} from '../../src/api/records/index.ts';
import { fields, list, number, whole } from '../kit/kinds.ts';
import { found } from '../kit/refusal.ts';
import type { Call, Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { nullId, nullNumber } from '../kit/wire.ts';
import { touch } from '../scores/entries.ts';
import { tiebreaker } from '../scores/tables.ts';
import { blank, type Row } from '../tables.ts';
import { boxScores, columns, type List } from './boxScore.ts';
import { battingName } from './codes.ts';
import { entriesOf, gameOf, isLatter, record } from './game.ts';
import { lineupRecord } from './lineups.ts';
import { batterOf, batting, fieldingSide, type Move, type Play, replay, runs, type Situation } from './replay.ts';

const E = 'teams/:teamId/events/:eventId';
type EventCall = Call<{ eventId: number }>;

/** The players by the ids of their entries. */
function players(store: Store, eventId: number) {
  const all = [...entriesOf(store, eventId, true), ...entriesOf(store, eventId, false)];
  const byId = new Map(all.map((entry) => [entry.id, lineupRecord(entry, store)]));
  return (id: number | undefined): SituationPlayer => byId.get(id ?? 0) ?? { id: 0 };
}
/** [ours, theirs] */
function totals(store: Store, eventId: number, situation: Situation) {
  const [top, bottom] = runs(situation);
  return isLatter(store, eventId)
    ? { totalRunsUs: bottom, totalRunsOpponent: top }
    : { totalRunsUs: top, totalRunsOpponent: bottom };
}
const bases = ({ bases: [, first, second, third] }: Situation, who: ReturnType<typeof players>) => ({
  firstBase: who(first),
  secondBase: who(second),
  thirdBase: who(third),
});

function lastPlay({ store, params: { eventId } }: EventCall): BaseballLastPlay {
  const who = players(store, eventId);
  const pitches = new Map<number, number>();
  let at = { inning: 1, half: true };
  const situation = replay(
    gameOf(store, eventId),
    (_, player, figure) => {
      if (figure === '#P') pitches.set(player, (pitches.get(player) ?? 0) + 1);
    },
    (_, __, { inning, half }) => {
      at = { inning, half };
    },
  );
  const { done, undone } = record(store, eventId);
  const head = done.at(-1);
  const { field } = fieldingSide(situation);
  const up = batterOf(batting(situation));
  const { inning, half, out, ball, strike } = situation;
  return {
    current: {
      id: head?.id ?? 0,
      ...at,
      prevPlay: nullNumber(head ? (done.at(-2)?.id ?? 0) : null),
      nextPlay: nullId(undone[0]?.id),
      battingResult: nullNumber(head?.play?.battings[0]?.result),
      baserunningResult: nullNumber(head?.play?.baserunnings[0]?.result),
      fieldingResult: nullNumber(head?.play?.fieldings[0]?.result),
    },
    next: {
      ...totals(store, eventId, situation),
      inning,
      half,
      runs: situation.innings[inning - 1]?.[half ? 0 : 1] ?? 0,
      out,
      ball,
      strike,
      pitchCount: pitches.get(field[1] ?? 0) ?? 0,
      battingOrder: up.slot,
      batter: who(up.player),
      ...bases(situation, who),
      pitcher: who(field[1]),
      catcher: who(field[2]),
      firstBaseman: who(field[3]),
      secondBaseman: who(field[4]),
      thirdBaseman: who(field[5]),
      shortstop: who(field[6]),
      leftFielder: who(field[7]),
      centerFielder: who(field[8]),
      rightFielder: who(field[9]),
      designatedHitter: who(field[10]),
    },
  };
}

/** The log: each play with the situation that it met and the runs that it brought. */
function log({ store, language, params: { eventId } }: EventCall): BaseballPlay[] {
  const who = players(store, eventId);
  const rows: BaseballPlay[] = [];
  replay(gameOf(store, eventId), undefined, (move, now, before) => {
    const up = batterOf(batting(before));
    const bat = move.play?.battings[0];
    const batter = who(bat?.batter ?? up.player);
    const [top, bottom] = runs(now);
    const [oldTop, oldBottom] = runs(before);
    const result = bat ? battingName(bat.result, language) : '';
    const { inning, half, ball, strike, out } = before;
    rows.push({
      id: move.id,
      inning,
      half,
      batter,
      battingOrder: up.slot,
      battingResult: nullNumber(bat?.result),
      battingContent: result,
      content: result && 'playerName' in batter ? `${batter.playerName}: ${result}\n` : result,
      runs: top + bottom - oldTop - oldBottom,
      ...totals(store, eventId, now),
      battings: move.play?.battings ?? [],
      baserunnings: move.play?.baserunnings ?? [],
      ...(move.substitution && { substitutions: [move.substitution] }),
      ...(move.endHalfInning && { endHalfInning: true }),
      ...bases(before, who),
      ball,
      strike,
      out,
    });
  });
  return rows;
}

const noPlay: Play = { battings: [], pitchings: [], fieldings: [], baserunnings: [] };

export function playPaths({ route }: Router) {
  route('GET', `${E}/lastPlay`, lastPlay);
  route('GET', `${E}/plays`, (call) => {
    const rows = log(call);
    return call.query.get('reverse') === 'true' ? rows.reverse() : rows;
  });

  /** A new play takes the place of all that was undone. */
  const add = (move: (call: EventCall) => Partial<Move>) => (call: EventCall) => {
    const { store, teamId, params } = call;
    const { eventId } = params;
    store.remove('baseballMoves', { eventId, undone: true });
    store.add('baseballMoves', { ...move(call), eventId });
    touch(store, { teamId, eventId });
    return lastPlay(call);
  };
  const play = add(({ body }) => ({ play: { ...noPlay, ...(body as Play) } }));
  const endHalf = add(() => ({ endHalfInning: true }));
  route('POST', `${E}/plays`, play);
  route('PUT', `${E}/plays/:id`, play);
  route('POST', `${E}/baseballPlayEndHalfInning`, endHalf);
  route('PUT', `${E}/plays/:playId/baseballPlayEndHalfInning`, endHalf);
  for (const [name, undone] of [
    ['undo', true],
    ['redo', false],
  ] as const)
    route('GET', `${E}/plays/:playId/${name}`, (call) => {
      const { store, params } = call;
      const moves = record(store, params.eventId);
      const move = undone ? moves.done.at(-1) : moves.undone[0];
      if (move) store.change('baseballMoves', move, { undone });
      return lastPlay(call);
    });

  const shown = (row: Row<'tiebreakers'>): BaseballTiebreaker => ({ id: row.id, ...fields(tiebreaker, row) });
  const set = ({ store, teamId, body, params: { eventId } }: EventCall) => {
    store.remove('tiebreakers', { eventId });
    return shown(store.add('tiebreakers', { ...fields(tiebreaker, body), teamId, eventId }));
  };
  route('GET', `${E}/baseballTiebreaker`, ({ store, params }) =>
    shown(store.find('tiebreakers', { eventId: params.eventId }) ?? blank('tiebreakers')),
  );
  route('POST', `${E}/baseballTiebreaker`, set);
  route('PUT', `${E}/plays/:playId/baseballTiebreaker`, set);

  const lists: [string, List][] = [
    ['boxScoreBattings', 'batting'],
    ['boxScorePitchings', 'pitching'],
    ['boxScoreFieldings', 'fielding'],
  ];
  for (const [path, of] of lists)
    route('PUT', `${E}/${path}`, ({ store, teamId, body, params: { eventId } }) => {
      for (const { id } of store.where('boxScoreRows', { eventId }).filter((row) => row.list === of))
        store.remove('boxScoreRows', { id });
      for (const row of list(whole<Record<string, unknown>>({})).read(body)) {
        const figures = Object.fromEntries(columns[of].map((name) => [name, Number(row[name]) || 0]));
        store.add('boxScoreRows', { eventId, list: of, player: Number(row.player ?? row.playerId), figures });
      }
      touch(store, { teamId, eventId });
      return boxScores(store, eventId)[of];
    });

  const thresholds = { minPlateAppearance: number, minInningsPitched: number, inningsPerGame: number };
  const path = 'teams/:teamId/baseballSettings';
  route('GET', path, ({ store, teamId }) => {
    const softball = found(store.get('teams', teamId)).sportId !== 6;
    const usual = { minPlateAppearance: 0, minInningsPitched: 0, inningsPerGame: softball ? 7 : 9 };
    return fields(thresholds, store.find('baseballSettings', { teamId }) ?? usual);
  });
  for (const method of ['POST', 'PUT'])
    route(method, path, ({ store, teamId, body }) => {
      store.remove('baseballSettings', { teamId });
      return fields(thresholds, store.add('baseballSettings', { ...fields(thresholds, body), teamId }));
    });
}

/** The line score, [top, bottom] an inning; the whole game first. */
export function baseballPeriods(store: Store, eventId: number): [number, number][] | undefined {
  const { done } = record(store, eventId);
  if (!done.length) return undefined;
  const situation = replay(gameOf(store, eventId));
  return [runs(situation), ...situation.innings];
}
