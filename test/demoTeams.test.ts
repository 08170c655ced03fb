/*
 * Loads the demo data and reads it back as a signed-in member would, to see that the records
 * behind each result agree. The first test compares a season's game results with a fixed list for
 * eight teams. The second adds up the baseball box scores and stat lines, which must lead to the
 * same numbers by several ways.
 */
import type { GamesWithoutScoresGroup, ScoreRecord, SeasonScoreGroup } from '@/api/records';

test.each([
  ['futsal', '1-2 3-1'],
  ['softball', '3-4 6-4'],
  ['womenslacrosse', '5-8 9-6'],
  ['menslacrosse', '4-7 8-5'],
  ['rugby', '10-17 22-10'],
  ['volleyball', '0-3 3-1'],
  ['tennis', '0-2 2-1'],
  ['kendo', '0-2 2-1'],
])('the entries of the %s demo add up to its results, and a game is left to score', async (account, results) => {
  standIn.loadDemo();
  const email = `${account}@example.com`;
  // The team is reached from the account's address by way of its user and its membership, so no id
  // is written down here.
  const { teamId } = standIn.store.find('members', { userId: standIn.store.find('users', { email })!.id })!;
  const get = async <T>(path: string) => (await standIn.as(email, 'GET', `teams/${teamId}/${path}`)) as T;

  const [season] = await get<SeasonScoreGroup[]>('scores');
  expect(season!.scores.map(({ us, opponent }) => `${us}-${opponent}`).join(' ')).toBe(results);
  const [unscored] = await get<GamesWithoutScoresGroup[]>('gamesWithoutScores');
  expect(unscored!.events.length).toBeGreaterThan(0);
});

test('in the baseball demo, the stat lines agree with each other and with the result', async () => {
  standIn.loadDemo();
  const { id: teamId } = standIn.store.find('teams', { name: 'Alder Park Comets' })!;
  const games = standIn.store.where('scores', { teamId }).filter((score) => score.win);
  expect(games.some(({ boxScores }) => boxScores.length > 10)).toBe(true); // one by hand, with an extra inning
  for (const { eventId } of games) {
    const path = `teams/${teamId}/events/${eventId}/score`;
    const { us, opponent, scores, stats } = (await standIn.as('ann@example.com', 'GET', path)) as Required<ScoreRecord>;
    // A row without the column counts as 0.
    const sum = (rows: object[], column: string) =>
      rows.reduce((total: number, row) => total + ((row as Record<string, number>)[column] ?? 0), 0);
    // Only our rows have a valid team id, so the opponent's runs are all batting runs less ours.
    const ourBatters = stats.batting.filter((row) => row.teamId.Valid);
    expect([us, opponent]).toEqual([sum(ourBatters, 'R'), sum(stats.batting, 'R') - us]);
    expect(us + opponent).toBe(
      sum(
        scores
          .slice(1)
          .flat()
          .map((runs) => ({ runs })),
        'runs',
      ),
    );
    expect(sum(stats.pitching, 'H')).toBe(sum(stats.batting, 'H'));
    // An inning has three outs, so seven innings pitched need 21 putouts.
    expect(sum(stats.fielding, 'PO')).toBe(sum(stats.pitching, 'IP') * 3);
  }
});
