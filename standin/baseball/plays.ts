// The play-by-play of a baseball game, and the team's baseball settings.
import type {
  BaseballLastPlay,
  BaseballPlay,
  BaseballTiebreaker,
  SituationPlayer,
} from '../../src/api/records/index.ts';
import { EVENT_PATH, type EventCall } from '../events/eventRoute.ts';
import { number, readFields } from '../kit/fieldTypes.ts';
import { nullId, nullInt } from '../kit/nullable.ts';
import type { Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { dropTypedTotal, markScoreEntered } from '../scores/entries.ts';
import { tiebreakerFields } from '../scores/tables.ts';
import { defaultRow, type Row } from '../tables.ts';
import {
  fieldingCodes,
  getBaserunningName,
  getBattingResultName,
  getSubstitutionName,
  POSITION_CHANGE,
} from './codes.ts';
import { batsSecond, getGameReplay, getInningsPerGame, getLineup, getMoveHistory, loadGame } from './game.ts';
import { toLineupRecord } from './lineups.ts';
import { applyPitches, isFollowUp, replay } from './replay.ts';
import {
  battingSide,
  currentBatter,
  fieldingSide,
  getPlace,
  type Move,
  type Play,
  type Situation,
  totalRuns,
} from './situation.ts';

/** Returns a function that finds a player by line-up entry id: as the game began, or as they stand in `situation`. */
function createPlayerLookup(store: Store, eventId: number, situation?: Situation) {
  // The records are made once, up front, because the log asks for the same players on each play.
  const all = [...getLineup(store, eventId, true), ...getLineup(store, eventId, false)];
  const byId = new Map(
    all.map((entry) => {
      // sides[1] bats second, so this picks the side that the entry is on. Without a situation
      // there is no side, and the entry keeps the order and position it started with.
      const side = situation?.sides[entry.ours === batsSecond(store, eventId) ? 1 : 0];
      return [entry.id, toLineupRecord({ ...entry, ...(side && getPlace(side, entry.id)) }, store)];
    }),
  );
  // An unknown player, or an empty base, gives a record with only the id 0. describeMove tells the
  // two kinds apart by playerName.
  return (id: number | undefined): SituationPlayer => byId.get(id ?? 0) ?? { id: 0 };
}
function getTotalRuns(store: Store, eventId: number, situation: Situation) {
  const [top, bottom] = totalRuns(situation);
  return batsSecond(store, eventId)
    ? { totalRunsUs: bottom, totalRunsOpponent: top }
    : { totalRunsUs: top, totalRunsOpponent: bottom };
}
/**
 * The index in bases is the number of the base, so the item at 0 is skipped.
 */
const getBaseRunners = (
  { bases: [, first, second, third] }: Situation,
  getPlayer: ReturnType<typeof createPlayerLookup>,
) => ({
  firstBase: getPlayer(first),
  secondBase: getPlayer(second),
  thirdBase: getPlayer(third),
});

/**
 * Replays the game itself instead of using getGameReplay, because it has to watch each move. The
 * current part describes the last move, and the next part the situation that it led to.
 */
function getLastPlay({ store, params: { eventId } }: EventCall): BaseballLastPlay {
  const pitches = new Map<number, number>();
  // Where a game without moves stands: the top of the first, since half is true for the top.
  let lastHalfInning = { inning: 1, half: true };
  const situation = replay(loadGame(store, eventId), {
    count: (_, player, stat) => {
      if (stat === '#P') pitches.set(player, (pitches.get(player) ?? 0) + 1);
    },
    // The third argument is the situation before the move. After the last out in the top of the
    // 2nd, current therefore still says top of the 2nd, while next already says bottom.
    onMove: (_, __, { inning, half }) => {
      lastHalfInning = { inning, half };
    },
  });
  const getPlayer = createPlayerLookup(store, eventId, situation);
  const { done, undone } = getMoveHistory(store, eventId);
  const lastMove = done.at(-1);
  // Steps back over plays that only follow up an earlier one, so that the app shows the play they
  // belong to. A substitution or the end of a half inning ends the search too and leaves no play,
  // so no results are shown for it.
  const shown = done.findLast(({ play }) => !play || !isFollowUp(play))?.play as Play | undefined;
  const fieldingResults = shown?.fieldings.map(({ result }) => result) ?? [];
  const { field } = fieldingSide(situation);
  const atBat = currentBatter(battingSide(situation));
  const { inning, half, out, ball, strike } = situation;
  // prevPlay is the id of the move before the last, 0 if the last is the first one, and null if
  // there are no moves. That 0 is also what undo and redo expect as the play id when no move is in
  // effect. Among the fielding results an error goes first, wherever it is in the list; otherwise
  // the first one is shown.
  return {
    current: {
      id: lastMove?.id ?? 0,
      ...lastHalfInning,
      prevPlay: nullInt(lastMove ? (done.at(-2)?.id ?? 0) : null),
      nextPlay: nullId(undone[0]?.id),
      battingResult: nullInt(shown?.battings[0]?.result),
      baserunningResult: nullInt(shown?.baserunnings[0]?.result),
      fieldingResult: nullInt(fieldingResults.find((result) => result === fieldingCodes.error) ?? fieldingResults[0]),
    },
    next: {
      ...getTotalRuns(store, eventId, situation),
      inning,
      half,
      runs: situation.innings[inning - 1]?.[half ? 0 : 1] ?? 0,
      out,
      ball,
      strike,
      pitchCount: pitches.get(field[1] ?? 0) ?? 0,
      battingOrder: atBat.slot,
      batter: getPlayer(atBat.player),
      ...getBaseRunners(situation, getPlayer),
      pitcher: getPlayer(field[1]),
      catcher: getPlayer(field[2]),
      firstBaseman: getPlayer(field[3]),
      secondBaseman: getPlayer(field[4]),
      thirdBaseman: getPlayer(field[5]),
      shortstop: getPlayer(field[6]),
      leftFielder: getPlayer(field[7]),
      centerFielder: getPlayer(field[8]),
      rightFielder: getPlayer(field[9]),
      designatedHitter: getPlayer(field[10]),
    },
  };
}

/** A line for each player who did something: "Bob Cole: Stolen base". */
function describeMove(
  { play, substitution }: Move,
  { language }: EventCall,
  getPlayer: (id?: number) => SituationPlayer,
) {
  const { substitutionType = 0, in: incoming, out } = substitution ?? {};
  // For a change of position the line is about the player who moved, who is in out; for the other
  // substitutions it is about the one who comes in.
  const lines: (readonly [playerId: number | undefined, what: string])[] = [
    ...(play?.battings ?? []).map(({ batter, result }) => [batter, getBattingResultName(result, language)] as const),
    ...(play?.baserunnings ?? [])
      .filter(({ origin }) => origin) // the batter has his own line
      .map(({ runner, result }) => [runner, getBaserunningName(result, language)] as const),
    [(substitutionType === POSITION_CHANGE && out) || incoming, getSubstitutionName(substitutionType, language)],
  ];
  // Drops results without a name, among them the substitution line of a move that has no
  // substitution.
  return lines
    .filter(([, what]) => what)
    .map(([playerId, what]) => {
      const player = getPlayer(playerId);
      return 'playerName' in player ? `${player.playerName.trim()}: ${what}\n` : what;
    })
    .join('');
}

/** Each play with the count and the bases on which it happened, and the runs scored on it. */
function getPlayLog(call: EventCall): BaseballPlay[] {
  const { store, language, params } = call;
  const { eventId } = params;
  // No situation is passed, so order and position in the records are those from the start of the
  // game. The batting order of a row comes from the replay instead.
  const getPlayer = createPlayerLookup(store, eventId);
  const rows: BaseballPlay[] = [];
  replay(loadGame(store, eventId), {
    onMove: (move, after, before) => {
      const batting = move.play?.battings[0];
      const side = battingSide(before);
      // The play names its batter, who may not be the one whose turn it is. The slot is his if he
      // is in the order, and otherwise that of the current batter. A move without a batting also
      // shows the current batter.
      const atBat = side.order.find(({ player }) => player === batting?.batter) ?? currentBatter(side);
      const batter = getPlayer(batting?.batter ?? atBat.player);
      // The runs on a move are the difference between both sides' totals: from 2-2 to 3-2 is 5 - 4
      // = 1.
      const [top, bottom] = totalRuns(after);
      const [oldTop, oldBottom] = totalRuns(before);
      // Changes the count in before, so it must come before the row is built. A strikeout brings
      // it to three strikes, which the limit below shows as 2; a walk's fourth ball is shown as 3.
      applyPitches(before, (move.play ?? move.substitution)?.pitchings ?? []);
      const { inning, half, out } = before;
      rows.push({
        id: move.id,
        inning,
        half,
        batter,
        battingOrder: atBat.slot,
        battingResult: nullInt(batting?.result),
        battingContent: batting ? getBattingResultName(batting.result, language) : '',
        content: describeMove(move, call, getPlayer),
        runs: top + bottom - oldTop - oldBottom,
        ...getTotalRuns(store, eventId, after),
        battings: move.play?.battings ?? [],
        baserunnings: move.play?.baserunnings ?? [],
        ...(move.substitution && { substitutions: [move.substitution] }),
        ...(move.endHalfInning && { endHalfInning: true }),
        ...getBaseRunners(before, getPlayer),
        // without the pitch that ended the at-bat
        ball: Math.min(before.ball, 3),
        strike: Math.min(before.strike, 2),
        out,
      });
    },
  });
  return rows;
}

/**
 * Fills in the lists that the app leaves out, because the readers of a play go through all of them
 * without checking.
 */
const emptyPlay: Play = { battings: [], pitchings: [], fieldings: [], baserunnings: [] };

export function playRoutes({ route }: Router) {
  route('GET', `${EVENT_PATH}/lastPlay`, (call) => {
    // When all moves are undone, the id is 0 but nextPlay is still valid. current is then kept,
    // because the app needs it to offer redo.
    const { current, next } = getLastPlay(call);
    return { ...((current.id || current.nextPlay.Valid) && { current }), next }; // there is none before the first play
  });
  route('GET', `${EVENT_PATH}/plays`, (call) => {
    const rows = getPlayLog(call);
    return call.query.get('reverse') === 'true' ? rows.reverse() : rows;
  });

  /** A new move discards the undone ones, and a tiebreaker that was to begin after them. */
  const addMoveHandler = (createMove: (call: EventCall) => Partial<Move>) => (call: EventCall) => {
    const { store, teamId, params } = call;
    const { eventId } = params;
    // Has to be read before the next line removes those moves.
    const isChangedPast = !!store.find('baseballMoves', { eventId, undone: true });
    store.remove('baseballMoves', { eventId, undone: true });
    // eventId comes last, so the move belongs to the game in the path whatever createMove returns.
    store.add('baseballMoves', { ...createMove(call), eventId });
    const tiebreaker = store.find('tiebreakers', { eventId });
    // Say a tiebreaker begins in the 8th, the game is undone back to the 7th and a new play is
    // recorded there: the tiebreaker goes. If nothing was undone, one that was set ahead of time
    // stays. The inning is that of the move just added.
    if (isChangedPast && tiebreaker && tiebreaker.inning > getLastPlay(call).current.inning)
      store.remove('tiebreakers', { eventId });
    markScoreEntered(store, { teamId, eventId });
    dropTypedTotal(store, { teamId, eventId });
    return getLastPlay(call);
  };
  // The body is stored as it was sent, over the empty lists.
  const addPlay = addMoveHandler(({ body }) => ({ play: { ...emptyPlay, ...(body as Play) } }));
  const endHalfInning = addMoveHandler(() => ({ endHalfInning: true }));
  // POST and PUT do the same: each adds a move at the end and answers with the new last play.
  route('POST', `${EVENT_PATH}/plays`, addPlay);
  route('PUT', `${EVENT_PATH}/plays/:id`, addPlay);
  route('POST', `${EVENT_PATH}/baseballPlayEndHalfInning`, endHalfInning);
  route('PUT', `${EVENT_PATH}/plays/:playId/baseballPlayEndHalfInning`, endHalfInning);
  /** Both name the last play. If that is another one by now, nothing happens. */
  for (const [name, undone] of [
    ['undo', true],
    ['redo', false],
  ] as const)
    route('GET', `${EVENT_PATH}/plays/:playId/${name}`, (call) => {
      const { store, teamId, params } = call;
      const { eventId, playId } = params;
      const moves = getMoveHistory(store, eventId);
      const last = moves.done.at(-1);
      // Undo takes the latest move in effect, and redo the earliest undone one, so that moves come
      // back in the order in which they were made.
      const move = undone ? last : moves.undone[0];
      // With 11 and 12 in effect and 13 undone, both requests must name 12: undo takes back 12,
      // and redo restores 13. If the same undo arrives twice, the last move is 11 by then, and the
      // second request changes nothing.
      if (move && playId === (last?.id ?? 0)) {
        store.update('baseballMoves', move, { undone });
        dropTypedTotal(store, { teamId, eventId });
      }
      return getLastPlay(call);
    });

  const toTiebreakerRecord = (row: Row<'tiebreakers'>): BaseballTiebreaker => ({
    id: row.id,
    ...readFields(tiebreakerFields, row),
  });
  const saveTiebreaker = ({ store, teamId, body, params: { eventId } }: EventCall) => {
    // Removed first, so that a game has one tiebreaker at most. The new row gets a new id.
    store.remove('tiebreakers', { eventId });
    return toTiebreakerRecord(store.add('tiebreakers', { ...readFields(tiebreakerFields, body), teamId, eventId }));
  };
  // A game without a tiebreaker is answered with the table's default values, not with a 404.
  route('GET', `${EVENT_PATH}/baseballTiebreaker`, ({ store, params }) =>
    toTiebreakerRecord(store.find('tiebreakers', { eventId: params.eventId }) ?? defaultRow('tiebreakers')),
  );
  route('POST', `${EVENT_PATH}/baseballTiebreaker`, saveTiebreaker);
  route('PUT', `${EVENT_PATH}/plays/:playId/baseballTiebreaker`, saveTiebreaker);

  // Used for reading the body as well as for the answer, so the row's ids are not sent to the app.
  const settingFields = { minPlateAppearance: number, minInningsPitched: number, inningsPerGame: number };
  const path = 'teams/:teamId/baseballSettings';
  route('GET', path, ({ store, teamId }) => {
    // Used only while the team has no settings row, so the number of innings is then the sport's,
    // 9 or 7.
    const defaults = { minPlateAppearance: 0, minInningsPitched: 0, inningsPerGame: getInningsPerGame(store, teamId) };
    return readFields(settingFields, store.find('baseballSettings', { teamId }) ?? defaults);
  });
  for (const method of ['POST', 'PUT'])
    route(method, path, ({ store, teamId, body }) => {
      // The old row is replaced as a whole and not merged, so a team has one row at most.
      store.remove('baseballSettings', { teamId });
      return readFields(settingFields, store.add('baseballSettings', { ...readFields(settingFields, body), teamId }));
    });
}

/** The line score as [top, bottom] pairs: the total first, then each inning. Undefined if no play is recorded. */
export function countBaseballPeriods(store: Store, eventId: number): [number, number][] | undefined {
  const { done } = getMoveHistory(store, eventId);
  // Also the case if every move was undone, since only those in effect are counted.
  if (!done.length) return undefined;
  const { situation } = getGameReplay(store, eventId);
  // Two innings of 1-0 and 2-2 give [3, 2], [1, 0], [2, 2]. An inning's number is therefore its
  // index in the result.
  return [totalRuns(situation), ...situation.innings];
}
