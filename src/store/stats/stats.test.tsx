/** The figures that the server computes from what the app enters for a game, checked against those worked out by hand. */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import type { StatsLeader } from '@/api/records';
import { addUser } from '../../../standin/demo/people';
import { signedIn } from '../../../test/signedIn';
import { StoreContext } from '../kit/hooks';
import { useTeamStats } from './useTeamStats';

const { standIn } = globalThis;
/**
 * Taken once when the module loads, so it relies on reset keeping the same store object: the tests
 * look up through it the rows that startGame adds during a reset.
 */
const { store: db } = standIn;
const HOUR = 3_600_000;
const names = ['Ann', 'Bob', 'Cy'] as const;

/** A team of three in a season, which has just played a game with all of them. */
async function startGame(sportId: number) {
  // The zeros are replaced inside the reset callback, where the rows get their ids. The object
  // itself stays the same, so the play functions receive the filled ids.
  const ids = { Ann: 0, Bob: 0, Cy: 0, opponent: 0, team: 0, game: 0, season: 0 };
  standIn.reset(({ store }, now) => {
    const at = (hours: number) => new Date(now.getTime() + hours * HOUR).toISOString();
    const teamId = store.add('teams', { name: 'Trio', sportId, locale: 'en' }).id;
    const opponentId = store.add('opponents', { teamId, name: 'Others' }).id;
    const seasonId = store.add('seasons', { teamId, name: 'Spring', startsAt: at(-999), endsAt: at(999) }).id;
    // An earlier season that ends where Spring begins. It gives the tests a second record, to show
    // that old posts are counted apart and that a moved game takes its figures along.
    store.add('seasons', { teamId, name: 'Before', startsAt: at(-9999), endsAt: at(-999) });
    // The game began two hours ago and ends in one, so it has started and lies within Spring.
    const game = { eventType: 'game', title: 'Derby', startsAt: at(-2), endsAt: at(1), opponentId, seasonId } as const;
    const eventId = store.add('events', { teamId, ...game }).id;
    Object.assign(ids, { opponent: opponentId, team: teamId, game: eventId, season: seasonId });
    // A name becomes three linked rows: a user, that user's membership in the team, and a place in
    // the game's lineup. The ids kept are those of the members, not of the users.
    for (const name of names) {
      const userId = addUser(store, { name, email: `${name.toLowerCase()}@example.com` }, '', 'en', at(-999)).id;
      const member = { teamId, userId, name, role: 'administrator', memberType: 'player' } as const;
      ids[name] = store.add('members', member).id;
      store.add('lineups', { teamId, eventId, teamMemberId: ids[name] });
    }
  });
  // Signing in comes after the reset, so that the app finds the new team. The user is Ann, as the
  // test of the user's own answers expects.
  const appStore = await signedIn();
  const { actions, getState } = appStore;
  const { id: gameId, seasonId } = { id: ids.game, seasonId: ids.season };
  // idOf searches these settings, so they have to be loaded before a case enters anything by name.
  await actions.fetchScoreSettingIfNeeded();

  // Fills the form from a freshly fetched score. enterPeriods and enterStats call it before their
  // edits, so that rows entered earlier are not overwritten by an old form.
  const openScoreForm = async () => {
    await actions.fetchScore(gameId);
    actions.setScoreFormData(getState().score.data!);
  };
  return {
    ids,
    appStore,
    actions,
    getState,
    /** The id of one of the sport's ways of scoring, or of its stats. */
    idOf(name: string) {
      // Both lists are searched as one, scoring methods first. A name that the sport has in
      // neither makes the lookup throw, which stops the test at the misspelt name.
      const { scoreMethods = [], statsCriteria = [] } = getState().scoreSetting.data;
      return [...scoreMethods, ...statsCriteria].find((row) => row.name === name)!.id;
    },
    // Sends one entry per body and waits for it before the next, so the entries reach the server
    // in the order in which a case lists them.
    async enter(resource: string, ...bodies: object[]) {
      for (const body of bodies)
        await actions.createScoreEntry(
          { gameId, resource, name: '' },
          body,
          () => [],
          () => {},
        );
    },
    // The periods start at index 1, after a row of [0, 0]. Thus [2, 0], [0, 1] is sent as [0, 0],
    // [2, 0], [0, 1], and the win expected in baseball has to come from the periods, since the
    // first row is a draw.
    async enterPeriods(list: 'scores' | 'boxScores', ...periods: [number, number][]) {
      await openScoreForm();
      actions.change(`scoreForm.data.${list}`, [[0, 0], ...periods]);
      await actions.updateBoxScores();
    },
    /** Baseball's stat lines, by the player's name. */
    async enterStats(type: 'batting' | 'pitching' | 'fielding', typed: Record<string, object>) {
      await openScoreForm();
      const rows = getState().scoreForm.data.stats![type];
      // The typed figures are laid over the rows that the form already has, matched by player
      // name. A typed name without a row is ignored, and a row without typed figures stays as it
      // was.
      const edited = rows.map((row) => ({ ...row, ...typed[row.playerName] }));
      actions.change(`scoreForm.data.stats.${type}`, edited);
      await actions.updateBaseballBoxScores([type]);
    },
    /** The season's record, with "1 Ann 3, 2 Bob 1" for a list, and "1 Ann 75%" for a list of rates. */
    async readSeason() {
      await actions.refreshStats();
      // There is one record per season, so the game's own is picked by id. It must exist even when
      // nothing was entered.
      const record = getState().stats.data.find((row) => row.seasonId === seasonId)!;
      // An entry with a total other than zero is written as a rate, the others as a count. The
      // percent sign is added to all rates alike, so an ERA reads '4.76%' and innings pitched
      // '5.2%' in the expectations.
      const toText = ({ rank, userName, total, count, rate }: StatsLeader) =>
        `${rank} ${userName} ${total ? `${rate}%` : count}`;
      // Lists turn into text, an empty one into ''; other values stay as they are.
      return Object.fromEntries(
        Object.entries(record).map(([name, value]) => [
          name,
          Array.isArray(value) ? value.map(toText).join(', ') : value,
        ]),
      );
    },
    async readProfile(name: (typeof names)[number]) {
      await actions.fetchTeamMember(ids[name]);
      await actions.fetchTeamMemberGeneralStats(ids[name]);
      const { stats = [], goalieStats = [] } = getState().teamMemberGeneralStats.data.latestSeasonStats ?? {};
      // The default in the line above covers only undefined, so goalieStats can still be null here
      // and needs its own fallback. Both lists become pairs of name and value.
      const general = [...stats, ...(goalieStats ?? [])].map((stat) => [stat.name, stat.value]);
      // Joins the member's own stats with those of the latest season. On a shared name the
      // season's value wins, as it is spread last.
      return { ...getState().teamMember.data.stats, ...Object.fromEntries(general) };
    },
  };
}
type Game = Awaited<ReturnType<typeof startGame>>;

