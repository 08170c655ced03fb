/*
 * Checks when incrementCreatedScoreAction asks for a store review. Each row of the table gives a
 * score, the other scores of the list and a number of saves, and the mocked requestReview shows
 * whether the question was asked.
 */
import { requestReview } from 'expo-store-review';
import { storage } from '@/api/storage';
import type { RootState } from '@/store/kit/types';
import { incrementCreatedScoreAction } from './scoreReview';

jest.mock('expo-store-review', () => ({ isAvailableAsync: async () => true, requestReview: jest.fn() }));

type Score = NonNullable<RootState['score']['data']>;
const player = { Valid: true, Int64: 7 };
const nobody = { Valid: false, Int64: 0 };
const won = { id: 1, usRun: 3, opponentRun: 2, win: nobody, gameWinningRBI: nobody };
const lost = { ...won, usRun: 1 };
/**
 * Has a result player, so it counts as complete. A row's listed scores thus add to the count
 * unless their id is that of the saved score.
 */
const other = (id: number) => ({ id, save: player });

test.each([
  ['a win with a result player', true, { ...won, gameWinningRBI: player }, [], 1],
  ['a win without one, after one complete score', false, won, [other(2)], 1],
  ['a win without one, after two', true, won, [other(2), other(3)], 1],
  ['a loss with a result player', false, { ...lost, win: player }, [], 1],
  ['a loss that the list has too', false, { ...lost, win: player }, [other(1)], 1],
  ['a loss with a result player, after a complete score', true, { ...lost, win: player }, [other(2)], 1],
  ['a loss, saved twice', true, lost, [], 2],
])('a review after %s: %s', async (_, isAsked, score, listed, saves) => {
  jest.mocked(requestReview).mockClear();
  // The saves of an earlier row must not count towards this one's.
  await storage.delete('reviews');
  const state = { scores: { data: [{ scores: [] }, { scores: listed }] }, currentTeam: {}, auth: {} };
  for (let save = 0; save < saves; save++)
    incrementCreatedScoreAction(state as unknown as RootState, 'boxScore', score as unknown as Score);
  // The action doesn't return the promise of its question, so pending work gets a turn of the
  // event loop before the mock is read.
  await new Promise(setImmediate);
  expect(requestReview).toHaveBeenCalledTimes(isAsked ? 1 : 0);
});
