// What a season's scores and a tournament's have in common.
import type { ScoreListItem, SeasonScoreGroup } from '@/api/records';
import { appendRows } from '../kit/pagedList';
import { withLike } from '../shared/likes';

export const PAGE_SIZE = 10;

export interface ScorePages {
  scores: ScoreListItem[];
  /** Where the last loaded page begins. A page that fails doesn't move it, so it is asked for again. */
  offset: number;
  hasNextPage: boolean;
  /** Why the next page failed. */
  moreError?: unknown;
}

export const firstPage = (rows?: ScoreListItem[] | null): ScorePages => ({
  scores: rows ?? [],
  offset: 0,
  hasNextPage: (rows?.length ?? 0) >= PAGE_SIZE,
  moreError: undefined,
});

export interface ScorePageReply {
  /** The page's scores are in the first group. */
  data: SeasonScoreGroup[] | null;
  offset: number;
}
export function withPage<List extends ScorePages>(list: List, { data, offset }: ScorePageReply): List {
  if (offset <= list.offset) return list; // it was asked for twice
  const rows = data?.[0]?.scores ?? [];
  return { ...list, scores: appendRows(list.scores, rows), offset, hasNextPage: rows.length >= PAGE_SIZE };
}

/** Season 0 has the scores without a season. Tournament 0 stands for all of the season's games. */
export const scorePagePath = (seasonId: number, tournamentId: number, offset: number) =>
  `seasons/${seasonId}/tournaments/${tournamentId}/scores/?q=&reverse=true&limit=${PAGE_SIZE}&offset=${offset}`;

export const withGameFields = <List extends ScorePages>(
  list: List,
  gameId: number,
  fields: (score: ScoreListItem) => Partial<ScoreListItem>,
) =>
  list.scores.some((score) => score.gameId === gameId)
    ? { ...list, scores: list.scores.map((it) => (it.gameId === gameId ? { ...it, ...fields(it) } : it)) }
    : list;

export interface LikeChange {
  data: { gameId: number; liked: boolean; count: number };
}
export const withLikeChange = <List extends ScorePages>(list: List, { data }: LikeChange) =>
  withGameFields(list, data.gameId, (score) => withLike(score, data));
