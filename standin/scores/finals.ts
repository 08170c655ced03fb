// Results over GraphQL: final scores, games against an opponent, most valuable players.
import { observation } from '../events/weather.ts';
import { connection, type Page } from '../kit/paging.ts';
import { found, refuse } from '../kit/refusal.ts';
import type { Asking } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import type { Row } from '../tables.ts';
import { player } from '../teams/people.ts';
import { familyOf } from '../teams/sports.ts';
import { outcome, resultOf } from './scoreboard.ts';

type Event = Row<'events'>;

/** The union tells by its type name which totals it holds. */
function finalScore(store: Store, event: Event) {
  // A game without a result has no final score, and callers get null rather than 0–0.
  const result = resultOf(store, event);
  if (!result) return null;
  // These four are taken out so that `rest` doesn't carry them into a type that names them
  // differently or lacks them: baseball turns `us` into `usRun`, and only baseball passes `latter`
  // on.
  const { us, opponent, shootout, latter, ...rest } = result;
  const { sportId = 1 } = store.get('teams', event.teamId) ?? {};
  const family = familyOf(sportId);
  if (family === 'baseball') return { __typename: 'BaseballScore', ...rest, usRun: us, opponentRun: opponent, latter };
  // A shootout of [4, 3] gives true, 4 and 3. Without one the flag is false and both counts are 0,
  // so the flag has to be read before the counts.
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
  // Only sports 4 and 5 have a type of their own here; for any other id the lookup is undefined
  // and the plain 'FinalScore' is used.
  const lacrosse = { 4: 'WomensLacrosseScore', 5: 'MensLacrosseScore' }[sportId];
  return { __typename: lacrosse ?? 'FinalScore', ...rest, us, opponent };
}

/**
 * Collects what is shown around a game. A team, opponent, season or tournament that no longer
 * exists gives an empty name, not an error.
 */
function gameNames(store: Store, event: Event) {
  const weather = observation(store, event);
  return {
    teamName: store.get('teams', event.teamId)?.name ?? '',
    opponentName: store.get('opponents', event.opponentId)?.name ?? '',
    seasonName: store.get('seasons', event.seasonId)?.name ?? '',
    tournamentName: store.get('tournaments', event.tournamentId)?.name ?? '',
    finalScore: finalScore(store, event),
    weatherObservation: weather && { id: event.id, weatherCode: weather.weatherCode, temperature: weather.temp },
  };
}

/** In order of time, the oldest first. */
const endedGames = ({ store, teamId }: Asking) =>
  store
    .where('events', { teamId })
    .filter(({ eventType, endsAt }) => eventType === 'game' && Date.parse(endsAt) < Date.now())
    .sort((a, b) => (a.startsAt < b.startsAt ? -1 : 1));
/**
 * Games without a result are left out, and the order stays oldest first, which
 * `getOpponentRecentMatchScoreByGameID` relies on.
 */
const against = (asking: Asking, opponentId: number) =>
  endedGames(asking).filter((event) => event.opponentId === opponentId && resultOf(asking.store, event));
const matchScore = (store: Store, event: Event) => ({
  ...gameNames(store, event),
  gameId: event.id,
  gameTitle: event.title,
  startsAt: event.startsAt,
});

/**
 * `playerId` is the id of a line-up row, not of a member, so the member is found through the
 * line-up. If that row is gone, the member id falls back to 0 and the member type to an empty
 * string.
 */
function mvp(row: Row<'mvps'>, { store }: Asking) {
  const teamMemberId = store.get('lineups', row.playerId)?.teamMemberId ?? 0;
  const { name, picture } = player(store, teamMemberId);
  const memberType = store.get('members', teamMemberId)?.memberType ?? '';
  return {
    id: row.id,
    gameId: row.eventId,
    note: row.note,
    player: { id: row.playerId, name, teamMemberId, memberType, profileImage: picture },
  };
}
/**
 * `playerId` is a line-up id. A missing or null note is saved as an empty string.
 */
