// What counts for a season, for a tournament, and of all time.
import type { RequestContext } from '../kit/router.ts';
import { getGameResult } from '../scores/scoreboard.ts';
import type { Row } from '../tables.ts';
import { getGameStats, type StatsByPlayer, sumStats } from './gameStats.ts';

export type TeamContext = Pick<RequestContext, 'store' | 'teamId'>;
type Event = Row<'events'>;

/** With neither, the whole time. */
export interface Period {
  season?: Row<'seasons'>;
  tournament?: Row<'tournaments'>;
}

/** The newest first. */
export const getSeasons = ({ store, teamId }: TeamContext) =>
  store.where('seasons', { teamId }).sort((a, b) => (a.startsAt < b.startsAt ? 1 : -1));

const isWithin = ({ season }: Period, date: string) => !season || (date >= season.startsAt && date <= season.endsAt);

/** A game belongs to the season that was chosen for it, as in the score lists; other events have only their date. */
function includesEvent(period: Period, event: Event) {
  if (period.tournament) return event.tournamentId === period.tournament.id;
  return event.eventType === 'game' && period.season
    ? event.seasonId === period.season.id
    : isWithin(period, event.startsAt);
}

/** An event counts once it has begun, a game also when it has a result. */
export function getPeriodStats({ store, teamId }: TeamContext, period: Period) {
  const now = new Date().toISOString();
  const all = store.where('events', { teamId }).filter((event) => includesEvent(period, event));
  const games = all.filter((event) => event.eventType === 'game' && getGameResult(store, event));
  const events = all.filter((event) => event.startsAt <= now || games.includes(event));

  const statsOfGames = Map.groupBy(
    games.flatMap((event) => [...getGameStats(store, event)]),
    ([playerId]) => playerId,
  );
  const statsByPlayer: StatsByPlayer = new Map(
    [...statsOfGames].map(([playerId, entries]) => [playerId, sumStats(entries.map(([, stats]) => stats))]),
  );

  const attendances = new Map<number, number>();
  for (const { id: eventId } of events)
    for (const { teamMemberId, going } of store.where('attendances', { eventId }))
      if (going) attendances.set(teamMemberId, (attendances.get(teamMemberId) ?? 0) + 1);
  return { events, games, statsByPlayer, attendances };
}
export type PeriodStats = ReturnType<typeof getPeriodStats>;

/** The posts and comments of the period, for teams whose sport has no scores. */
export function getActivity({ store, teamId }: TeamContext, period: Period) {
  const written = (table: 'posts' | 'comments') =>
    store.where(table, { teamId }).filter(({ createdAt }) => isWithin(period, createdAt));
  return { posts: written('posts'), comments: written('comments') };
}
export const countOwn = (rows: readonly { userId: number }[], userId: number) =>
  userId ? rows.filter((row) => row.userId === userId).length : 0;
