/** Records of games and catalogues: nothing but their fields. */
import { flag, int, nullFloat, nullInt, nullText, text, time } from './fields.ts';
import type { Router } from './http.ts';
import { resource, sheet, single } from './resource.ts';

/**
 * The names after the colons matter beyond routing: the helpers filter rows by these parameters
 * and store them in new ones.
 */
const T = 'teams/:teamId',
  E = `${T}/events/:eventId`;
/**
 * Shared by everything that `play` registers, whichever side it belongs to.
 */
const side = { period: int, time: nullInt, opponentId: nullInt, description: text };
/**
 * Spread into several kinds of play. It is a group of fields, unlike the single field `player` of
 * points, stats and matchups.
 */
const player = { userId: nullInt, teamMemberId: nullInt, opponentPlayer: nullText };

export function recordPaths(router: Router) {
  // For catalogues that are sorted by name and refuse a record without one. `more` is spread last,
  // so it can add fields or replace the two defaults.
  const named = (path: string, table: string, more = {}) =>
    resource(
      router,
      `${T}/${path}`,
      { name: text, description: text, ...more },
      { table, need: ['name'], order: 'name' },
    );
  named('seasons', 'seasons', { startsAt: time, endsAt: time });
  named('tournaments', 'tournaments');
  named('opponents', 'opponents', { opponentType: text });
  // `files` is stored as it comes in, but its `write` makes each reply show an empty list.
  resource(
    router,
    `${T}/opponents/:opponentId/opponentMembers`,
    { name: text, number: text, position: text, bio: text, files: { read: (v) => v, write: () => [] } },
    { table: 'opponentMembers', need: ['name'], order: 'name' },
  );

  // The last part of the path is also the table's name, so renaming one renames both. A field
  // given here wins over one of the same name in `side`.
  const play = (path: string, fields: object) =>
    resource(router, `${E}/${path}`, { ...side, ...fields }, { table: path });
  play('goals', {
    opponentGoal: flag,
    ownGoal: flag,
    penaltyKick: flag,
    goal: nullInt,
    goalTeamMemberId: nullInt,
    assist: nullInt,
    assistTeamMemberId: nullInt,
  });
  play('cards', { cardType: text, count: nullInt, ...player });
  play('points', {
    player: nullInt,
    assist1: nullInt,
    assist2: nullInt,
    opponentPlayerId: nullInt,
    goalie: nullInt,
    point: int,
    attempts: int,
    scoreMethod: int,
    success: flag,
    onTarget: flag,
    extraMan: flag,
  });
  play('stats', { player: nullInt, opponentPlayerId: nullInt, success: nullInt, failure: nullInt, criterion: int });
  play('matchups', { extraPeriod: flag, player: nullInt, opponentPlayer: nullInt });
  play('shots', {
    shoot: nullInt,
    shootTeamMemberId: nullInt,
    assist1: nullInt,
    assist2: nullInt,
    goalie: nullInt,
    point: int,
    success: flag,
    onTarget: flag,
    extraMan: flag,
    pointX: nullFloat,
    pointY: nullFloat,
  });
  // Both kinds have the same fields, yet each gets its own path and table.
  for (const kind of ['draws', 'faceOffs'])
    play(kind, {
      won: flag,
      pickup: nullInt,
      opponentPickup: nullText,
      pointX: nullFloat,
      pointY: nullFloat,
      ...player,
    });
  for (const kind of ['groundBalls', 'intercepts', 'clears', 'fouls'])
    play(kind, {
      count: nullInt,
      successCount: nullInt,
      failureCount: nullInt,
      foulType: nullInt,
      penalty: nullInt,
      ...player,
    });
  play('possessions', { startsAt: int, endsAt: int });

  // The last argument lets a GET answer with playerNum 1 before anything is saved; the first write
  // then stores that value along with what was sent.
  single(
    router,
    `${E}/gameSettings`,
    { competition: int, teamCompetition: flag, playerNum: int, extraPeriod: int },
    'gameSettings',
    { playerNum: 1 },
  );
  // Without initial values a GET is refused with 404 until the first write creates the record.
  single(router, `${E}/baseballGameSettings`, { half: flag, extraInnings: flag, useDH: flag }, 'baseballGameSettings');
  single(
    router,
    `${T}/baseballSettings`,
    { minPlateAppearance: int, minInningsPitched: int, inningsPerGame: int },
    'baseballSettings',
    { inningsPerGame: 9 },
  );
  // The two lineups differ only in the field that names the player.
  const lineup = { playerName: text, number: text, battingOrder: int, position: int };
  // A row is recognised by its player or, where that is null or 0, by name and batting order, such
  // as "Ann3". Without a player, a changed batting order therefore means a new id. The reply adds
  // `playerId`, which is 0 when the player is null.
  sheet(
    router,
    `${E}/baseballLineups`,
    { player: nullInt, ...lineup },
    'lineups',
    (r) => r.player || `${r.playerName}${r.battingOrder}`,
    (r) => ({ playerId: r.player ?? 0 }),
  );
  // Works like the lineup above, but both the key and `playerId` come from `opponentPlayer`.
  sheet(
    router,
    `${E}/baseballOpponentLineups`,
    { opponentPlayer: nullInt, ...lineup },
    'opponentLineups',
    (r) => r.opponentPlayer || `${r.playerName}${r.battingOrder}`,
    (r) => ({ playerId: r.opponentPlayer ?? 0 }),
  );
  // The key leaves out the coordinates, so a player who is moved keeps the row's id.
  sheet(router, `${E}/formations`, { playerId: int, pointX: int, pointY: int }, 'formations', (r) => r.playerId);
  sheet(router, `${E}/players`, { player: nullInt, position: text, number: text }, 'players', (r) => r.player);
}