/**
 * One sport's game and the figures expected from it. Only the fields listed are compared, and a
 * field listed as undefined requires that the record has no value for it.
 */
interface Case {
  sportId: number;
  play: (game: Game, ids: Game['ids']) => Promise<unknown>;
  /** Some fields of the season's record. */
  team: object;
  /** Of Ann's profile. */
  Ann: object;
}
const cases: Record<string, Case> = {
  football: {
    sportId: 3,
    async play({ enter, actions, getState }, { Ann, Bob, Cy, opponent, game }) {
      // An own goal counts for the other side. Ours are Ann's two, Bob's penalty and the
      // opponent's own goal, 4 in all; theirs are Cy's own goal and their penalty, 2. Cy is
      // therefore missing from the goal leaders, and the opponent's penalty is not in
      // totalGoalsByPK.
      await enter(
        'goals',
        { goalTeamMemberId: Ann, assistTeamMemberId: Bob },
        { goalTeamMemberId: Ann },
        { goalTeamMemberId: Bob, penaltyKick: true },
        { goalTeamMemberId: Cy, ownGoal: true },
        { opponentGoal: true, opponentId: opponent, penaltyKick: true },
        { opponentGoal: true, opponentId: opponent, ownGoal: true },
      );
      // Ann and Bob have one card each and share rank 1. The opponent's card appears in no leader
      // list.
      await enter('cards', { teamMemberId: Bob }, { teamMemberId: Ann }, { opponentCard: true, opponentId: opponent });
      await actions.fetchScore(game);
      // The MVP form takes its player from the lineup in the fetched score, so the fetch has to
      // come first.
      const { id, userName } = getState().score.data!.lineups.find((entry) => entry.userName === 'Ann')!;
      actions.setMvpFormData([{ player: { id, name: userName }, note: '' }] as never);
      await actions.createGameMvp(game);
    },
    team: {
      totalWins: 1,
      totalGoalsFor: 4,
      totalGoalsAgainst: 2,
      totalGoalsByPK: 1,
      goalLeaders: '1 Ann 2, 2 Bob 1',
      assistLeaders: '1 Bob 1',
      cardLeaders: '1 Ann 1, 1 Bob 1',
      gameMvpLeaders: '1 Ann 1',
    },
    Ann: { goals: 2, assists: 0, gameMvps: 1 },
  },
  'women’s lacrosse': {
    sportId: 4,
    async play({ enter }, { Ann, Bob, Cy, opponent: opponentId }) {
      // Shots against us, with Cy in goal. Three of the four are on target and one of those goes
      // in, so the saving rate is 2 of 3, or 66.7%; the shot that is off target doesn't count.
      const theirs = { opponentId, goalieTeamMemberId: Cy };
      await enter(
        'shots',
        { shootTeamMemberId: Ann, success: true, onTarget: true },
        { shootTeamMemberId: Ann, onTarget: true },
        { shootTeamMemberId: Bob, assist1TeamMemberId: Ann, success: true, onTarget: true },
        { ...theirs, success: true, onTarget: true },
        { ...theirs, onTarget: true },
        { ...theirs, onTarget: true },
        theirs,
      );
      // Ours are 2 by Ann and 1 without a player, against 1 of theirs: 3 of 4 makes 75%.
      await enter('groundBalls', { teamMemberId: Ann, count: 2 }, { count: 1 }, { opponentId, count: 1 });
      await enter('draws', { teamMemberId: Bob, won: true }, { teamMemberId: Bob, won: false });
      // Possession is measured by duration: 60 for us and 100 - 60 = 40 for them gives 60%.
      await enter('possessions', { startsAt: 0, endsAt: 60 }, { opponentId, startsAt: 60, endsAt: 100 });
      await enter('intercepts', { teamMemberId: Ann, successCount: 2, failureCount: 1 });
    },
    team: {
      totalGoalsFor: 2,
      totalGoalsAgainst: 1,
      totalShootingPercentage: 66.7,
      totalSavingPercentage: 66.7,
      totalGroundBallPercentage: 75,
      totalDrawPercentage: 50,
      totalPossessionPercentage: 60,
      totalInterceptPercentage: 66.7,
      totalClearPercentage: undefined,
      goalLeaders: '1 Ann 1, 1 Bob 1',
      shotSuccessRateLeaders: '1 Bob 100%, 2 Ann 50%',
      drawLeaders: '1 Bob 1',
      savingPercentageLeaders: '1 Cy 66.7%',
      clearSuccessRateLeaders: '',
    },
    Ann: { goals: 1, assists: 1 },
  },
  'men’s lacrosse': {
    sportId: 5,
    async play({ enter }, { Ann, Bob }) {
      await enter('shots', { shootTeamMemberId: Ann, success: true });
      // The lost face-off names no player but still counts for the team: 2 of 3 won is 66.7%,
      // while Bob has his 2 wins.
      await enter('faceOffs', { teamMemberId: Bob, won: true }, { teamMemberId: Bob, won: true }, { won: false });
    },
    team: { totalFaceOffPercentage: 66.7, faceOffLeaders: '1 Bob 2', totalSavingPercentage: undefined },
    Ann: { goals: 1 },
  },
  baseball: {
    sportId: 6,
    async play({ enterPeriods, enterStats }, { team: teamId, game: eventId, Ann, Bob }) {
      // The guest has 0 in place of a member id. His figures count in the team's totals, but he is
      // in no leader list.
      const entries = [
        ['Ann', Ann],
        ['Bob', Bob],
        ['A guest', 0],
      ] as const;
      for (const [i, [playerName, player]] of entries.entries())
        db.add('baseballLineups', {
          teamId,
          eventId,
          ours: true,
          playerName,
          player,
          battingOrder: i + 1,
          position: i + 1,
        });
      // The opponent's batter. The 9 at-bats typed for him below must stay out of our total, which
      // is 4 + 4 = 8.
      db.add('baseballLineups', { teamId, eventId, ours: false, playerName: 'Visitor', battingOrder: 1, position: 1 });
      await enterPeriods('scores', [2, 0], [0, 1]);
      // Worked out for the team: 3 hits in 8 at-bats is 37.5%. With 2 walks, 5 of 10 reach base,
      // 50%. Ann's single and double make 3 bases and the guest's hit 1, so slugging is 4 of 8,
      // 50%, and OPS the sum, 100. Bob only walked: he has an OBP of 100% but no at-bats, and so
      // no place among the AVG leaders.
      await enterStats('batting', {
        Ann: { PA: 5, AB: 4, H: 2, '2B': 1, BB: 1, SB: 1, CS: 1 },
        Bob: { PA: 1, BB: 1 },
        'A guest': { PA: 4, AB: 4, H: 1 },
        Visitor: { PA: 9, AB: 9, H: 9 },
      });
      // Five innings and two outs are 17 outs, or 5 2/3 innings, shown as 5.2. The ERA is 3 × 9 /
      // 5.667 = 4.76 and the WHIP (5 + 2) / 5.667 = 1.24.
      await enterStats('pitching', {
        Ann: { IPText: { innings: '5', outCounts: '2' }, BF: 24, H: 5, BB: 2, ER: 3, K: 6 },
      });
    },
    team: {
      totalWins: 1,
      totalAB: 8,
      totalH: 3,
      totalAVG: 37.5,
      totalOBP: 50,
      totalSLG: 50,
      totalOPS: 100,
      totalERA: 4.76,
      totalWHIP: 1.24,
      totalCSPCT: undefined,
      AVGLeaders: '1 Ann 50%',
      OBPLeaders: '1 Bob 100%, 2 Ann 60%',
      HLeaders: '1 Ann 2',
      DoubleLeaders: '1 Ann 1',
      SBPCTLeaders: '1 Ann 50%',
      ERALeaders: '1 Ann 4.76%',
      IPLeaders: '1 Ann 5.2%',
    },
    Ann: { AB: 4, H: 2, AVG: 50, SLG: 75, IP: 5.2, ERA: 4.76, BARISP: undefined },
  },
  basketball: {
    sportId: 35,
    async play({ enter, idOf }, { Ann, Bob, opponent: opponentId }) {
      // Here point is the sum scored by the attempts together, not the number made. Ann's 6 points
      // from two-point shots are 3 made out of 5, or 60%. Her two missed free throws leave the
      // count list empty but give her a rate of 0%.
      const shots = (name: string, point: number, attempts: number) => ({
        ...{ scoreMethod: idOf(name), point, attempts },
        ...{ period: 1, success: true },
      });
      await enter(
        'points',
        { player: Ann, ...shots('2ptShot', 6, 5) },
        { player: Bob, ...shots('3ptShot', 3, 4) },
        { player: Ann, ...shots('freeThrow', 0, 2) },
        { opponentId, ...shots('2ptShot', 8, 8) },
      );
      await enter('stats', { player: Bob, criterion: idOf('rebound'), success: 7 });
    },
    team: {
      totalWins: 1,
      totalPointsFor: 9,
      totalPointsAgainst: 8,
      '2ptShotLeaders': '1 Ann 3',
      '2ptShotSuccessRateLeaders': '1 Ann 60%',
      freeThrowLeaders: '',
      freeThrowSuccessRateLeaders: '1 Ann 0%',
      pointLeaders: '1 Ann 6, 2 Bob 3',
      reboundLeaders: '1 Bob 7',
    },
    Ann: { points: 6, '2ptShotMade': 3, '2ptShotAttempted': 5, '2ptShotSuccessRate': 60, rebound: 0 },
  },
  handball: {
    sportId: 10,
    async play({ enter, idOf }, { Ann, Bob, Cy }) {
      const goal = { scoreMethod: idOf('goal'), point: 1, attempts: 1, success: true };
      // The second throw has point 0 and counts as a miss, although success is still true from the
      // shared fields: 1 goal in 2 attempts, 50%.
      await enter('points', { ...goal, player: Ann, assist1: Bob }, { ...goal, player: Ann, point: 0 });
      // The rate is successes out of all tries: 3 / (3 + 1) = 75%.
      await enter('stats', { player: Cy, criterion: idOf('save'), success: 3, failure: 1 });
    },
    team: {
      goalLeaders: '1 Ann 1',
      goalSuccessRateLeaders: '1 Ann 50%',
      goalAssistLeaders: '1 Bob 1',
      saveLeaders: '1 Cy 3',
      savePercentageLeaders: '1 Cy 75%',
    },
    Ann: { goalMade: 1, goalAttempted: 2 },
  },
  volleyball: {
    sportId: 1000,
    async play({ enter, enterPeriods, idOf }, { Ann, Bob }) {
      // Four sets, of which we take the first, third and fourth: a win by 3 to 1.
      await enterPeriods('scores', [25, 20], [18, 25], [25, 23], [25, 11]);
      await enter('stats', { player: Ann, criterion: idOf('attack'), success: 5, failure: 3 });
      // A player with failures only is left out of the count leaders, but is ranked by rate with
      // 0%.
      await enter('stats', { player: Bob, criterion: idOf('serve'), success: 0, failure: 2 });
    },
    team: {
      totalWins: 1,
      attackLeaders: '1 Ann 5',
      attackSuccessRateLeaders: '1 Ann 62.5%',
      serveLeaders: '',
      serveSuccessRateLeaders: '1 Bob 0%',
    },
    Ann: { attack: 5, attackSuccessRate: 62.5 },
  },
  kendo: {
    sportId: 3000,
    async play({ enter, idOf }, { Ann, opponent: opponentId }) {
      const strike = (name: string) => ({ period: 1, scoreMethod: idOf(name), point: 1, success: true });
      // Two strikes against one win the match. Kote is not entered, yet Ann's profile has it as 0.
      await enter('points', { player: Ann, ...strike('men') }, { player: Ann, ...strike('do') });
      await enter('points', { opponentId, ...strike('men') });
    },
    team: { totalWins: 1, menLeaders: '1 Ann 1', doLeaders: '1 Ann 1', koteLeaders: '' },
    Ann: { men: 1, do: 1, kote: 0 },
  },
};

