import { configureStore } from '..';
import { reload } from '../kit/reload';
import type { Actions, RootState } from '../kit/types';

const { standIn } = globalThis;
const { store } = standIn;
/**
 * Fits the pages of both lists, as a season's path also has a tournament in it, with id 0.
 */
const PAGE = /GET .*tournaments\/\d+\/scores/;

/** A team with 25 games of one tournament that belong to no season, after the games of its season. */
async function setUp() {
  const teamId = store.rows('teams')[0]!.id;
  const tournament = store.add('tournaments', { teamId, name: 'Winter Cup' });
  // Newest games come first: 0 days ago is 25 January with `us` 0, 24 days ago is 1 January with
  // `us` 24.
  function addGame(daysAgo: number, us = daysAgo) {
    const startsAt = new Date(Date.UTC(2020, 0, 25 - daysAgo)).toISOString();
    const times = { startsAt, endsAt: startsAt };
    const game = store.add('events', { teamId, eventType: 'game', ...times, tournamentId: tournament.id });
    store.add('scores', { teamId, eventId: game.id, us, opponent: 0 });
  }
  for (const daysAgo of upTo(25)) addGame(daysAgo);
  standIn.signIn('ann@example.com');
  const { actions, dispatch, getState } = configureStore();
  await actions.fetchMeOnly();
  await actions.fetchMyTeams();
  // The paths of both lists are built from the current team, so it has to be set before they are
  // loaded.
  actions.setCurrentTeam(getState().myTeams.data[0]!);
  await Promise.all([actions.fetchScores(), actions.fetchTournamentScores(0, tournament)]);
  return { actions, dispatch, getState, addGame };
}
const upTo = (count: number) => Array.from({ length: count }, (_, i) => i);

describe.each([
  {
    name: 'a season',
    // The games here have no season; their group is the last one, and is asked for as season 0.
    rows: (s: RootState) => s.scores.data.at(-1)!.scores,
    more: (actions: Actions) => actions.fetchMoreScores(0),
    refresh: (actions: Actions) => actions.refreshScores(),
    like: (actions: Actions, gameId: number) => actions.changeScoresLikeState(gameId, 4, true),
  },
  {
    name: 'a tournament',
    rows: (s: RootState) => s.tournamentScores.scores,
    more: (actions: Actions) => actions.fetchMoreTournamentScores(),
    refresh: (actions: Actions) => actions.refreshTournamentScores(),
    like: (actions: Actions, gameId: number) => actions.changeTournamentScoresLikeState(gameId, 4, true),
  },
])('$name', ({ rows, more, refresh, like }) => {
  test('skips no page after a failure or two requests at once, and stops at the end', async () => {
    const { actions, getState } = await setUp();
    standIn.refuseNext(PAGE, 503);
    await more(actions);
    // The failed page left the offset at 0, so both ask for rows 10 to 19, which must be added
    // once.
    await Promise.all([more(actions), more(actions)]);
    expect(rows(getState()).map(({ us }) => us)).toEqual(upTo(20));
    await more(actions);
    expect(rows(getState()).map(({ us }) => us)).toEqual(upTo(25));
    // The third page had 5 rows, fewer than 10, so the list knows its end and sends no request.
    const calls = standIn.calls.length;
    await more(actions);
    expect(standIn.calls).toHaveLength(calls);
  });

  test('goes on behind its scores after others have added and deleted some above them', async () => {
    const { actions, getState, addGame } = await setUp();
    // Negative days put these 12 games above the loaded ones. The last loaded score has then
    // moved, so the first `more` reads 20 rows from the top; two further pages bring 10 and 6, and
    // the fourth call finds nothing left.
    for (const i of upTo(12)) addGame(-1 - i, 99);
    store.remove('scores', { us: 3 });
    for (let i = 0; i < 4; i++) await more(actions);
    expect(rows(getState()).map(({ us }) => us)).toEqual([
      ...upTo(12).map(() => 99),
      ...upTo(25).filter((us) => us !== 3),
    ]);
  });

  test('asks for nothing more once all its scores were loaded again', async () => {
    const { actions, getState } = await setUp();
    await more(actions);
    for (const us of upTo(5)) store.remove('scores', { us });
    // The 20 scores left are a multiple of the page size, but 30 were asked for, so no further
    // page may be expected.
    await more(actions);
    const calls = standIn.calls.length;
    await more(actions);
    expect(standIn.calls).toHaveLength(calls);
    expect(rows(getState()).map(({ us }) => us)).toEqual(upTo(25).slice(5));
  });

  test('drops a page that a refresh has overtaken', async () => {
    const { actions, getState } = await setUp();
    await more(actions);
    standIn.slowNext(PAGE, 50);
    // The slowed page holds games 20 to 24, which would show up below if it were still added.
    await Promise.all([more(actions), refresh(actions), more(actions)]);
    expect(rows(getState()).map(({ us }) => us)).toEqual(upTo(20));
  });

  test('loaded again by itself, it keeps its pages and goes on behind them', async () => {
    const { actions, dispatch, getState } = await setUp();
    await more(actions);
    await dispatch(reload(() => refresh(actions)));
    expect(rows(getState()).map(({ us }) => us)).toEqual(upTo(20));
    await more(actions);
    expect(rows(getState()).map(({ us }) => us)).toEqual(upTo(25));
  });

  test('loaded again by itself, it keeps a page that has come meanwhile', async () => {
    const { actions, dispatch, getState } = await setUp();
    const release = standIn.holdNext(/GET .*scores/);
    // Not awaited here, since it can't finish before `release`. It was sent when 10 rows were
    // loaded, and its reply must not cut off the 10 that `more` adds.
    const reloaded = dispatch(reload(() => refresh(actions)));
    await more(actions);
    release();
    await reloaded;
    expect(rows(getState()).map(({ us }) => us)).toEqual(upTo(20));
  });

  test('a game shows the result that was loaded last, and leaves with its score', async () => {
    const { actions, getState } = await setUp();
    const { id, gameId } = rows(getState())[3]!;
    store.update('scores', store.get('scores', id)!, { us: 30 });
    await actions.fetchScoreById(id, gameId);
    expect(rows(getState())[3]).toMatchObject({ gameId, us: 30 });
    // A score is deleted by its game's id, not by its own.
    await actions.deleteScore({ id: gameId, title: '' });
    expect(rows(getState()).map((row) => row.gameId)).not.toContain(gameId);
  });

  test('a like changes only its game', async () => {
    const { actions, getState } = await setUp();
    like(actions, rows(getState())[3]!.gameId);
    // `toMatchObject` also compares the array's length, so a second liked row would fail.
    expect(rows(getState()).filter(({ liked }) => liked)).toMatchObject([{ us: 3, likesCount: 4 }]);
  });
});