interface Choice {
  gameId: number;
  playerId: number;
  note?: string | null;
}
const choose = ({ gameId, playerId, note }: Choice, asking: Asking) => {
  const { store, teamId } = asking;
  // Searches by game and line-up id together, so a player from another game's line-up is refused
  // before anything is saved.
  if (!store.find('lineups', { eventId: gameId, id: playerId })) refuse(400, 'Not in the line-up');
  return mvp(store.add('mvps', { teamId, eventId: gameId, playerId, note: note ?? '' }), asking);
};

export const resultFields = {
  getGameFinalScore: ({ gameId }: { gameId: number }, { store }: Asking) =>
    finalScore(store, found(store.get('events', gameId))),
  // Turns the oldest-first list round, so the newest game comes first. Without a limit one game is
  // returned. Games with no result are kept, with a null `finalScore`.
  getRecentEndGames: ({ limit }: { limit?: number | null }, asking: Asking) =>
    endedGames(asking)
      .reverse()
      .slice(0, limit ?? 1)
      .map((event) => ({ ...event, ...gameNames(asking.store, event) })),
  getRecentCreatedFinalScore: (_: object, asking: Asking) => {
    const { store } = asking;
    // Pairs each game with its result and drops those without one, since the sort below needs the
    // result's own time.
    const saved = endedGames(asking).flatMap((event) => {
      const result = resultOf(store, event);
      return result ? [{ event, result }] : [];
    });
    // Sorted by when the result was created, not by when the game was played: a score entered
    // today for last month's game comes first.
    const [last] = saved.sort((a, b) => (a.result.createdAt < b.result.createdAt ? 1 : -1));
    if (!last) return null;
    const { event, result } = last;
    return { ...gameNames(store, event), id: result.id, eventId: event.id, startsAt: event.startsAt };
  },
  getOpponentMatchSummary: ({ opponentId }: { opponentId: number }, asking: Asking) => {
    // The `!` holds because `against` has already dropped the games without a result.
    const outcomes = against(asking, opponentId).map((event) => outcome(resultOf(asking.store, event)!));
    const count = (wanted: string) => outcomes.filter((one) => one === wanted).length;
    return {
      opponentId,
      totalGames: outcomes.length,
      totalWins: count('win'),
      totalLosses: count('loss'),
      totalDraws: count('draw'),
    };
  },
  getOpponentMatchScores: ({ opponentId, pageParam }: { opponentId: number; pageParam: Page }, asking: Asking) =>
    connection(against(asking, opponentId), pageParam, (event) => matchScore(asking.store, event)),
  getOpponentRecentMatchScoreByGameID: ({ gameId }: { gameId: number }, asking: Asking) => {
    const game = asking.store.get('events', gameId);
    if (!game?.opponentId) return null;
    // The list runs from oldest to newest, so the last game that started earlier is the nearest
    // one before this game. The strict comparison keeps the game itself out.
    const last = against(asking, game.opponentId).findLast(({ startsAt }) => startsAt < game.startsAt);
    return last ? matchScore(asking.store, last) : null;
  },

  getGameMostValuablePlayers: ({ gameId }: { gameId: number }, asking: Asking) =>
    asking.store.where('mvps', { eventId: gameId }).map((row) => mvp(row, asking)),
  createGameMostValuablePlayers: ({ input }: { input: Choice[] }, asking: Asking) =>
    input.map((choice) => choose(choice, asking)),
  updateGameMostValuablePlayers: ({ gameId, input }: { gameId: number; input: Choice[] }, asking: Asking) => {
    // The input replaces the game's whole list, so the old rows go first and an empty input leaves
    // none. New rows are saved under the `gameId` of each choice, which has to agree with the
    // outer one.
    asking.store.remove('mvps', { eventId: gameId });
    return input.map((choice) => choose(choice, asking));
  },
  updateGameMostValuablePlayer: ({ id, input }: { id: number; input: Choice }, asking: Asking) => {
    const { store } = asking;
    const { playerId, note } = input;
    // Only the player and the note change. Leaving the note out clears the saved one.
    return mvp(store.change('mvps', found(store.get('mvps', id)), { playerId, note: note ?? '' }), asking);
  },
  // `remove` hands back the removed rows, so the reply can still be built after the deletion. An
  // id that matches nothing passes undefined to `found`.
  deleteGameMostValuablePlayer: ({ id }: { id: number }, asking: Asking) =>
    mvp(found(asking.store.remove('mvps', { id })[0]), asking),
};
