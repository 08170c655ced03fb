// Results over GraphQL: final scores, games against an opponent, most valuable players.
import { getWeatherObservation } from '../events/weather.ts';
import { orNotFound, refuse } from '../kit/httpError.ts';
import { type PageParams, toConnection } from '../kit/paging.ts';
import type { RequestContext } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import type { Row } from '../tables.ts';
import { getMemberProfile } from '../teams/memberQueries.ts';
import { getSportFamily } from '../teams/sports.ts';
import { getSideNames } from './players.ts';
import { getGameResult } from './scoreboard.ts';

/**
 * Answers GraphQL queries about finished and scored games, and manages the most valuable players
 * of a game. The game queries start from `getGames`, which sorts by start, and later steps rely on
 * that order. `getGameResult` decides whether a game has a result at all; games without one are
 * dropped from the opponent statistics and have a null final score elsewhere. Most valuable
 * players refer to line-up entries, so adding one first checks that the entry belongs to the game.
 */
type Event = Row<'events'>;

/** `__typename` selects the sport's member of the GraphQL union. */
function getFinalScore(store: Store, event: Event) {
  const result = getGameResult(store, event);
  if (!result) return null;
  // `rest` keeps the id, the outcome and the creation time, which all types share. The shoot-out
  // and `latter` are taken out, so that only the football and baseball types carry them.
  const { us, opponent, shootout, latter, ...rest } = result;
  // A game whose team is missing is treated as sport 1.
  const { sportId = 1 } = store.get('teams', event.teamId) ?? {};
  const family = getSportFamily(sportId);
  if (family === 'baseball') return { __typename: 'BaseballScore', ...rest, usRun: us, opponentRun: opponent, latter };
  if (family === 'football')
    return {
      __typename: sportId === 2 ? 'FutsalScore' : 'FootballScore',
      ...rest,
      usFullTime: us,
      opponentFullTime: opponent,
      penaltyShootout: !!shootout,
      usPenaltyShootout: shootout?.[0] ?? 0,
      opponentPenaltyShootout: shootout?.[1] ?? 0,
    };
  // Sports 4 and 5 have their own type; for another id the lookup is undefined and the general
  // type applies.
  const lacrosseTypeName = { 4: 'WomensLacrosseScore', 5: 'MensLacrosseScore' }[sportId];
  return { __typename: lacrosseTypeName ?? 'FinalScore', ...rest, us, opponent };
}

/**
 * The part that several answers share. A season or tournament that isn't found gives an empty
 * name, while a missing score gives null.
 */
function getGameSummary(store: Store, event: Event) {
  const weather = getWeatherObservation(store, event);
  return {
    ...getSideNames(store, event),
    seasonName: store.get('seasons', event.seasonId)?.name ?? '',
    tournamentName: store.get('tournaments', event.tournamentId)?.name ?? '',
    finalScore: getFinalScore(store, event),
    weatherObservation: weather && { id: event.id, weatherCode: weather.weatherCode, temperature: weather.temp },
  };
}

/** Oldest first. */
const getGames = ({ store, teamId }: RequestContext) =>
  store.where('events', { teamId, eventType: 'game' }).sort((a, b) => (a.startsAt < b.startsAt ? -1 : 1));
/**
 * The clock is read at each call, so a game joins the list once its end has passed. An end that
 * can't be parsed compares as false and leaves the game out.
 */
const getEndedGames = (context: RequestContext) =>
  getGames(context).filter(({ endsAt }) => Date.parse(endsAt) < Date.now());
/** A result counts as soon as it is entered, which may be before the event's end. */
const getGamesAgainst = (context: RequestContext, opponentId: number) =>
  getGames(context).filter((event) => event.opponentId === opponentId && getGameResult(context.store, event));
const toMatchScore = (store: Store, event: Event) => ({
  ...getGameSummary(store, event),
  gameId: event.id,
  gameTitle: event.title,
  startsAt: event.startsAt,
});

/**
 * `playerId` is the id of a line-up entry, so the member is found in two steps: entry 12 may
 * belong to member 4. If the entry is gone, the member id is 0.
 */
function toMvpRecord(row: Row<'mvps'>, { store }: RequestContext) {
  const teamMemberId = store.get('lineups', row.playerId)?.teamMemberId ?? 0;
  const { name, picture } = getMemberProfile(store, teamMemberId);
  const memberType = store.get('members', teamMemberId)?.memberType ?? '';
  return {
    id: row.id,
    gameId: row.eventId,
    note: row.note,
    player: { id: row.playerId, name, teamMemberId, memberType, profileImage: picture },
  };
}
interface MvpInput {
  gameId: number;
  playerId: number;
  note?: string | null;
}
/**
 * Searches by game and entry together, so an entry from another game's line-up is refused as well.
 */
function requireInLineup({ gameId, playerId }: MvpInput, { store }: RequestContext) {
  if (!store.find('lineups', { eventId: gameId, id: playerId })) refuse(400, 'Not in the line-up');
}
/**
 * The check comes before the insert, so a refused player leaves no row. A missing or null note is
 * stored as an empty text.
 */