/**
 * Picks from a record the fields that the expected object lists. A field that is missing comes out
 * as undefined, which is what a case expecting undefined compares with.
 */
const fieldsOf = (record: object, like: object) =>
  Object.fromEntries(Object.keys(like).map((name) => [name, (record as Record<string, unknown>)[name]]));

test.each(Object.entries(cases))('%s: a game in the totals, the leaders and a profile', async (_, expected) => {
  const game = await startGame(expected.sportId);
  await expected.play(game, game.ids);
  const season = await game.readSeason();
  expect(fieldsOf(season, expected.team)).toEqual(expected.team);
  await game.actions.refreshTotalStats();
  // The team has played just this game, so its all-time wins must equal those of the season.
  expect(game.getState().totalStats.data.totalWins).toBe(season.totalWins);
  expect(fieldsOf(await game.readProfile('Ann'), expected.Ann)).toEqual(expected.Ann);
});

test('baseball’s thresholds: who is ranked by an average, and the innings of an ERA', async () => {
  const game = await startGame(6);
  await cases.baseball!.play(game, game.ids);
  const { actions, readSeason } = game;
  expect(await game.readProfile('Bob')).toMatchObject({ IP: 0 }); // who hasn't pitched
  // Fetches before each edit, so the form starts from what is stored and a save changes only the
  // thresholds passed in.
  const save = async (thresholds: object) => {
    await actions.fetchBaseballSettings();
    actions.change('baseballSettings.formData', { ...game.getState().baseballSettings.formData, ...thresholds });
    await actions.updateBaseballSettings();
  };
  // Bob's single plate appearance is below 1.1, so he loses his OBP rank and Ann moves up to
  // first; walks are a count and keep both. With 7 innings per game the ERA is 3 × 7 / 5.667 =
  // 3.71.
  await save({ minPlateAppearance: 1.1, inningsPerGame: 7 });
  expect(await readSeason()).toMatchObject({ OBPLeaders: '1 Ann 60%', BBLeaders: '1 Ann 1, 1 Bob 1', totalERA: 3.71 });
  // Ann's 5 2/3 innings are about 5.67, just short of 5.7, so the ERA list is empty. Her
  // strikeouts are a count and stay ranked.
  await save({ minPlateAppearance: 0, minInningsPitched: 5.7 });
  expect(await readSeason()).toMatchObject({
    OBPLeaders: '1 Bob 100%, 2 Ann 60%',
    ERALeaders: '',
    KLeaders: '1 Ann 6',
  });
});

