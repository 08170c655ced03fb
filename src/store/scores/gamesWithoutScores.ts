/*
 * Keeps the current team's games without a score. A load asks for the whole list, while a refresh
 * asks for its first page and hands over the full request as `sendAgain`.
 */
import type { GamesWithoutScoresGroup } from '@/api/records';
import { type ReloadState, refreshActions, reloadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { teamRequest } from '../shared/paths';
import { PAGE_SIZE } from './scorePages';

/** The current team's games that have no score yet, by season. */
type GamesWithoutScoresState = ReloadState<GamesWithoutScoresGroup[]>;
const initial = (): GamesWithoutScoresState => ({ loaded: false, refreshing: false, data: [] });

const reducers = reloadReducers<GamesWithoutScoresState>();
const games = slice('gamesWithoutScores', initial, {
  ...reducers,
  // The reply may be null, which is stored as an empty list so that readers can rely on an array.
  LOAD_SUCCESS: (s, { data }: { data: GamesWithoutScoresGroup[] | null }) =>
    reducers.LOAD_SUCCESS(s, { data: data ?? [] }),
});

export { games as gamesWithoutScoresSlice };

/**
 * Load and refresh share this request, so both mean the same full list.
 */
const allGames = teamRequest('gamesWithoutScores');
export const fetchGamesWithoutScores = (): Thunk => read(games, { begin: 'LOAD', ...allGames });
export const refreshGamesWithoutScores = (): Thunk =>
  read(games, {
    ...refreshActions,
    ...teamRequest(`gamesWithoutScores?limit=${PAGE_SIZE}&offset=0`),
    sendAgain: allGames.send,
  });
