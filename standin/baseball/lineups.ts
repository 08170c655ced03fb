// Both teams' line-ups of a baseball game, its settings, and the roster.
import type { BaseballGameSettings, BaseballLineup, RosterMember, Rosters } from '../../src/api/records/index.ts';
import { groupMembersByAttendance } from '../events/attendance.ts';
import { EVENT_PATH, type EventCall } from '../events/eventRoute.ts';
import { flag, isRecord, json, list, number, readFields, text } from '../kit/fieldTypes.ts';
import { orNotFound, refuse } from '../kit/httpError.ts';
import { nullId } from '../kit/nullable.ts';
import { readTableFields } from '../kit/resource.ts';
import type { Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import type { Row } from '../tables.ts';
import { getMemberName, getMemberPicture, getMembers, getMembersAndGuests } from '../teams/memberQueries.ts';
import { translate } from '../texts.ts';
import { getLineupPicture } from './boxScore.ts';
import { batsSecond, getLineup, getMoveHistory, getSituation, removePlays } from './game.ts';
import { type LineupInput, matchEntries } from './matchEntries.ts';
import type { LineupEntry } from './situation.ts';

/**
 * Takes order and position from the entry it is given, not from the store, so that plays.ts can
 * pass an entry with the place that the player has at the moment.
 */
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

/**
 * The app sends a player's id under one key for our side and another for the opponent's. Both end
 * up in player, so that the rest of the code needs no distinction.
 */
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
  // Has the same indexes as sent; undefined where the player is new to the lineup.
  const matches = matchEntries(stored, sent);
  // Undone moves don't count: a game whose plays were all undone can still get other starting
  // positions.
  const isRecorded = getMoveHistory(store, ids.eventId).done.length > 0;
  // The side that bats second is sides[1]. That is ours if we bat second, and the opponent's if we
  // don't, hence the comparison. field has the entry id at each position. It must be read before
  // the rows are removed, because the replay starts from them.
  const { field } = getSituation(store, ids.eventId).sides[batsSecond(store, ids.eventId) === ours ? 1 : 0];
  // Removed and added again, because the lineup is read in the order of the rows.
  for (const { id } of stored) store.remove('baseballLineups', { id });
  sent.forEach((entry, i) => {
    const match = matches[i];
    // Once plays are recorded, a new position holds from now on. The game began with the old one.
    const isMoved =
      isRecorded && match && match.position !== entry.position && (entry.position || field.includes(match.id));
    // If a shortstop (6) is sent as second baseman (4) after the first play, the row keeps 6 and a
    // move to 4 is added below. Writing 4 into the row would change who fielded the earlier plays.
    const position = isMoved ? match.position : entry.position;
    // match brings the stored id, which the plays refer to; a new player has none to bring. The
    // order of the spreads matters: what was sent replaces the stored values, and the position
    // chosen above replaces the one sent.
    store.add('baseballLineups', { ...match, ...entry, position, ...ids, ours });
    // The same lineup may have been sent before.
    if (isMoved && field[entry.position] !== match.id)
      store.add('baseballMoves', {
        eventId: ids.eventId,
        substitution: {
          substitutionType: 5,
          out: match.id,
          position: entry.position,
          inning: null,
          outCount: 0,
          description: '',
        },
      });
  });
  // Only our own players are team members and can be in the game's lineup.
  if (ours) updateGameLineup(store, ids);
}

/**
 * Leaves out the id, which belongs to the earlier game. matchEntries then looks for the player
 * among this game's entries.
 */
const toLineupInput = ({ player, playerName, number, battingOrder, position }: LineupEntry): LineupInput => ({
  player,
  playerName,
  number,
  battingOrder,
  position,
});
/** Of the team's last game before this one; the opponent's, of the last game against the same opponent. */
function findPreviousLineup(store: Store, event: Row<'events'>, ours: boolean) {
  // Newest first. The strict comparison of the start times keeps the game itself out. For the
  // opponent's side, an opponent id is required, because two games without one would otherwise
  // count as the same opponent.
  const earlierGames = store
    .where('events', { teamId: event.teamId, eventType: 'game' })
    .filter(({ startsAt }) => startsAt < event.startsAt)
    .filter(({ opponentId }) => ours || (opponentId && opponentId === event.opponentId))
    .sort((a, b) => (a.startsAt < b.startsAt ? 1 : -1));
  // Skips games for which no lineup was entered. Undefined if there is none at all, which the
  // route answers with a 404.
  return earlierGames.map(({ id }) => getLineup(store, id, ours)).find(({ length }) => length);
}