test('without scores, posts and comments count in their season, and attendances from the start of an event', async () => {
  const { ids, actions, getState, readSeason, readProfile } = await startGame(1);
  const at = (hours: number) => new Date(Date.now() + hours * HOUR).toISOString();
  // Posts and comments are stored by user and attendances by member, so the user's id is looked up
  // from Ann's member row.
  const { userId } = db.get('members', ids.Ann)!;
  const written = { teamId: ids.team, userId };
  // Spring began 999 hours ago, so two posts fall in it and the one from 2000 hours ago in the
  // season before.
  for (const createdAt of [at(-1), at(-2), at(-2000)]) db.add('posts', { ...written, createdAt });
  db.add('comments', { ...written, createdAt: at(-1) });
  // Ann and Bob say yes to both picnics, but only the one that began an hour ago counts, so each
  // has one attendance.
  for (const startsAt of [at(-1), at(1)]) {
    const { id: eventId } = db.add('events', { teamId: ids.team, title: 'Picnic', startsAt, endsAt: at(3) });
    for (const teamMemberId of [ids.Ann, ids.Bob])
      db.add('attendances', { teamId: ids.team, eventId, teamMemberId, going: true });
  }
  expect(await readSeason()).toMatchObject({
    ...{ totalPosts: 2, postLeaders: '1 Ann 2', commentLeaders: '1 Ann 1' },
    ...{ totalEvents: 2, attendanceLeaders: '1 Ann 1, 1 Bob 1' },
  });
  expect(getState().stats.data.map(({ totalPosts }) => totalPosts)).toEqual([2, 1]);
  await actions.refreshTotalStats();
  // The all-time total adds up the seasons: 2 + 1.
  expect(getState().totalStats.data.totalPosts).toBe(3);
  expect(await readProfile('Ann')).toMatchObject({ posts: 2, comments: 1, attendances: 1 });
});

