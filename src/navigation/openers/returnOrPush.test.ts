/*
 * Runs returnOrPush on a fake navigator whose push and popN return a text, so the result tells
 * which one was called and with what. The stack holds the same route twice and another route
 * between.
 */
import { routeOf } from '../routes';
import type { Navigator } from '../screen';
import { returnOrPush } from './returnOrPush';

test.each([
  ['goes back to the page of the same record', '7', 'back 2'],
  ['stays on the page that is shown', '9', 'back 0'],
  ['opens the page of another record', '8', 'push 8'],
])('%s', async (_, matchOfferId, expected) => {
  const navigator: Partial<Navigator> = {
    // For '7', at index 1 of 4, popN gets 4 - 1 - 1 = 2. The 8 here is a teamId on another route,
    // so matchOfferId '8' finds nothing and is pushed.
    getCurrentRoutes: () => [
      routeOf('matchOffers'),
      routeOf('matchOfferDetail', { matchOfferId: '7' }),
      routeOf('matchmakingTeamProfile', { teamId: 8 }),
      routeOf('matchOfferDetail', { matchOfferId: '9' }),
    ],
    push: jest.fn((_route, params) =>
      Promise.resolve(`push ${(params as { matchOfferId: string }).matchOfferId}`),
    ) as never,
    popN: jest.fn((count) => Promise.resolve(`back ${count}`)) as never,
  };
  expect(await returnOrPush(navigator as Navigator, 'matchOfferDetail', { matchOfferId })).toBe(expected);
});
