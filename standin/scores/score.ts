// The paths that read and write the score of one game.
import type { ScorePair } from '../../src/api/records/index.ts';
import { fields, flag, isRecord, list, number, orNull, text, whole } from '../kit/kinds.ts';
import { found } from '../kit/refusal.ts';
import type { Asking, Call, Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { tell } from '../notifications/tell.ts';
import type { Row } from '../tables.ts';
import { familyOf } from '../teams/sports.ts';
import { scoreOf } from './entries.ts';
import { lineups, scoreRecord } from './record.ts';
import { countedPeriods, scoreboard } from './scoreboard.ts';
import { scoreTables } from './tables.ts';

type Score = Row<'scores'>;
const E = 'teams/:teamId/events/:eventId';

/** A sent total that is empty or not a number is none. */
const count = orNull(number);
const pairIn = (given: unknown): ScorePair =>
  Array.isArray(given) ? [count.read(given[0]), count.read(given[1])] : [null, null];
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

/** What belongs to the game itself outlives its score. */
const lasting = ['gameSettings', 'players', 'opponentPlayers', 'baseballSettings'];
export function removeScore(store: Store, eventId: number) {
  for (const table of Object.keys(scoreTables) as (keyof typeof scoreTables)[])
    if (!lasting.includes(table)) store.remove(table, { eventId } as object);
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
    const boxScores = (Array.isArray(body) ? body : []).map(pairIn);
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
