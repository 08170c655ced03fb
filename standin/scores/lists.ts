// Lists of the team's games by season, with and without a score.
import type { GamesWithoutScoresGroup, ScoreListItem, SeasonScoreGroup } from '../../src/api/records/index.ts';
import { countComments, getLikeSummary } from '../commentsAndLikes.ts';
import { toEventRecord } from '../events/event.ts';
import { getWeatherObservation } from '../events/weather.ts';
import { nullId } from '../kit/nullable.ts';
import type { RequestContext, Router } from '../kit/router.ts';
import type { Row } from '../tables.ts';
import { getSportFamily } from '../teams/sports.ts';
import { getSideNames } from './players.ts';
import { getGameResult } from './scoreboard.ts';

/**
 * Serves a team's games grouped by season: scored games for all seasons or for one season and
 * tournament, and games that still lack a score. Each route starts from getGames, newest first,
 * splits the result by whether getGameResult finds one, and then matches games to the groups of
 * getSeasonGroups through getSeasonId. Season 0 stands for no season in both of these, which is
 * what lets such games find their group. Paging comes after the grouping, so offset and limit
 * count within one season.
 */
type Event = Row<'events'>;
const TEAM_PATH = 'teams/:teamId';
const PAGE_SIZE = 10;
const DAY_MS = 86_400_000;

function toScoreListItem(event: Event, context: RequestContext): ScoreListItem {
  const { store } = context;
  // The game must already have a result: both non-null assertions rely on the caller having
  // filtered with getScoredGames.
  const score = store.find('scores', { eventId: event.id })!;
  const { us, opponent, latter } = getGameResult(store, event)!;
  const family = getSportFamily(store.get('teams', event.teamId)?.sportId ?? 1);
  const { teamName, opponentName } = getSideNames(store, event);
  const tournament = store.get('tournaments', event.tournamentId)?.name;
  const weather = getWeatherObservation(store, event);
  // Looks the lineup entry up instead of passing the stored id on, so a credit whose entry is gone
  // doesn't point at a missing row.
  const getCreditedId = (id: number) => nullId(store.get('baseballLineups', id)?.id);
  // Spreading an empty string, undefined or false adds nothing, so the optional keys are absent
  // rather than empty.
  return {
    id: score.id,
    gameId: event.id,
    gameStartsAt: event.startsAt,
    gameTitle: event.title,
    teamName,
    ...(opponentName && { gameOpponent: { name: opponentName } }),
    ...(tournament && { gameTournament: { name: tournament } }),
    publishLevel: event.publishLevel,
    ...(weather && { weatherObservation: { temp: weather.temp, weatherCode: weather.weatherCode } }),
    us,
    opponent,
    ...(family === 'football' && { usFullTime: us, opponentFullTime: opponent }),
    penaltyShootout: score.penaltyShootout,
    usPenaltyShootout: score.usPenaltyShootout,
    opponentPenaltyShootout: score.opponentPenaltyShootout,
    ...(family === 'baseball' && {
      usRun: us,
      opponentRun: opponent,
      latter,
      win: getCreditedId(score.win),
      loss: getCreditedId(score.loss),
      save: getCreditedId(score.save),
      gameWinningRBI: getCreditedId(score.gameWinningRBI),
    }),
    ...getLikeSummary(context, 'score', event.id),
    commentsCount: countComments(store, 'score', event.id),
    openCommentsCount: countComments(store, 'openEvent', event.id),
  };
}

/** The newest season first, games without one last. */
function getSeasonGroups({ store, teamId }: RequestContext) {
  const named = store
    .where('seasons', { teamId })
    .sort((a, b) => (a.startsAt < b.startsAt ? 1 : -1))
    .map(({ id, name }) => ({ seasonId: id, seasonName: name }));
  // This group has to be last and use 0, the value getSeasonId falls back to; without it, games
  // without a season would be in no group.
  return [...named, { seasonId: 0, seasonName: '' }];
}
/** A game whose season was deleted has none any more. */
const getSeasonId = ({ store }: RequestContext, event: Event) => store.get('seasons', event.seasonId)?.id ?? 0;
const getGames = ({ store, teamId }: RequestContext) =>
  store
    .where('events', { teamId })
    .filter(({ eventType }) => eventType === 'game')
    .sort((a, b) => (a.startsAt < b.startsAt ? 1 : -1));
/**
 * Gives start and end for slice: offset 20 without a limit becomes [20, 30]. Text that isn't a
 * number, and a limit of 0, fall back to the defaults.
 */
const readPageRange = (query: URLSearchParams) => {
  const from = Number(query.get('offset')) || 0;
  return [from, from + (Number(query.get('limit')) || PAGE_SIZE)] as const;
};

export function scoreListRoutes({ route }: Router) {
  const getScoredGames = (call: RequestContext) => getGames(call).filter((event) => getGameResult(call.store, event));
  // Lists each tournament once, in the order of its newest game, and drops ids that have no
  // tournament row.
  const getTournaments = (call: RequestContext, games: Event[]) =>
    [...new Set(games.map(({ tournamentId }) => tournamentId))].flatMap((id) => {
      const row = call.store.get('tournaments', id);
      return row ? [{ id, name: row.name }] : [];
    });
  route('GET', `${TEAM_PATH}/scores`, (call): SeasonScoreGroup[] => {
    const all = getScoredGames(call);
    return getSeasonGroups(call).flatMap((season) => {
      const games = all.filter((event) => getSeasonId(call, event) === season.seasonId);
      // Each season is paged by itself. With offset 10, a season of 14 games shows its last 4 and
      // one of 6 shows none, yet both keep their group and full tournament list, as those depend
      // on games and not on the page.
      const scores = games.slice(...readPageRange(call.query)).map((event) => toScoreListItem(event, call));
      return games.length ? [{ ...season, tournaments: getTournaments(call, games), scores }] : [];
    });
  });
  /** `seasonId` 0 means games without a season; `tournamentId` 0 means all tournaments. */
  route('GET', `${TEAM_PATH}/seasons/:seasonId/tournaments/:tournamentId/scores`, (call): SeasonScoreGroup[] => {
    const { seasonId, tournamentId } = call.params;
    const games = getScoredGames(call).filter(
      (event) => getSeasonId(call, event) === seasonId && (!tournamentId || event.tournamentId === tournamentId),
    );
    // An unknown season gives an empty list, while a known one without matching games still gives
    // its group with empty scores, unlike the route for all seasons.
    const season = getSeasonGroups(call).find((group) => group.seasonId === seasonId);
    const scores = games.slice(...readPageRange(call.query)).map((event) => toScoreListItem(event, call));
    return season ? [{ ...season, tournaments: getTournaments(call, games), scores }] : [];
  });
  route('GET', `${TEAM_PATH}/gamesWithoutScores`, (call): GamesWithoutScoresGroup[] => {
    // The scorer prepares before the game begins.
    const unscoredGames = getGames(call).filter(
      (event) => Date.parse(event.startsAt) < Date.now() + DAY_MS && !getGameResult(call.store, event),
    );
    return getSeasonGroups(call).flatMap((season) => {
      // Paging applies only when limit is given: without it slice gets no arguments and keeps all
      // games, even if offset is set.
      const games = unscoredGames
        .filter((event) => getSeasonId(call, event) === season.seasonId)
        .slice(...(call.query.has('limit') ? readPageRange(call.query) : []));
      return games.length ? [{ ...season, events: games.map((event) => toEventRecord(event, call)) }] : [];
    });
  });
}
