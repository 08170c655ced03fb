// The score of one game: its totals, its record as the app reads it, and the paths that write it.
import type { Pair, ScorePair, ScoreRecord } from '../../src/api/records.ts';
import { boxScores, pictureOf } from '../baseball/boxScore.ts';
import { isLatter } from '../baseball/game.ts';
import { baseballPeriods } from '../baseball/plays.ts';
import { fields, flag, isRecord, list, number, orNull, text, whole } from '../kit/kinds.ts';
import { found } from '../kit/refusal.ts';
import type { Asking, Call, Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { nullId, nullText } from '../kit/wire.ts';
import { tell } from '../notifications/tell.ts';
import type { Row } from '../tables.ts';
import { countComments, likesOf } from '../talk.ts';
import { byType, respondent } from '../teams/people.ts';
import { familyOf } from '../teams/sports.ts';
import { scoreOf } from './entries.ts';
import { footballFields, footballPeriods } from './football.ts';
import { boutsOf, combatFields, generalFields, generalPeriods, totalOf, won } from './general.ts';
import { lacrosseFields, lacrossePeriods } from './lacrosse.ts';
import { scoreSetting } from './settings.ts';

type Score = Row<'scores'>;
const E = 'teams/:teamId/events/:eventId';

/** What the entries add up to; nothing while there are none. */
function countedPeriods(store: Store, { teamId, eventId }: Pick<Score, 'teamId' | 'eventId'>): Pair[] | undefined {
  switch (familyOf(store.get('teams', teamId)?.sportId ?? 1)) {
    case 'baseball':
      return baseballPeriods(store, eventId);
    case 'football':
      return footballPeriods(store, eventId);
    case 'lacrosse':
      return lacrossePeriods(store, eventId);
    default:
      return generalPeriods(store, teamId, eventId);
  }
}

/** The scoreboard: every period from the first on, also while it is empty. */
export function scoreboard(store: Store, score: Score): { periods: ScorePair[]; total: Pair } {
  const sportId = store.get('teams', score.teamId)?.sportId ?? 1;
  const family = familyOf(sportId);
  const counted = countedPeriods(store, score);
  const board = counted ?? score.boxScores;
  const regular = family === 'combat' ? boutsOf(store, score.eventId) : Number(scoreSetting(sportId).periodNum);
  const later = board.slice(1);
  const typed = later.some(([us, opponent]) => us !== null || opponent !== null);
  const summed = !typed ? board[0] : family === 'net' ? won(later as Pair[]) : totalOf(later);
  const [first = null, second = null] = (counted?.[0] ?? summed ?? []) as ScorePair;
  // Baseball writes the top half first.
  const swap = family === 'baseball' && isLatter(store, score.eventId);
  const [us, opponent] = swap ? [second, first] : [first, second];
  // A final score as typed holds until the entries add up to more.
  const total: Pair = [
    Math.max(score.us ?? us ?? 0, counted ? (us ?? 0) : 0),
    Math.max(score.opponent ?? opponent ?? 0, counted ? (opponent ?? 0) : 0),
  ];
  const whole: Pair = swap ? [total[1], total[0]] : total;
  const empty = Array.from(
    { length: Math.max(0, regular - later.length) },
    (): ScorePair => (counted && family !== 'baseball' ? [0, 0] : [null, null]),
  );
  return { periods: [whole, ...later, ...empty], total };
}

export interface Result {
  id: number;
  us: number;
  opponent: number;
  /** Goals of a shoot-out, when one decided the game. */
  shootout?: Pair;
  /** Our team batted second. */
  latter: boolean;
  createdAt: string;
}
/** How a game ended; nothing while no result is entered. */
export function resultOf(store: Store, { id: eventId }: { id: number }): Result | undefined {
  const score = store.find('scores', { eventId });
  if (!score || score.new) return undefined;
  const [us, opponent] = scoreboard(store, score).total;
  return {
    id: score.id,
    us,
    opponent,
    ...(score.penaltyShootout && { shootout: [score.usPenaltyShootout, score.opponentPenaltyShootout] }),
    latter: familyOf(store.get('teams', score.teamId)?.sportId ?? 1) === 'baseball' && isLatter(store, eventId),
    createdAt: score.updatedAt,
  };
}
/** "win", "loss" or "draw", for us. */
export function outcome({ us, opponent, shootout = [0, 0] }: Result) {
  const ahead = us - opponent || shootout[0] - shootout[1];
  return ahead > 0 ? 'win' : ahead < 0 ? 'loss' : 'draw';
}

function lineups({ store }: Pick<Asking, 'store'>, eventId: number) {
  const rows = store.where('lineups', { eventId }).flatMap(({ id, teamMemberId }) => {
    const member = store.get('members', teamMemberId);
    return member ? [{ member, entry: { ...respondent(store, member), id } }] : [];
  });
  const entryOf = new Map(rows.map(({ member, entry }) => [member.id, entry]));
  return {
    lineups: rows.map(({ entry }) => entry),
    lineupsByTypes: byType(
      rows.map(({ member }) => member),
      ({ id }) => entryOf.get(id)!,
    ),
  };
}

function baseballFields(store: Store, score: Score, [us, opponent]: Pair) {
  const credited = (id: number) => {
    const entry = store.get('baseballLineups', id);
    return { id: nullId(entry?.id), name: entry?.playerName ?? '', image: nullText(entry && pictureOf(store, entry)) };
  };
  const [win, loss, save, batted] = [score.win, score.loss, score.save, score.gameWinningRBI].map(credited) as [
    ReturnType<typeof credited>,
    ReturnType<typeof credited>,
    ReturnType<typeof credited>,
    ReturnType<typeof credited>,
  ];
  return {
    latter: isLatter(store, score.eventId),
    usRun: us,
    opponentRun: opponent,
    stats: boxScores(store, score.eventId),
    win: win.id,
    loss: loss.id,
    save: save.id,
    gameWinningRBI: batted.id,
    winName: win.name,
    lossName: loss.name,
    saveName: save.name,
    gameWinningRBIName: batted.name,
    winProfilelImage: win.image,
    lossProfileImage: loss.image,
    saveProfileImage: save.image,
    gameWinningRBIProfileImage: batted.image,
  };
}

export function scoreRecord(score: Score, asking: Asking): ScoreRecord {
  const { store } = asking;
  const { eventId, teamId } = score;
  const event = found(store.get('events', eventId));
  const { sportId } = found(store.get('teams', teamId));
  const { periods, total } = scoreboard(store, score);
  const families = {
    other: () => ({}),
    baseball: () => baseballFields(store, score, total),
    football: () => footballFields(asking, eventId, total, periods as Pair[]),
    lacrosse: () => lacrosseFields(asking, eventId, periods.length),
    goal: () => generalFields(asking, teamId, eventId, periods.length),
    net: () => generalFields(asking, teamId, eventId, periods.length),
    combat: () => ({ ...generalFields(asking, teamId, eventId, periods.length), ...combatFields(asking, eventId) }),
  };
  return {
    id: score.id,
    gameId: eventId,
    sportId,
    new: score.new,
    gameStartsAt: event.startsAt,
    us: total[0],
    opponent: total[1],
    scores: periods,
    recap: score.recap,
    extraTime: score.extraTime,
    penaltyShootout: score.penaltyShootout,
    usPenaltyShootout: score.usPenaltyShootout,
    opponentPenaltyShootout: score.opponentPenaltyShootout,
    ...lineups(asking, eventId),
    ...likesOf(asking, 'score', eventId),
    commentsCount: countComments(store, 'score', eventId),
    openCommentsCount: countComments(store, 'openEvent', eventId),
    ...families[familyOf(sportId)](),
  };
}

/** A sent total that is empty or not a number is none. */
const count = orNull(number);
const totals = {
  us: count,
  opponent: count,
  usRun: count,
  opponentRun: count,
  usFullTime: count,
  opponentFullTime: count,
};
const details = [
  ['penaltyShootout', flag],
  ['usPenaltyShootout', number],
  ['opponentPenaltyShootout', number],
  ['extraTime', flag],
  ['recap', text],
  ['win', number],
  ['loss', number],
  ['save', number],
  ['gameWinningRBI', number],
] as const;

/** The form holds a final score as typed; JSON brings the shoot-out, the recap and the credited players. */
function write(call: Call<{ eventId: number }>) {
  const { store, teamId, body, params, request } = call;
  const sent = isRecord(body) ? body : {};
  const score = scoreOf(store, teamId, params.eventId);
  const { us, opponent, ...own } = fields(totals, sent);
  const typed = {
    us: own.usRun ?? own.usFullTime ?? us,
    opponent: own.opponentRun ?? own.opponentFullTime ?? opponent,
  };
  const form = request.headers.get('content-type')?.startsWith('multipart/');
  const hasBoard = score.boxScores.length > 0 || !!countedPeriods(store, score);
  const named = details.filter(([name]) => name in sent).map(([name, kind]) => [name, kind.read(sent[name])]);
  const change: Partial<Score> = {
    ...Object.fromEntries(named),
    ...((form || (!hasBoard && typed.us !== null && typed.opponent !== null)) && typed),
    new: false,
  };
  const saved = store.change('scores', score, change);
  if (fields({ recapPushNotification: flag }, sent).recapPushNotification) announce(call, saved);
  return scoreRecord(saved, call);
}
function announce(asking: Asking, { id, eventId, teamId }: Score) {
  const { store } = asking;
  const { sportId } = found(store.get('teams', teamId));
  const family = familyOf(sportId);
  const kinds = {
    2: 'futsal_score',
    3: 'football_score',
    4: 'womens_lacrosse_score',
    5: 'mens_lacrosse_score',
  } as const;
  const kind = family === 'baseball' ? 'baseball_score' : (kinds[sportId as keyof typeof kinds] ?? 'final_score');
  tell(asking, 'newScore', found(store.get('events', eventId)).title, kind, id);
}

export function removeScore(store: Store, eventId: number) {
  const here = { eventId };
  for (const table of ['scores', 'lineups', 'mvps', 'goals', 'cards', 'substitutions', 'formations'] as const)
    store.remove(table, here);
  for (const table of [
    'shots',
    'draws',
    'faceOffs',
    'groundBalls',
    'possessions',
    'intercepts',
    'clears',
    'fouls',
  ] as const)
    store.remove(table, here);
  for (const table of ['points', 'stats', 'matchups', 'playerStats', 'goalies'] as const) store.remove(table, here);
  for (const table of [
    'baseballMoves',
    'tiebreakers',
    'boxScoreRows',
    'baseballLineups',
    'baseballGameSettings',
  ] as const)
    store.remove(table, here);
}

export function scorePaths({ route }: Router) {
  const eventOf = ({ store, teamId, params }: Call<{ eventId: number }>) =>
    found(store.find('events', { teamId, id: params.eventId }));
  route('GET', `${E}/score`, (call) => {
    const { store, teamId, query } = call;
    const event = eventOf(call);
    const score = store.find('scores', { eventId: event.id });
    if (score || query.get('without_create_new') !== 'true')
      return scoreRecord(score ?? scoreOf(store, teamId, event.id), call);
    // Asked without making one: a whole record all the same, for a page must show something.
    const unsaved = scoreOf(store, teamId, event.id);
    const shown = { ...scoreRecord(unsaved, call), id: 0 };
    store.remove('scores', { id: unsaved.id });
    return shown;
  });
  route('DELETE', `${E}/score`, (call) => removeScore(call.store, eventOf(call).id));
  route('GET', 'teams/:teamId/scores/:id', (call) =>
    scoreRecord(found(call.store.find('scores', { teamId: call.teamId, id: call.params.id })), call),
  );
  route('POST', `${E}/scores`, write);
  route('PUT', `${E}/scores/:id`, write);
  route('PUT', `${E}/boxScores`, (call) => {
    const { store, teamId, body } = call;
    const boxScores = list(whole<ScorePair>([null, null])).read(body);
    const score = scoreOf(store, teamId, eventOf(call).id);
    const saved = store.change('scores', score, { boxScores, us: null, opponent: null, new: false });
    return scoreboard(store, saved).periods;
  });
  route('PUT', `${E}/scores/:scoreId/lineups`, (call) => {
    const { store, teamId, body, params } = call;
    const { eventId } = params;
    const wanted = list(whole({}))
      .read(body)
      .map((row) => fields({ teamMemberId: number }, row).teamMemberId);
    for (const { id, teamMemberId } of store.where('lineups', { eventId }))
      if (!wanted.includes(teamMemberId)) store.remove('lineups', { id });
    for (const teamMemberId of new Set(wanted))
      if (!store.find('lineups', { eventId, teamMemberId })) store.add('lineups', { teamId, eventId, teamMemberId });
    return lineups(call, eventId).lineups;
  });
  route('DELETE', `${E}/scores/:scoreId/lineups`, (call) => {
    const { eventId } = call.params;
    for (const row of list(whole({})).read(call.body))
      call.store.remove('lineups', { eventId, id: fields({ id: number }, row).id });
    return lineups(call, eventId).lineups;
  });
  route('POST', `${E}/scores/:scoreId/notify`, (call) => {
    announce(call, found(call.store.find('scores', { eventId: call.params.eventId })));
  });
}