const addMvp = (mvp: MvpInput, context: RequestContext) => {
  requireInLineup(mvp, context);
  const { gameId, playerId, note } = mvp;
  const { store, teamId } = context;
  return toMvpRecord(store.add('mvps', { teamId, eventId: gameId, playerId, note: note ?? '' }), context);
};

export const resultResolvers = {
  getGameFinalScore: ({ gameId }: { gameId: number }, { store }: RequestContext) =>
    getFinalScore(store, orNotFound(store.get('events', gameId))),
  // The games come oldest first, so they are reversed before the cut. Without a limit one game is
  // returned; a limit of 0 gives an empty list, because `??` replaces only null and undefined.
  getRecentEndGames: ({ limit }: { limit?: number | null }, context: RequestContext) =>
    getEndedGames(context)
      .reverse()
      .slice(0, limit ?? 1)
      .map((event) => ({ ...event, ...getGameSummary(context.store, event) })),
  getRecentCreatedFinalScore: (_: object, context: RequestContext) => {
    const { store } = context;
    // Keeps each result next to its game, so that it needn't be computed again for sorting and for
    // the id.
    const scoredGames = getGames(context).flatMap((event) => {
      const result = getGameResult(store, event);
      return result ? [{ event, result }] : [];
    });
    // The result's `createdAt` holds the score row's `updatedAt`, so the order follows that time
    // and not the start of the game. The comparison is turned round to put the latest first.
    const [last] = scoredGames.sort((a, b) => (a.result.createdAt < b.result.createdAt ? 1 : -1));
    if (!last) return null;
    const { event, result } = last;
    return { ...getGameSummary(store, event), id: result.id, eventId: event.id, startsAt: event.startsAt };
  },
  getOpponentMatchSummary: ({ opponentId }: { opponentId: number }, context: RequestContext) => {
    // `getGamesAgainst` kept only games with a result, which is why the `!` holds. An outcome is a
    // win, a loss or a draw, so the three counts add up to the total.
    const outcomes = getGamesAgainst(context, opponentId).map((event) => getGameResult(context.store, event)!.outcome);
    const count = (expected: string) => outcomes.filter((result) => result === expected).length;
    return {
      opponentId,
      totalGames: outcomes.length,
      totalWins: count('win'),
      totalLosses: count('loss'),
      totalDraws: count('draw'),
    };
  },
  // Summaries are built in the callback passed to `toConnection`, so the filtered list holds plain
  // events until then.
  getOpponentMatchScores: (
    { opponentId, pageParam }: { opponentId: number; pageParam: PageParams },
    context: RequestContext,
  ) => toConnection(getGamesAgainst(context, opponentId), pageParam, (event) => toMatchScore(context.store, event)),
  getOpponentRecentMatchScoreByGameID: ({ gameId }: { gameId: number }, context: RequestContext) => {
    const game = context.store.get('events', gameId);
    // An opponent id of 0 means that none is set. It must not reach the search, which would match
    // other games without an opponent.
    if (!game?.opponentId) return null;
    // The list is sorted by start, so the last match is the closest earlier game. For games at 10,
    // 12 and 14 o'clock, the one at 14 gets the one at 12. The strict comparison keeps the game
    // itself out.
    const last = getGamesAgainst(context, game.opponentId).findLast(({ startsAt }) => startsAt < game.startsAt);
    return last ? toMatchScore(context.store, last) : null;
  },

  getGameMostValuablePlayers: ({ gameId }: { gameId: number }, context: RequestContext) =>
    context.store.where('mvps', { eventId: gameId }).map((row) => toMvpRecord(row, context)),
  createGameMostValuablePlayers: ({ input }: { input: MvpInput[] }, context: RequestContext) =>
    input.map((mvp) => addMvp(mvp, context)),
  // Replaces the whole list, so an empty input leaves the game without most valuable players. The
  // rows are added anew and get new ids.
  updateGameMostValuablePlayers: (
    { gameId, input }: { gameId: number; input: MvpInput[] },
    context: RequestContext,
  ) => {
    for (const mvp of input) requireInLineup(mvp, context); // a refused list changes nothing
    context.store.remove('mvps', { eventId: gameId });
    return input.map((mvp) => addMvp(mvp, context));
  },
  // Changes the player and the note only; the row stays with its game, and a note that is left out
  // becomes empty.
  updateGameMostValuablePlayer: ({ id, input }: { id: number; input: MvpInput }, context: RequestContext) => {
    const { store } = context;
    const { playerId, note } = input;
    return toMvpRecord(
      store.update('mvps', orNotFound(store.get('mvps', id)), { playerId, note: note ?? '' }),
      context,
    );
  },
  // The deleted row comes back from `remove` and is the answer. An unknown id removes nothing, so
  // the first element is undefined and ends in a not-found error.
  deleteGameMostValuablePlayer: ({ id }: { id: number }, context: RequestContext) =>
    toMvpRecord(orNotFound(context.store.remove('mvps', { id })[0]), context),
};