test.each([2, 4, 6, 10, 1000, 3000])('sport %i without a game has zeros and no rates', async (sportId) => {
  const { readSeason, readProfile } = await startGame(sportId);
  const totals = Object.entries(await readSeason()).filter(([name]) => /^total|Leaders$/.test(name));
  // Whatever is neither 0 nor an empty list is left over and fails the test. A rate with nothing
  // to divide by must therefore be absent, not null.
  expect(totals.filter(([, value]) => value !== 0 && value !== '')).toEqual([]);
  const { season: _, ...profile } = await readProfile('Ann');
  expect(Object.entries(profile).filter(([, value]) => value !== 0)).toEqual([]);
});

test('a season or tournament that is added has its stats at once', async () => {
  const { actions, getState } = await startGame(3);
  actions.change('season.data.name', 'Autumn');
  await actions.createSeason();
  actions.change('tournament.data.name', 'Cup');
  await actions.createTournament();
  // The test itself asks for no stats after the writes, so these waits end only if creating a
  // season or tournament makes the store load them again.
  await waitFor(() => expect(getState().stats.data.map(({ seasonName }) => seasonName)).toContain('Autumn'));
  await waitFor(() =>
    expect(getState().statsByTournament.data.map(({ tournamentName }) => tournamentName)).toEqual(['Cup']),
  );
});

