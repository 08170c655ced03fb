// The routes that read and write one game's score.
import type { ScorePair } from '../../src/api/records/index.ts';
import { countBaseballPeriods } from '../baseball/plays.ts';
import { EVENT_PATH, type EventCall, requireEvent } from '../events/eventRoute.ts';
import { flag, isRecord, json, list, nullable, number, readFields, text } from '../kit/fieldTypes.ts';
import { orNotFound, refuse } from '../kit/httpError.ts';
import type { RequestContext, Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { notify } from '../notifications/notify.ts';
import type { Row } from '../tables.ts';
import { getSportFamily } from '../teams/sports.ts';
import { getOrCreateScore } from './entries.ts';
import { removeLineupEntry } from './lineups.ts';
import { getLineupFields, toScoreRecord } from './record.ts';
import { countPeriodsFromEntries, getScoreboard, toCorrections } from './scoreboard.ts';
import { scoreTables } from './tables.ts';

/**
 * Reads, saves and deletes the score of a game, along with its line-up and its notification. A
 * score row is created when first needed, and its `new` flag stays until something is saved;
 * `getGameResult` ignores the row as long as the flag is set. Totals and period scores entered by
 * hand are stored as such, and `getScoreboard` weighs them against the recorded entries on
 * reading. That is why saving a period table clears the typed total.
 */
type Score = Row<'scores'>;

/** An empty total is null, not 0. */
const count = nullable(number);
/**
 * Something that isn't a pair becomes two nulls and keeps its place, so the periods after it don't
 * move up.
 */
const readPair = (value: unknown): ScorePair =>
  Array.isArray(value) ? [count.read(value[0]), count.read(value[1])] : [null, null];
/**
 * The same total arrives under different names depending on the sport; `saveScore` merges them.
 */
const totalFields = {
  us: count,
  opponent: count,
  usRun: count,
  opponentRun: count,
  usFullTime: count,
  opponentFullTime: count,
};
const detailFields = [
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

/**
 * A multipart form always sets the final score; a JSON body does so only while there are no period scores, which a
 * football game always has. Either can set the `detailFields`.
 */
function saveScore(call: EventCall) {
  const { store, teamId, body, params, request } = call;
  const input = isRecord(body) ? body : {};
  const score = getOrCreateScore(store, teamId, params.eventId);
  const { us, opponent, ...sportTotals } = readFields(totalFields, input);
  // The sport's own names go first. `??` lets 0 through, so `usRun` 0 beside `us` 5 is saved as 0.
  const enteredTotal = {
    us: sportTotals.usRun ?? sportTotals.usFullTime ?? us,
    opponent: sportTotals.opponentRun ?? sportTotals.opponentFullTime ?? opponent,
  };
  const isForm = request.headers.get('content-type')?.startsWith('multipart/');
  const isFootball = getSportFamily(orNotFound(store.get('teams', teamId)).sportId) === 'football';
  // With period scores present, the total follows from them, and a JSON total must not override
  // it.
  const hasPeriodScores = isFootball || score.boxScores.length > 0 || !!countPeriodsFromEntries(store, score);
  // Only names that occur in the body are read, so a field left out keeps its stored value.
  const details = detailFields.filter(([name]) => name in input).map(([name, type]) => [name, type.read(input[name])]);
  // Spreading false adds nothing, so a total that may not be set stays as it was. JSON needs both
  // sides: 3 and null changes neither. A form may store null, after which `getScoreboard` falls
  // back on the periods.
  const change: Partial<Score> = {
    ...Object.fromEntries(details),
    ...((isForm || (!hasPeriodScores && enteredTotal.us !== null && enteredTotal.opponent !== null)) && enteredTotal),
    new: false,
  };
  const saved = store.update('scores', score, change);
  if (readFields({ recapPushNotification: flag }, input).recapPushNotification) notifyScore(call, saved);
  return toScoreRecord(saved, call);
}
/**
 * Names the app screen that a score notification opens. Baseball is recognised by family because
 * several sport ids belong to it; the others go by id, so 2 gives 'futsal_score' and an id not
 * listed gives 'final_score'.
 */
export function getScoreDestination(sportId: number) {
  const family = getSportFamily(sportId);
  const destinationBySport = {
    2: 'futsal_score',
    3: 'football_score',
    4: 'womens_lacrosse_score',
    5: 'mens_lacrosse_score',
  } as const;
  return family === 'baseball'
    ? 'baseball_score'
    : (destinationBySport[sportId as keyof typeof destinationBySport] ?? 'final_score');
}
function notifyScore(context: RequestContext, { id, eventId, teamId }: Score) {
  const { store } = context;
  const destination = getScoreDestination(orNotFound(store.get('teams', teamId)).sportId);
  notify(context, 'newScore', orNotFound(store.get('events', eventId)).title, destination, id);
}

/** Deleting a score leaves these tables alone, because they describe the game or the team. */
const tablesKeptWithGame = ['gameSettings', 'players', 'opponentPlayers', 'baseballSettings'];
export function removeScore(store: Store, eventId: number) {
  // Goes through the keys of `scoreTables`, so a table added there is emptied too unless it is
  // listed as kept.
  for (const table of Object.keys(scoreTables) as (keyof typeof scoreTables)[])
    if (!tablesKeptWithGame.includes(table)) store.remove(table, { eventId });
}

export function scoreRoutes({ route }: Router) {
  route('GET', `${EVENT_PATH}/score`, (call) => {
    const { store, teamId, query } = call;
    const event = requireEvent(call);
    const score = store.find('scores', { eventId: event.id });
    // A plain read creates the row if there is none; only `without_create_new=true` avoids leaving
    // one behind.
    if (score || query.get('without_create_new') !== 'true')
      return toScoreRecord(score ?? getOrCreateScore(store, teamId, event.id), call);
    // The app needs a complete record even so: build it from a temporary row.
    const unsaved = getOrCreateScore(store, teamId, event.id);
    // The id 0 replaces that of the temporary row, which won't exist once the answer arrives.
    const record = { ...toScoreRecord(unsaved, call), id: 0 };
    // Comes after the record is built and deletes by id, so the read leaves no score row.
    store.remove('scores', { id: unsaved.id });
    return record;
  });
  route('DELETE', `${EVENT_PATH}/score`, (call) => removeScore(call.store, requireEvent(call).id));
  // The team is part of the search, so the id of another team's score is not found.
  route('GET', 'teams/:teamId/scores/:id', (call) =>
    toScoreRecord(orNotFound(call.store.find('scores', { teamId: call.teamId, id: call.params.id })), call),
  );
  route('POST', `${EVENT_PATH}/scores`, saveScore);
  route('PUT', `${EVENT_PATH}/scores/:id`, saveScore);
  route('PUT', `${EVENT_PATH}/boxScores`, (call) => {
    const { store, teamId, body } = call;
    // Refused before the score is looked up, so a bad body creates no row.
    if (!Array.isArray(body)) refuse(400);
    const boxScores = body.map(readPair);
    const score = getOrCreateScore(store, teamId, requireEvent(call).id);
    const plays = countBaseballPeriods(store, score.eventId);
    // With recorded plays, innings are stored as differences. If 3 is typed where the plays give
    // 2, the correction is 1, and one more recorded run then shows 4.
    const periods = plays ? { runCorrections: toCorrections(boxScores, plays) } : { boxScores };
    // The typed total is cleared because it would go before the new periods: an old total of 5
    // would still show when the periods add up to 3.
    const saved = store.update('scores', score, { ...periods, us: null, opponent: null, new: false });
    return getScoreboard(store, saved).periods;
  });
  route('PUT', `${EVENT_PATH}/scores/:scoreId/lineups`, (call) => {
    const { store, teamId, body, params } = call;
    const { eventId } = params;
    const memberIds = list(json({}))
      .read(body)
      .map((row) => readFields({ teamMemberId: number }, row).teamMemberId);
    // The body is the complete line-up. With members 4 and 5 entered and 5 and 6 sent, 4 is
    // removed, 6 is added and 5 keeps its entry. That matters because most valuable players refer
    // to the entry's id.
    for (const { id, teamMemberId } of store.where('lineups', { eventId }))
      if (!memberIds.includes(teamMemberId)) removeLineupEntry(store, eventId, id);
    // The set drops repeated members, so each is looked up once.
    for (const teamMemberId of new Set(memberIds))
      if (!store.find('lineups', { eventId, teamMemberId })) store.add('lineups', { teamId, eventId, teamMemberId });
    return getLineupFields(call, eventId).lineups;
  });
  route('DELETE', `${EVENT_PATH}/scores/:scoreId/lineups`, (call) => {
    const { eventId } = call.params;
    // Here the rows carry ids of line-up entries, not of members as in the PUT route above.
    for (const row of list(json({})).read(call.body))
      removeLineupEntry(call.store, eventId, readFields({ id: number }, row).id);
    return getLineupFields(call, eventId).lineups;
  });
  // Sends the notification again or later without changing the score; a game that has no score row
  // ends in a not-found error.
  route('POST', `${EVENT_PATH}/scores/:scoreId/notify`, (call) => {
    notifyScore(call, orNotFound(call.store.find('scores', { eventId: call.params.eventId })));
  });
}
