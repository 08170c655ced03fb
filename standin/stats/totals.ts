// The team's totals of a period.
import type { PairOfPairs } from '../../src/api/records/index.ts';
import { getInningsPerGame } from '../baseball/game.ts';
import { isOpponentEntry } from '../scores/entryFields.ts';
import { getLacrosseTotals, toShares } from '../scores/lacrosse.ts';
import { percent, sum } from '../scores/pairs.ts';
import { getGameResult } from '../scores/scoreboard.ts';
import { getSportFamily } from '../teams/sports.ts';
import { getBaseballRates } from './figures.ts';
import { sumStats } from './gameStats.ts';
import type { PeriodStats, TeamContext } from './periods.ts';

/** Keyed by the reply's field name without its "total" prefix. A rate without attempts is undefined. */
type Totals = Record<string, number | undefined>;

/**
 * Each name is both the key in the summed stats and the key in the result. A name that no player
 * has a stat for gives 0, so all of these keys are present.
 */
const baseballCounts = 'AB H R RBI 1B 2B 3B HR SO BB HBP SB CS SAC SF HA RA ER BBA K HRA E PB CSC'.split(' ');
/**
 * Maps a key of the totals to the key under which getBaseballRates gives the rate. The two are
 * equal here; CSPCT, added further down, reads 'CS%'.
 */
const baseballRates = { AVG: 'AVG', OBP: 'OBP', SLG: 'SLG', OPS: 'OPS', ERA: 'ERA', WHIP: 'WHIP', BAA: 'BAA' };

/** Includes players who are no members, or have left. */
function getBaseballTotals({ store, teamId }: TeamContext, { statsByPlayer }: PeriodStats): Totals {
  const stats = sumStats(statsByPlayer.values());
  // The rates come from the summed counts, not from a mean of the players' rates: 1 hit in 2 at
  // bats and 3 in 10 go in as 4 in 12.
  const rates = getBaseballRates(stats, getInningsPerGame(store, teamId));
  return {
    ...Object.fromEntries(baseballCounts.map((name) => [name, stats[name] ?? 0])),
    ...Object.fromEntries(
      Object.entries({ ...baseballRates, FPCT: 'FPCT', CSPCT: 'CS%' }).map(([name, rate]) => [name, rates[rate]?.rate]),
    ),
  };
}

/** The percentages of the games' own pages, over all games. */
function getLacrosseTotalsOf({ store }: TeamContext, { games }: PeriodStats, isWomens: boolean): Totals {
  const totals = games.map(({ id }) => getLacrosseTotals(store, id));
  // Adds up the parts and the wholes of the games before dividing, so a game with many attempts
  // weighs more. Pairs of 1 of 2 and 3 of 10 give percent([4, 12]), not the mean of 50 and 30.
  const ownPercentage = (getShares: (game: (typeof totals)[number]) => PairOfPairs) => {
    // Of a game's two pairs only the first counts here; the second is dropped.
    const shares = totals.map((game) => getShares(game)[0]);
    const whole = sum(shares, ([, all]) => all);
    // When the wholes add up to 0 there is nothing to divide by, and the key stays in the result
    // as undefined.
    return whole ? percent([sum(shares, ([part]) => part), whole]) : undefined;
  };
  return {
    ShootingPercentage: ownPercentage(({ shotsTotal }) => shotsTotal[0]!),
    ...(isWomens
      ? {
          DrawPercentage: ownPercentage(({ drawsTotal }) => drawsTotal[0]!),
          PossessionPercentage: ownPercentage(({ possessionsTotal }) => toShares(possessionsTotal[0]!)),
          InterceptPercentage: ownPercentage(({ interceptsTotal }) => interceptsTotal[0]!),
        }
      : { FaceOffPercentage: ownPercentage(({ faceOffsTotal }) => faceOffsTotal[0]!) }),
    GroundBallPercentage: ownPercentage(({ groundBallsTotal }) => groundBallsTotal[0]!),
    ClearPercentage: ownPercentage(({ clearsTotal }) => clearsTotal[0]!),
    FoulPercentage: ownPercentage(({ foulsTotal }) => foulsTotal[0]!),
    SavingPercentage: ownPercentage(({ savesTotal }) => savesTotal[0]!),
  };
}

export function getTotals(context: TeamContext, sportId: number, period: PeriodStats): Totals {
  const { store } = context;
  // Each event in period.games must have a result, since the lines below read its outcome and
  // score without a check.
  const results = period.games.map((event) => getGameResult(store, event)!);
  // A result with any other outcome is in none of the three counts, yet its score still goes into
  // the sums below.
  const countOutcomes = (outcome: string) => results.filter((result) => result.outcome === outcome).length;
  const record = { Wins: countOutcomes('win'), Draws: countOutcomes('draw'), Losses: countOutcomes('loss') };
  const [scored, conceded] = [sum(results, ({ us }) => us), sum(results, ({ opponent }) => opponent)];
  const goals = { ...record, GoalsFor: scored, GoalsAgainst: conceded };
  switch (getSportFamily(sportId)) {
    case 'football': {
      const entries = period.games.flatMap(({ id }) => store.where('goals', { eventId: id }));
      // A penalty kick counts only when none of the three signs against it is there: the
      // opponent's goal, an own goal, or an entry of the opponent.
      const isOwnPenalty = (goal: (typeof entries)[number]) =>
        goal.penaltyKick && !goal.opponentGoal && !goal.ownGoal && !isOpponentEntry(goal);
      return { ...goals, GoalsByPK: entries.filter(isOwnPenalty).length };
    }
    case 'lacrosse':
      return { ...goals, ...getLacrosseTotalsOf(context, period, sportId === 4) };
    case 'baseball':
      // Baseball takes only the record from above, without the scored and conceded sums that the
      // other families give out.
      return { ...record, ...getBaseballTotals(context, period) };
    default:
      return { ...record, PointsFor: scored, PointsAgainst: conceded };
  }
}