test('a team that chooses its sport later gets that sport’s stats', async () => {
  const { actions, getState, ids } = await startGame(1);
  // Changed directly in the server's data, so the app learns of the sport only when it fetches the
  // teams.
  db.update('teams', db.get('teams', ids.team)!, { sportId: 10 });
  await actions.fetchMyTeams();
  await waitFor(() => expect(getState().stats.data[0]).toMatchObject({ goalLeaders: [] }));
  await waitFor(() => expect(getState().scoreSetting.data.sportId).toBe(10));
});

/** The all-time stats as a page shows them. */
async function showTotal(appStore: Game['appStore']) {
  const wrapper = ({ children }: { children: ReactNode }) => (
    <StoreContext.Provider value={appStore}>{children}</StoreContext.Provider>
  );
  // Returns the result holder, not its present value, so callers must read current again to see a
  // later render.
  return (await renderHook(() => useTeamStats({}), { wrapper })).result;
}

test('without scores, the shown stats follow the user’s own answers, posts and comments', async () => {
  const { ids, appStore, actions, getState } = await startGame(1);
  const shown = await showTotal(appStore);
  await actions.fetchEvent(ids.game);
  await actions.fetchAttendance(ids.game);
  // The write renders the mounted hook again, so it runs inside act.
  await act(() => actions.createAttendance(ids.game, true));
  await waitFor(() => expect(shown.current.record?.attendanceLeaders).toMatchObject([{ userName: 'Ann' }]));
  actions.change('post.formData.title', 'Thanks');
  await act(() => actions.createPost());
  await waitFor(() => expect(shown.current.record).toMatchObject({ totalPosts: 1, totalComments: 0 }));
  actions.change('comment.data.content', 'You too');
  await act(() => actions.createPostComment(getState().posts.data[0]!.id));
  await waitFor(() => expect(shown.current.record?.totalComments).toBe(1));
});

