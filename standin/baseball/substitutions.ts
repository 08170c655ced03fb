// Substitutions and position changes: who can be chosen, and those that have been made.
import type { BaseballLineup, PositionChange } from '../../src/api/records/index.ts';
import { EVENT_PATH, type EventCall } from '../events/eventRoute.ts';
import { json, list, number, readFields, text } from '../kit/fieldTypes.ts';
import { orNotFound, refuse } from '../kit/httpError.ts';
import type { Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { markScoreEntered } from '../scores/entries.ts';
import type { Row } from '../tables.ts';
import { translate } from '../texts.ts';
import { type Appearance, canComeIn, getAppearances } from './appearances.ts';
import { getLineupPicture } from './boxScore.ts';
import { POSITION_CHANGE } from './codes.ts';
import { batsSecond, loadGame } from './game.ts';
import { toLineupRecord } from './lineups.ts';
import { replay } from './replay.ts';

/** Pinch hitters and runners come in while their side bats. */
const isOffensive = (type: number) => type <= 2;

/** A change from the box score has no half of its own. */
function getHalf(store: Store, eventId: number, ours: boolean, type: number) {
  const batsInTopHalf = ours !== batsSecond(store, eventId);
  return isOffensive(type) ? batsInTopHalf : !batsInTopHalf;
}

/** What the app lists for a player: each change that they were part of, and the position that it led to. */
function listChanges(store: Store, eventId: number, lineupId: number): PositionChange[] {
  const entry = orNotFound(store.find('baseballLineups', { eventId, id: lineupId }));
  const { changes } = getAppearances(store, eventId, entry.ours).find((player) => player.entry.id === lineupId)!;
  const recorded = new Map<number, { inning: number; half: boolean; outCount: number; position: number }>();
  replay(loadGame(store, eventId), {
    onMove: ({ id }, { sides }, { inning, half, out }) => {
      const position = Math.max(0, ...sides.map(({ field }) => field.indexOf(lineupId)));
      recorded.set(id, { inning, half, outCount: out, position });
    },
  });
  return store.where('baseballMoves', { eventId, undone: false }).flatMap(({ id, substitution }) => {
    if (!substitution || ![substitution.in, substitution.out].includes(lineupId)) return [];
    const { substitutionType: type = 4, position = 0 } = substitution;
    const isPositionChange = type === POSITION_CHANGE;
    const player = isPositionChange ? entry : store.get('baseballLineups', substitution.in ?? 0);
    const enteredTime = {
      inning: substitution.inning ?? 0,
      half: getHalf(store, eventId, entry.ours, type),
      outCount: substitution.outCount ?? 0,
    };
    const { position: positionAfter, ...recordedTime } = recorded.get(id) ?? { position: changes.get(id) };
    return {
      id,
      inName: player?.playerName ?? '',
      inProfileImage: player ? getLineupPicture(store, player) : '',
      ...enteredTime,
      ...recordedTime,
      position: (isPositionChange && positionAfter) || position,
    };
  });
}

const changeFields = {
  substitutionType: number,
  out: number,
  in: number,
  battingOrder: number,
  position: number,
  inning: number,
  outCount: number,
  description: text,
};

/** Stores a substitution or position change. One entered with the box score isn't part of the play-by-play. */
export function addBaseballSubstitution({ store, teamId, language, body, params: { eventId } }: EventCall) {
  const substitution = body as NonNullable<Row<'baseballMoves'>['substitution']>;
  const { substitutionType: type, in: incomingId, out: outgoingId, inning } = readFields(changeFields, body);
  const findPlayer = (id: number) => store.find('baseballLineups', { eventId, id });
  const [incoming, outgoing] = [findPlayer(incomingId), findPlayer(outgoingId)];
  const box = substitution.scoreType === 'box';
  if (type === POSITION_CHANGE ? !incoming && !outgoing : !incoming) refuse(422, translate(language, 'playerMissing'));
  if (box && inning < 1) refuse(422, translate(language, 'inningMissing'));
  if (incoming && box && type !== POSITION_CHANGE) {
    const player = getAppearances(store, eventId, incoming.ours).find(({ entry }) => entry.id === incomingId)!;
    if (!canComeIn(player)) refuse(422, translate(language, 'alreadyPlaying', incoming.playerName));
  }

  if (!box) store.remove('baseballMoves', { eventId, undone: true });
  for (const row of store.where('boxScoreRows', { eventId, player: incomingId }))
    if (row.removed) store.remove('boxScoreRows', { id: row.id });
  markScoreEntered(store, { teamId, eventId });
  return store.add('baseballMoves', { eventId, substitution, box });
}

export function substitutionRoutes({ route }: Router) {
  const toRecord = ({ entry, battingOrder, position }: Appearance, store: Store): BaseballLineup =>
    toLineupRecord({ ...entry, battingOrder, position }, store);
  for (const [path, ours, status] of [
    ['baseballReplaceablePlayers', true, 'playing'],
    ['baseballOpponentReplaceablePlayers', false, 'playing'],
    ['baseballSubstitutes', true, 'bench'],
    ['baseballOpponentSubstitutes', false, 'bench'],
  ] as const) {
    const listPlayers = ({ store, params: { eventId } }: EventCall, playId?: number) =>
      getAppearances(store, eventId, ours, playId)
        .filter((player) => player.status === status)
        .map((player) => toRecord(player, store));
    route('GET', `${EVENT_PATH}/${path}`, (call) => listPlayers(call));
    route('GET', `${EVENT_PATH}/plays/:playId/${path}`, (call) => listPlayers(call, call.params.playId));
  }
  route('GET', `${EVENT_PATH}/baseballLineups/:lineupId/positionChanges`, ({ store, params }) =>
    listChanges(store, params.eventId, params.lineupId),
  );
  route('DELETE', `${EVENT_PATH}/substitutions`, ({ store, body, params: { eventId } }) => {
    for (const row of list(json({})).read(body))
      store.remove('baseballMoves', { eventId, id: readFields({ id: number }, row).id });
  });
}
