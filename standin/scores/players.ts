// The players of an individual sport's game, and the settings of a combat match.
import type { GameOpponentPlayer, GamePlayer, GameSettings } from '../../src/api/records/index.ts';
import { EVENT_PATH, type EventCall } from '../events/eventRoute.ts';
import { json, list } from '../kit/fieldTypes.ts';
import { orNotFound } from '../kit/httpError.ts';
import { readTableFields } from '../kit/resource.ts';
import type { Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { defaultRow, type Row } from '../tables.ts';
import { getMemberProfile } from '../teams/memberQueries.ts';
import { getBoutCount } from './general.ts';
import { lineUpPlayers, removeLineupEntry } from './lineups.ts';
import { getScoreSetting } from './settings.ts';

/**
 * Lists who plays on each side of a game, replaces those lists and keeps the game's settings. Both
 * sides' rows refer to member records and are joined with them on reading, so a changed name shows
 * at once. Our own players are also tied to the `lineups` table: `setPlayers` drops entries of
 * players who leave and then calls `lineUpPlayers`. A change of settings can clear the game's
 * bouts and points, because these depend on the number of bouts.
 */
const listPlayers = (store: Store, eventId: number): GamePlayer[] =>
  store.where('players', { eventId }).map((row) => {
    // The member may be gone while the player row remains, hence the `?.` and the empty defaults
    // below.
    const member = store.get('members', row.player);
    const { name, picture } = getMemberProfile(store, row.player);
    const { id, createdAt, updatedAt } = row;
    // What was entered for this game goes before the member's usual values. `||` is used because a
    // blank string in the row means nothing was entered: a row with '' and a member with number
    // '7' give '7'.
    const positionAndNumber = {
      position: row.position || (member?.position ?? ''),
      number: row.number || (member?.number ?? ''),
    };
    return {
      id,
      playerId: row.player,
      playerName: name,
      playerProfileImage: picture,
      ...positionAndNumber,
      createdAt,
      updatedAt,
    };
  });
/**
 * Works like `listPlayers`, but takes names and images from the opponent's own member table and
 * adds the team. A missing member leads to opponent id 0, and the team name is empty if that finds
 * no row.
 */
const listOpponentPlayers = (store: Store, eventId: number): GameOpponentPlayer[] =>
  store.where('opponentPlayers', { eventId }).map((row) => {
    const member = store.get('opponentMembers', row.opponentPlayer);
    const { id, createdAt, updatedAt } = row;
    return {
      id,
      playerId: row.opponentPlayer,
      playerName: member?.name ?? '',
      playerProfileImage: member?.profileImage ?? '',
      position: row.position || (member?.position ?? ''),
      number: row.number || (member?.number ?? ''),
      teamName: store.get('opponents', member?.opponentId ?? 0)?.name ?? '',
      createdAt,
      updatedAt,
    };
  });

/** Sets who plays for us in an individual sport's game. */
export function setPlayers(
  store: Store,
  { id: eventId, teamId }: Pick<Row<'events'>, 'id' | 'teamId'>,
  players: Partial<Row<'players'>>[],
) {
  // `remove` hands back the deleted rows, so the loop sees the old players after the table is
  // already empty for this game.
  for (const { player } of store.remove('players', { eventId })) {
    const entry = store.find('lineups', { eventId, teamMemberId: player });
    // A player who is in the new list too keeps the line-up entry and its id. With players 4 and 5
    // before and 5 and 6 now, only the entry of 4 goes. An empty list takes all of the old players
    // out of the line-up.
    if (entry && !players.some((it) => it.player === player)) removeLineupEntry(store, eventId, entry.id);
  }
  // The game and team come last in the spread, so values in the player's row can't move it to
  // another game.
  for (const player of players) store.add('players', { ...player, teamId, eventId });
  // Has to follow the inserts, since it gets only the game and must find the new players in the
  // store.
  lineUpPlayers(store, { teamId, eventId });
}

/** In an individual sport a single player or a pair stands for its side, a line each. */
const namesOf = (players: { playerName: string }[]) =>
  players.length <= 2 ? players.map(({ playerName }) => playerName).join('\n') : '';
/** What the app calls our side and the opponent. The opponent's name is empty if the game has none. */
export const getSideNames = (store: Store, { id, teamId, opponentId }: Row<'events'>) => ({
  teamName: namesOf(listPlayers(store, id)) || (store.get('teams', teamId)?.name ?? ''),
  opponentName: namesOf(listOpponentPlayers(store, id)) || (store.get('opponents', opponentId)?.name ?? ''),
});

const getGameSettings = ({ store, params: { eventId } }: EventCall): GameSettings => {
  // A game without saved settings is answered from the table's default row, and nothing is stored
  // by reading.
  const { competition, teamCompetition, playerNum, extraPeriod } =
    store.find('gameSettings', { eventId }) ?? defaultRow('gameSettings');
  // A player number of 0 is reported as 1, so a side has at least one player.
  return { competition, teamCompetition, playerNum: playerNum || 1, extraPeriod };
};

export function playerRoutes({ route }: Router) {
  route('GET', `${EVENT_PATH}/players`, ({ store, params }) => listPlayers(store, params.eventId));
  route('POST', `${EVENT_PATH}/players`, ({ store, teamId, params: { eventId }, body }) => {
    const rows = list(json({})).read(body);
    // Only these three fields are taken from the body; the team and game come from the path.
    setPlayers(
      store,
      { teamId, id: eventId },
      rows.map((row) => readTableFields('players', ['player', 'position', 'number'], row)),
    );
    return listPlayers(store, eventId);
  });
  route('GET', `${EVENT_PATH}/opponentPlayers`, ({ store, params }) => listOpponentPlayers(store, params.eventId));
  route('POST', `${EVENT_PATH}/opponentPlayers`, ({ store, teamId, params: { eventId }, body }) => {
    // The sent list replaces the old one as a whole, so an empty list leaves the opponent without
    // players.
    store.remove('opponentPlayers', { eventId });
    for (const row of list(json({})).read(body)) {
      const values = readTableFields('opponentPlayers', ['opponentPlayer', 'position', 'number'], row);
      store.add('opponentPlayers', { ...values, teamId, eventId });
    }
    return listOpponentPlayers(store, eventId);
  });

  route('GET', `${EVENT_PATH}/gameSettings`, getGameSettings);
  // Both methods do the same: they update the game's row if there is one and otherwise add it.
  for (const method of ['POST', 'PUT'])
    route(method, `${EVENT_PATH}/gameSettings`, (call) => {
      const { store, teamId, body, params } = call;
      const { eventId } = params;
      const input = readTableFields(
        'gameSettings',
        ['competition', 'teamCompetition', 'playerNum', 'extraPeriod'],
        body,
      );
      const old = store.find('gameSettings', { eventId });
      if (old) store.update('gameSettings', old, input);
      else store.add('gameSettings', { ...input, teamId, eventId });
      // Reading the settings back fills in defaults, such as a player number of 1, so the checks
      // below and the answer use the effective values.
      const saved = getGameSettings(call);
      // The bouts are reset if they no longer fit.
      const becameIndividual = old?.competition === 'team' && saved.competition === 'individual';
      // The bouts are counted after saving, so the new settings apply. With four matchups and a
      // count of three, both tables are emptied; with three and three they stay. Points go
      // together with the matchups, as they would otherwise count for bouts that are gone.
      if (becameIndividual || store.where('matchups', { eventId }).length > getBoutCount(store, eventId))
        for (const table of ['matchups', 'points'] as const) store.remove(table, { eventId });
      return saved;
    });
  route('GET', 'teams/:teamId/scoreSettings', ({ store, teamId }) =>
    getScoreSetting(orNotFound(store.get('teams', teamId)).sportId),
  );
}