test('the shown period is read again after a game was scored, once for all that show it, and after a member was removed', async () => {
  const { enter, ids, appStore, actions, getState } = await startGame(3);
  // Two mounted hooks on one store, to show that a change leads to one request and not one per
  // hook.
  const [first, second] = [await showTotal(appStore), await showTotal(appStore)];
  expect(first.current.record?.cardLeaders).toEqual([]);
  const reads = () => standIn.calls.filter((call) => /GET .*totalStats/.test(call)).length;
  const before = reads();
  await act(() => enter('cards', { teamMemberId: ids.Bob }));
  await waitFor(() => expect(second.current.record?.cardLeaders).toMatchObject([{ userName: 'Bob' }]));
  // The second hook already shows the card here, so it got its figures from the one shared read.
  expect(reads()).toBe(before + 1);
  await actions.fetchTeamMember(ids.Bob);
  // Takes the loaded member record, hence the fetch before it. Bob's card must then leave the
  // leaders.
  await act(() => actions.deleteTeamMember(getState().teamMember.data, false));
  await waitFor(() => expect(second.current.record?.cardLeaders).toEqual([]));
});

test('a game that is moved to another season takes its figures there', async () => {
  const { enter, ids, actions, getState } = await startGame(3);
  await enter('cards', { teamMemberId: ids.Bob });
  // This season ended long before the game began, so the figures must follow the season chosen for
  // the event and not its date.
  const { id, name } = db.find('seasons', { name: 'Before' })!;
  await actions.fetchEvent(ids.game);
  // The form is filled from the fetched event first, and only then is its season replaced.
  actions.setEventFormData();
  actions.change('event.formData.season', { id, name });
  await actions.updateEvent(ids.game);
  // A function, so that each try of the wait reads the current state.
  const season = () => getState().stats.data.find(({ seasonId }) => seasonId === id);
  await waitFor(() => expect(season()?.cardLeaders).toMatchObject([{ userName: 'Bob' }]));
});

test('after a failed refresh the figures stay; after a team switch none are left, however late a reply comes', async () => {
  const { enter, ids, actions, getState, readSeason } = await startGame(3);
  await enter('cards', { teamMemberId: ids.Bob });
  await readSeason();
  standIn.failNext(/GET .*\/stats$/, 'offline');
  await actions.refreshStats();
  // Bob's card is still there after the failed request. The empty object accepts whatever the
  // second season's record holds.
  expect(getState().stats).toMatchObject({ data: [{ cardLeaders: [{ userName: 'Bob' }] }, {}], refreshing: false });

  const next = db.add('teams', { name: 'Next', sportId: 3 });
  // Ann's user has to belong to the new team for it to be among the teams fetched next.
  db.add('members', { teamId: next.id, userId: db.get('members', ids.Ann)!.userId, role: 'administrator' });
  await actions.fetchMyTeams();
  const release = standIn.holdNext(/GET .*\/stats$/);
  // Not awaited yet: the reply is held until release, so waiting here would block the test before
  // the switch.
  const late = actions.refreshStats();
  await actions.setCurrentTeamIfNeeded(getState().myTeams.data.find(({ id }) => id === next.id)!);
  release();
  await late;
  // The reply for the old team arrives after the switch and must be dropped. The new team has no
  // seasons, so its list is empty and its wins are 0.
  expect([getState().stats.data, getState().totalStats.data.totalWins]).toEqual([[], 0]);
});
