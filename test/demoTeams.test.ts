import type { GamesWithoutScoresGroup, SeasonScoreGroup } from '@/api/records';

test.each([
  ['futsal', '1-2 3-1'],
  ['womenslacrosse', '5-8 9-6'],
  ['menslacrosse', '4-7 8-5'],
  ['rugby', '10-17 22-10'],
  ['volleyball', '0-3 3-1'],
  ['tennis', '0-2 2-1'],
  ['kendo', '0-2 2-1'],
])('the entries of the %s demo add up to its results, and a game is left to score', async (account, results) => {
  standIn.loadDemo();
  const email = `${account}@example.com`;
  const { teamId } = standIn.store.find('members', { userId: standIn.store.find('users', { email })!.id })!;
  const get = async <T>(path: string) => (await standIn.as(email, 'GET', `teams/${teamId}/${path}`)) as T;

  const [season] = await get<SeasonScoreGroup[]>('scores');
  expect(season!.scores.map(({ us, opponent }) => `${us}-${opponent}`).join(' ')).toBe(results);
  const [unscored] = await get<GamesWithoutScoresGroup[]>('gamesWithoutScores');
  expect(unscored!.events.length).toBeGreaterThan(0);
});