/** The members who are in the batting order, in the field or on the bench can become the game's MVPs. */
function updateGameLineup(store: Store, { teamId, eventId }: { teamId: number; eventId: number }) {
  // Guests and placeholders are all player 0, so they are a single item in the set, and it is
  // skipped when rows are added.
  const memberIds = new Set(getLineup(store, eventId, true).map(({ player }) => player));
  // delete returns true for a member who is still in the lineup, which keeps the row and leaves
  // only the new members in the set. With members 4 and 7 and rows for 4 and 9, the row of 4
  // stays, that of 9 goes and 7 gets one. A row that an MVP refers to stays in any case.
  for (const { id, teamMemberId } of store.where('lineups', { eventId }))
    if (!memberIds.delete(teamMemberId) && !store.find('mvps', { playerId: id })) store.remove('lineups', { id });
  for (const teamMemberId of memberIds) if (teamMemberId) store.add('lineups', { teamId, eventId, teamMemberId });
}

/** The runs of each half belong to the other side now, or the wrong players have batted. */
function resetScore(store: Store, eventId: number) {
  removePlays(store, eventId);
  // Looked up after removePlays, which updates the same row.
  const score = store.find('scores', { eventId });
  if (score) store.update('scores', score, { boxScores: [], us: null, opponent: null });
}

const toSettingsRecord = ({ half, extraInnings, useDH }: Row<'baseballGameSettings'>): BaseballGameSettings => ({
  half,
  extraInnings,
  useDH,
});

export function lineupRoutes({ route }: Router) {
  const listLineup = ({ store, params: { eventId } }: EventCall, ours: boolean) =>
    getLineup(store, eventId, ours).map((entry) => toLineupRecord(entry, store));

  // Both sides have the same routes; only the path and the value of ours differ.
  for (const [side, ours] of [
    ['baseball', true],
    ['baseballOpponent', false],
  ] as const) {
    route('GET', `${EVENT_PATH}/${side}Lineups`, (call) => listLineup(call, ours));
    route('PUT', `${EVENT_PATH}/${side}Lineups`, (call) => {
      const { store, teamId, language, query, body } = call;
      const { eventId } = call.params;
      const lineup = readLineup(body, ours);
      // Checked before the plays are removed, so a refused lineup leaves the game as it was.
      if (lineup.some(({ playerName }) => !playerName.trim())) refuse(422, translate(language, 'playerNameMissing'));
      // Has to come before setLineup: with no plays left, the positions sent become the starting
      // ones and are not stored as moves.
      if (query.get('resetPlays') === 'true') removePlays(store, eventId);
      setLineup(store, { teamId, eventId }, ours, lineup);
      // Read again from the store, because the app sent the entries without their ids.
      return listLineup(call, ours);
    });
    const restorePath = ours ? 'restoreBaseballLineups' : 'restoreBaseballOpponentLineups';
    route('GET', `${EVENT_PATH}/${restorePath}`, (call) => {
      const { store, teamId, language, params } = call;
      const { eventId } = params;
      const previous = findPreviousLineup(store, orNotFound(store.get('events', eventId)), ours);
      if (!previous) refuse(404, translate(language, 'noPreviousLineup'));
      setLineup(store, { teamId, eventId }, ours, previous.map(toLineupInput));
      removePlays(store, eventId);
      return listLineup(call, ours);
    });
  }
  // The event is part of the search, so the id of another game's entry is answered with not found.
  const requireEntry = ({ store, params }: EventCall, id: number) =>
    orNotFound(store.find('baseballLineups', { eventId: params.eventId, id }));
  route('PUT', `${EVENT_PATH}/baseballLineups/:id`, (call) => {
    // Only the name and the number can be changed here. Order and position go through the whole
    // lineup, where setLineup compares them with the recorded plays.
    const change = readTableFields('baseballLineups', ['playerName', 'number'], call.body);
    if (!change.playerName?.trim()) refuse(422, translate(call.language, 'playerNameMissing'));
    const entry = call.store.update('baseballLineups', requireEntry(call, call.params.id), change);
    const { id, playerName, ours, player } = entry;
    // Valid tells whether the entry is on the opponent's side, so it is false for our players even
    // if they have an id.
    return { id, playerName, number: entry.number, opponentPlayer: { ...nullId(player), Valid: !ours } };
  });

  route('GET', `${EVENT_PATH}/baseballGameSettings`, ({ store, params }) =>
    toSettingsRecord(orNotFound(store.find('baseballGameSettings', { eventId: params.eventId }))),
  );
  for (const method of ['POST', 'PUT'])
    route(method, `${EVENT_PATH}/baseballGameSettings`, ({ store, teamId, language, body, params: { eventId } }) => {
      if (!isRecord(body) || typeof body.half !== 'boolean') refuse(422, translate(language, 'halfMissing'));
      const input = readFields({ half: flag, extraInnings: flag, useDH: flag }, body);
      // Compared before the update below overwrites it. A change of extraInnings alone keeps the
      // plays and the score, and so does saving settings for the first time.
      const old = store.find('baseballGameSettings', { eventId });
      if (old && (old.half !== input.half || old.useDH !== input.useDH)) resetScore(store, eventId);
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
    // Keeps those who attend from being listed again under members. The guests are not filtered by
    // it.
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
}
