// Both teams' line-ups of a baseball game, its settings, and the roster.
import type {
  BaseballGameSettings,
  BaseballLineup,
  PositionChange,
  RosterMember,
  Rosters,
} from '../../src/api/records/index.ts';
import { groupMembersByAttendance } from '../events/attendance.ts';
import { flag, json, list, number, readFields, text } from '../kit/fieldTypes.ts';
import { orNotFound } from '../kit/httpError.ts';
import { nullId } from '../kit/nullable.ts';
import { readTableFields } from '../kit/resource.ts';
import type { RestCall, Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { markScoreEntered } from '../scores/entries.ts';
import type { Row } from '../tables.ts';
import { getMemberName, getMemberPicture, getMembers, getMembersAndGuests } from '../teams/memberQueries.ts';
import { getLineupPicture } from './boxScore.ts';
import { batsSecond, getLineup, getSituation, loadGame, removePlays } from './game.ts';
import { type LineupInput, matchEntries } from './matchEntries.ts';
import { type LineupEntry, replay } from './replay.ts';

const EVENT_PATH = 'teams/:teamId/events/:eventId';
type EventCall = RestCall<{ eventId: number }>;

export const toLineupRecord = (entry: LineupEntry, store: Store): BaseballLineup => ({
  id: entry.id,
  playerId: entry.player,
  playerName: entry.playerName,
  playerProfileImage: getLineupPicture(store, entry),
  number: entry.number,
  battingOrder: entry.battingOrder,
  position: entry.position,
});

const lineupFields = {
  player: number,
  opponentPlayer: number,
  playerName: text,
  number: text,
  battingOrder: number,
  position: number,
};

const readLineup = (body: unknown, ours: boolean): LineupInput[] =>
  list(json({}))
    .read(body)
    .map((item) => {
      const { opponentPlayer, player, ...rest } = readFields(lineupFields, item);
      return { ...rest, player: ours ? player : opponentPlayer };
    });

/** Replaces a side's lineup. Plays, stats and result players refer to entries by id, so a player who stays keeps theirs. */
function setLineup(store: Store, ids: { teamId: number; eventId: number }, ours: boolean, sent: LineupInput[]) {
  const stored = getLineup(store, ids.eventId, ours);
  const matches = matchEntries(stored, sent);
  // Removed and added again, because the lineup is read in the order of the rows.
  for (const { id } of stored) store.remove('baseballLineups', { id });
  sent.forEach((entry, i) => {
    store.add('baseballLineups', { ...matches[i], ...entry, ...ids, ours });
  });
}

const toSettingsRecord = ({ half, extraInnings, useDH }: Row<'baseballGameSettings'>): BaseballGameSettings => ({
  half,
  extraInnings,
  useDH,
});

export function lineupRoutes({ route }: Router) {
  const listLineup = ({ store, params: { eventId } }: EventCall, ours: boolean) =>
    getLineup(store, eventId, ours).map((entry) => toLineupRecord(entry, store));

  for (const [side, ours] of [
    ['baseball', true],
    ['baseballOpponent', false],
  ] as const) {
    route('GET', `${EVENT_PATH}/${side}Lineups`, (call) => listLineup(call, ours));
    route('PUT', `${EVENT_PATH}/${side}Lineups`, (call) => {
      const { store, teamId, params, body } = call;
      setLineup(store, { teamId, eventId: params.eventId }, ours, readLineup(body, ours));
      if (call.query.get('resetPlays') === 'true') removePlays(call.store, call.params.eventId);
      return listLineup(call, ours);
    });
    const restorePath = ours ? 'restoreBaseballLineups' : 'restoreBaseballOpponentLineups';
    route('GET', `${EVENT_PATH}/${restorePath}`, (call) => {
      removePlays(call.store, call.params.eventId);
      return listLineup(call, ours);
    });
    /** The players in the game after a play, and those who can still come in. */
    const getSubstitutionOptions = ({ store }: RestCall, eventId: number, playId?: number) => {
      const { sides } = getSituation(store, eventId, playId);
      const { order, field, substitutedOut } = sides[ours === batsSecond(store, eventId) ? 1 : 0];
      const inGame = new Set([...order.map(({ player }) => player), ...field]);
      const entries = getLineup(store, eventId, ours).map((entry) => ({
        ...entry,
        battingOrder: order.find(({ player }) => player === entry.id)?.slot ?? 0,
        position: Math.max(0, field.indexOf(entry.id)),
      }));
      const toRecords = (lineup: LineupEntry[]) => lineup.map((entry) => toLineupRecord(entry, store));
      return {
        replaceable: toRecords(entries.filter(({ id }) => inGame.has(id))),
        substitutes: toRecords(entries.filter(({ id }) => !inGame.has(id) && !substitutedOut.has(id))),
      };
    };
    for (const [name, kind] of [
      ['ReplaceablePlayers', 'replaceable'],
      ['Substitutes', 'substitutes'],
    ] as const) {
      route('GET', `${EVENT_PATH}/${side}${name}`, (call) => getSubstitutionOptions(call, call.params.eventId)[kind]);
      route(
        'GET',
        `${EVENT_PATH}/plays/:playId/${side}${name}`,
        (call) => getSubstitutionOptions(call, call.params.eventId, call.params.playId)[kind],
      );
    }
  }
  const requireEntry = ({ store, params }: EventCall, id: number) =>
    orNotFound(store.find('baseballLineups', { eventId: params.eventId, id }));
  route('PUT', `${EVENT_PATH}/baseballLineups/:id`, (call) => {
    const change = readTableFields('baseballLineups', ['playerName', 'number'], call.body);
    const entry = call.store.update('baseballLineups', requireEntry(call, call.params.id), change);
    const { id, playerName, ours, player } = entry;
    return { id, playerName, number: entry.number, opponentPlayer: { ...nullId(player), Valid: !ours } };
  });

  route('GET', `${EVENT_PATH}/baseballGameSettings`, ({ store, params }) =>
    toSettingsRecord(orNotFound(store.find('baseballGameSettings', { eventId: params.eventId }))),
  );
  for (const method of ['POST', 'PUT'])
    route(method, `${EVENT_PATH}/baseballGameSettings`, ({ store, teamId, body, params: { eventId } }) => {
      const input = readFields({ half: flag, extraInnings: flag, useDH: flag }, body);
      const old = store.find('baseballGameSettings', { eventId });
      if (old && (old.half !== input.half || old.useDH !== input.useDH)) removePlays(store, eventId);
      return toSettingsRecord(
        old
          ? store.update('baseballGameSettings', old, input)
          : store.add('baseballGameSettings', { ...input, teamId, eventId }),
      );
    });

  route('GET', `${EVENT_PATH}/rosters`, (call): Rosters => {
    const { store, params } = call;
    const { attendees } = groupMembersByAttendance(call, orNotFound(store.get('events', params.eventId)));
    const toRosterMember = (member: Row<'members'>): RosterMember => ({
      id: member.id,
      name: getMemberName(store, member),
      profileImage: getMemberPicture(store, member),
      number: member.number,
      position: member.position,
      role: member.role,
      memberType: member.memberType,
    });
    const attendeeIds = new Set(attendees.map(({ id }) => id));
    return {
      attendees: attendees.map(toRosterMember),
      members: getMembers(call)
        .filter(({ id }) => !attendeeIds.has(id))
        .map(toRosterMember),
      guests: getMembersAndGuests(call)
        .filter(({ role }) => role === 'guest')
        .map(toRosterMember),
    };
  });

  route('GET', `${EVENT_PATH}/baseballLineups/:lineupId/positionChanges`, (call): PositionChange[] => {
    const { store, params } = call;
    const timeByMoveId = new Map<number, { inning: number; half: boolean; outCount: number }>();
    replay(loadGame(store, params.eventId), {
      onMove: ({ id }, _, { inning, half, out }) => {
        timeByMoveId.set(id, { inning, half, outCount: out });
      },
    });
    return store.where('baseballMoves', { eventId: params.eventId }).flatMap(({ id, substitution, undone }) => {
      if (!substitution || undone || ![substitution.in, substitution.out].includes(params.lineupId)) return [];
      const incoming = store.get('baseballLineups', substitution.in ?? 0);
      const enteredTime = {
        inning: substitution.inning ?? 0,
        half: !incoming?.ours,
        outCount: substitution.outCount ?? 0,
      };
      return {
        id,
        inName: incoming?.playerName ?? '',
        inProfileImage: incoming ? getLineupPicture(store, incoming) : '',
        ...(timeByMoveId.get(id) ?? enteredTime),
        position: substitution.position ?? 0,
      };
    });
  });
}

/** Stores a substitution or position change. One entered with the box score isn't part of the play-by-play. */
export function addBaseballSubstitution({ store, teamId, body, params: { eventId } }: EventCall) {
  const substitution = body as Row<'baseballMoves'>['substitution'];
  const box = substitution?.scoreType === 'box';
  if (!box) store.remove('baseballMoves', { eventId, undone: true });
  markScoreEntered(store, { teamId, eventId });
  return store.add('baseballMoves', { eventId, substitution, box });
}
