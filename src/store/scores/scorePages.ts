// What a season's scores and a tournament's have in common.
import type { ScoreListItem, SeasonScoreGroup } from '@/api/records';
import { get } from '@/api/rest';
import { appendRows, type FurtherRows } from '../kit/pagedList';
import type { ReadReply } from '../kit/request';
import type { UpdateRecordAction } from '../kit/rootActions';
import { withFields } from '../kit/rows';
import type { RootState } from '../kit/types';
import { withLike } from '../shared/likes';
import { teamPath } from '../shared/paths';

export const PAGE_SIZE = 10;

export interface ScorePages {
  scores: ScoreListItem[];
  /** Where the last loaded page begins. A page that fails doesn't move it, so it is asked for again. */
  offset: number;
  hasNextPage: boolean;
  /** Why the next page failed. */
  moreError?: unknown;
}

/** The list after its first pages were loaded as one: only a full page can have another behind it. */
export const firstPages = (rows: ScoreListItem[] | null = []): ScorePages => ({
  scores: rows ?? [],
  offset: Math.max(Math.ceil((rows?.length ?? 0) / PAGE_SIZE) - 1, 0) * PAGE_SIZE,
  hasNextPage: !!rows?.length && rows.length % PAGE_SIZE === 0,
  moreError: undefined,
});

export interface ScorePageReply {
  data: FurtherRows<ScoreListItem>;
  offset: number;
}
export function withPage<List extends ScorePages>(list: List, { data, offset }: ScorePageReply): List {
  if (offset <= list.offset) return list; // it was asked for twice
  if (Array.isArray(data))
    return { ...list, scores: appendRows(list.scores, data), offset, hasNextPage: data.length >= PAGE_SIZE };
  return { ...list, ...firstPages(data.all), hasNextPage: data.all.length >= offset + PAGE_SIZE };
}

/** Season 0 has the scores without a season. Tournament 0 stands for all of the season's games. */
export const scorePagePath = (seasonId: number, tournamentId: number, offset: number, limit = PAGE_SIZE) =>
  `seasons/${seasonId}/tournaments/${tournamentId}/scores/?q=&reverse=true&limit=${limit}&offset=${offset}`;
/**
 * The `send` of a read of the next page, which asks for the last loaded score too. If another stands in its place, scores
 * were added or deleted above, and all are loaded again.
 */
export const sendNextPage =
  (scores: ScoreListItem[], offset: number, pathOf: (offset: number, limit: number) => string) =>
  async (s: RootState, readReply: ReadReply): Promise<FurtherRows<ScoreListItem>> => {
    const readScores = async (...range: [number, number]) =>
      (await readReply<SeasonScoreGroup[] | null>(get(teamPath(s, pathOf(...range)))))?.[0]?.scores ?? [];
    const [last, ...page] = await readScores(Math.max(0, scores.length - 1), PAGE_SIZE + 1);
    return last?.id === scores.at(-1)?.id ? page : { all: await readScores(0, offset + PAGE_SIZE) };
  };
/** For all pages that a list has loaded. */
export const loadedPagesPath = (seasonId: number, tournamentId: number, { offset }: ScorePages) =>
  scorePagePath(seasonId, tournamentId, 0, offset + PAGE_SIZE);

const withGameFields = <List extends ScorePages>(
  list: List,
  gameId: number | undefined,
  fields: (score: ScoreListItem) => Partial<ScoreListItem>,
): List => {
  const scores = list.scores.map((score) => {
    const news = score.gameId === gameId ? fields(score) : {};
    const isNewer = Object.entries(news).some(([field, value]) => value !== score[field as keyof ScoreListItem]);
    return isNewer ? { ...score, ...news } : score;
  });
  return scores.every((score, i) => score === list.scores[i]) ? list : { ...list, scores };
};

export interface LikeChange {
  data: { gameId: number; liked: boolean; count: number };
}
export const withLikeChange = <List extends ScorePages>(list: List, { data }: LikeChange) =>
  withGameFields(list, data.gameId, (score) => withLike(score, data));

const resultFields = [
  ...['us', 'opponent', 'usFullTime', 'opponentFullTime', 'usRun', 'opponentRun', 'latter'],
  ...['penaltyShootout', 'usPenaltyShootout', 'opponentPenaltyShootout'],
  ...['liked', 'likesCount', 'commentsCount', 'openCommentsCount'],
];
/** A score that was loaded or saved, or the home feed's latest result. */
interface NewerScore {
  gameId?: number;
  eventId?: number;
  finalScore?: object;
}
/** The fields of such a record that a row takes over. */
export function resultIn(record: object) {
  const fields = { ...record, ...(record as NewerScore).finalScore } as Record<string, unknown>;
  return Object.fromEntries(resultFields.filter((it) => it in fields).map((it) => [it, fields[it]]));
}

/**
 * The list with a newer copy of a score, or without a deleted one. The kit can't find these rows itself: they aren't in
 * `data`, and a score is deleted by its game's id.
 */
export function withNewerScore<List extends ScorePages>(list: List, { keys, id, record }: UpdateRecordAction): List {
  if (!keys.includes('score')) return list;
  if (!record) {
    const scores = list.scores.filter(({ gameId }) => gameId !== id);
    return scores.length < list.scores.length ? { ...list, scores } : list;
  }
  const { gameId, eventId } = record as NewerScore;
  const news = resultIn(record);
  return withGameFields(list, gameId ?? eventId, (row) => withFields(row, news));
}
