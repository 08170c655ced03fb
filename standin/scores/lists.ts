// The team's games by season: those with a score and those that still lack one.
import type { GamesWithoutScoresGroup, ScoreListItem, SeasonScoreGroup } from '../../src/api/records/index.ts';
import { eventRecord } from '../events/event.ts';
import { observation } from '../events/weather.ts';
import type { Asking, Router } from '../kit/router.ts';
import { nullId } from '../kit/wire.ts';
import type { Row } from '../tables.ts';
import { countComments, likesOf } from '../talk.ts';
import { familyOf } from '../teams/sports.ts';
import { resultOf } from './scoreboard.ts';

type Event = Row<'events'>;
const T = 'teams/:teamId';
const PAGE = 10;

function item(event: Event, asking: Asking): ScoreListItem {
  const { store } = asking;
  const score = store.find('scores', { eventId: event.id })!;
  const { us, opponent, latter } = resultOf(store, event)!;
  const team = store.get('teams', event.teamId);
  const family = familyOf(team?.sportId ?? 1);
  const opponentName = store.get('opponents', event.opponentId)?.name;
  const tournament = store.get('tournaments', event.tournamentId)?.name;
  const weather = observation(store, event);
  return {
    id: score.id,
    gameId: event.id,
    gameStartsAt: event.startsAt,
    gameTitle: event.title,
    teamName: team?.name ?? '',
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
      win: nullId(score.win),
      loss: nullId(score.loss),
      save: nullId(score.save),
      gameWinningRBI: nullId(score.gameWinningRBI),
    }),
    ...likesOf(asking, 'score', event.id),
    commentsCount: countComments(store, 'score', event.id),
    openCommentsCount: countComments(store, 'openEvent', event.id),
  };
}

/** The newest season first, games without one last. */
function seasons({ store, teamId }: Asking) {
  const named = store
    .where('seasons', { teamId })
    .sort((a, b) => (a.startsAt < b.startsAt ? 1 : -1))
    .map(({ id, name }) => ({ seasonId: id, seasonName: name }));
  return [...named, { seasonId: 0, seasonName: '' }];
}
const gamesOf = ({ store, teamId }: Asking) =>
  store
    .where('events', { teamId })
    .filter(({ eventType }) => eventType === 'game')
    .sort((a, b) => (a.startsAt < b.startsAt ? 1 : -1));
const page = (query: URLSearchParams) => {
  const from = Number(query.get('offset')) || 0;
  return [from, from + (Number(query.get('limit')) || PAGE)] as const;
};

export function scoreListPaths({ route }: Router) {
  const scored = (call: Asking) => gamesOf(call).filter((event) => resultOf(call.store, event));
  const tournaments = (call: Asking, games: Event[]) =>
    [...new Set(games.map(({ tournamentId }) => tournamentId))].flatMap((id) => {
      const row = call.store.get('tournaments', id);
      return row ? [{ id, name: row.name }] : [];
    });
  route('GET', `${T}/scores`, (call): SeasonScoreGroup[] => {
    const all = scored(call);
    return seasons(call).flatMap((season) => {
      const games = all.filter(({ seasonId }) => seasonId === season.seasonId);
      const scores = games.slice(...page(call.query)).map((event) => item(event, call));
      return games.length ? [{ ...season, tournaments: tournaments(call, games), scores }] : [];
    });
  });
  /** 0 stands for no season, or for every tournament. */
  route('GET', `${T}/seasons/:seasonId/tournaments/:tournamentId/scores`, (call): SeasonScoreGroup[] => {
    const { seasonId, tournamentId } = call.params;
    const games = scored(call).filter(
      (event) => event.seasonId === seasonId && (!tournamentId || event.tournamentId === tournamentId),
    );
    const season = seasons(call).find((one) => one.seasonId === seasonId);
    const scores = games.slice(...page(call.query)).map((event) => item(event, call));
    return season ? [{ ...season, tournaments: tournaments(call, games), scores }] : [];
  });
  route('GET', `${T}/gamesWithoutScores`, (call): GamesWithoutScoresGroup[] => {
    const open = gamesOf(call).filter(
      (event) => Date.parse(event.startsAt) < Date.now() && !resultOf(call.store, event),
    );
    return seasons(call).flatMap((season) => {
      const games = open.filter(({ seasonId }) => seasonId === season.seasonId).slice(...page(call.query));
      return games.length ? [{ ...season, events: games.map((event) => eventRecord(event, call)) }] : [];
    });
  });
}
