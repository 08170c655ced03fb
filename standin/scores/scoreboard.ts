// Computes a game's score by period and in total.
import type { Pair, ScorePair } from '../../src/api/records/index.ts';
import { batsSecond } from '../baseball/game.ts';
import { countBaseballPeriods } from '../baseball/plays.ts';
import type { Store } from '../kit/store.ts';
import type { Row } from '../tables.ts';
import { getSportFamily } from '../teams/sports.ts';
import { countFootballPeriods } from './football.ts';
import { countGeneralPeriods, countPeriodsWon, getBoutCount, sumPeriods } from './general.ts';
import { countLacrossePeriods, getLacrossePeriodCount } from './lacrosse.ts';
import { getScoreSetting } from './settings.ts';

type Score = Row<'scores'>;

/** Undefined if the game has no entries. */
export function countPeriodsFromEntries(
  store: Store,
  { teamId, eventId }: Pick<Score, 'teamId' | 'eventId'>,
): Pair[] | undefined {
  switch (getSportFamily(store.get('teams', teamId)?.sportId ?? 1)) {
    case 'baseball':
      return countBaseballPeriods(store, eventId);
    case 'football':
      return countFootballPeriods(store, eventId);
    case 'lacrosse':
      return countLacrossePeriods(store, eventId);
    default:
      return countGeneralPeriods(store, teamId, eventId);
  }
}

/** A period's points that were entered by hand apply until its entries add up to more. */
function withTypedPeriods(counted: Pair[], typed: readonly ScorePair[]): Pair[] {
  const periods = Array.from({ length: Math.max(counted.length, typed.length) - 1 }, (_, i): Pair => {
    const pointsOf = (side: 0 | 1) => Math.max(counted[i + 1]?.[side] ?? 0, typed[i + 1]?.[side] ?? 0);
    return [pointsOf(0), pointsOf(1)];
  });
  return [sumPeriods(periods), ...periods];
}

/** The runs that were typed over those of the recorded plays. They are kept as differences, so later plays still count. */
function withCorrections(counted: Pair[], corrections: readonly Pair[]): Pair[] {
  const innings = Array.from({ length: Math.max(counted.length, corrections.length) - 1 }, (_, i): Pair => {
    const runsOf = (half: 0 | 1) => (counted[i + 1]?.[half] ?? 0) + (corrections[i + 1]?.[half] ?? 0);
    return [runsOf(0), runsOf(1)];
  });
  return [sumPeriods(innings), ...innings];
}
export const toCorrections = (typed: readonly ScorePair[], counted: Pair[]) =>
  typed.map(([top, bottom], i): Pair => [(top ?? 0) - (counted[i]?.[0] ?? 0), (bottom ?? 0) - (counted[i]?.[1] ?? 0)]);

/** `periods` starts with the total and includes every regular period, played or not; in baseball only the played ones. */
export function getScoreboard(store: Store, score: Score): { periods: ScorePair[]; total: Pair } {
  const sportId = store.get('teams', score.teamId)?.sportId ?? 1;
  const family = getSportFamily(sportId);
  const entries = countPeriodsFromEntries(store, score);
  const counted =
    entries && family === 'goal'
      ? withTypedPeriods(entries, score.boxScores)
      : entries && family === 'baseball'
        ? withCorrections(entries, score.runCorrections)
        : entries;
  const board = counted ?? score.boxScores;
  const regularPeriodCount =
    family === 'combat'
      ? getBoutCount(store, score.eventId)
      : family === 'lacrosse'
        ? getLacrossePeriodCount(store, score.eventId)
        : Number(getScoreSetting(sportId).periodNum);
  const periodScores = board.slice(1);
  const hasPeriodScores = periodScores.some(([us, opponent]) => us !== null || opponent !== null);
  const totalFromPeriods =
    family === 'net' ? countPeriodsWon(periodScores as Pair[]) : hasPeriodScores ? sumPeriods(periodScores) : board[0];
  const [first = null, second = null] = (counted?.[0] ?? totalFromPeriods ?? []) as ScorePair;
  // A baseball line score starts with the team that bats in the top half.
  const swap = family === 'baseball' && batsSecond(store, score.eventId);
  const [us, opponent] = swap ? [second, first] : [first, second];
  // A final score entered by hand applies until the entries add up to more; in football and baseball, until the next one.
  const isAtLeastCounted = counted && family !== 'football' && family !== 'baseball';
  const total: Pair = [
    Math.max(score.us ?? us ?? 0, isAtLeastCounted ? (us ?? 0) : 0),
    Math.max(score.opponent ?? opponent ?? 0, isAtLeastCounted ? (opponent ?? 0) : 0),
  ];
  const orderedTotal: Pair = swap ? [total[1], total[0]] : total;
  const missingPeriodCount = family === 'baseball' ? 0 : Math.max(0, regularPeriodCount - periodScores.length);
  const emptyPeriods = Array.from({ length: missingPeriodCount }, (): ScorePair => (counted ? [0, 0] : [null, null]));
  return { periods: [orderedTotal, ...periodScores, ...emptyPeriods], total };
}

interface GameResult {
  id: number;
  us: number;
  opponent: number;
  /** The penalty shoot-out's goals, if there was one. */
  shootout?: Pair;
  /** For our team. */
  outcome: 'win' | 'loss' | 'draw';
  /** Our team batted second. */
  latter: boolean;
  createdAt: string;
}
/** Undefined until a score is entered, and again once all sets of a match are emptied. */
export function getGameResult(store: Store, { id: eventId }: { id: number }): GameResult | undefined {
  const score = store.find('scores', { eventId });
  if (!score || score.new) return undefined;
  const family = getSportFamily(store.get('teams', score.teamId)?.sportId ?? 1);
  const { periods, total } = getScoreboard(store, score);
  if (family === 'net' && !periods.flat().some(Boolean)) return undefined;
  const [us, opponent] = total;
  const shootout: Pair | undefined = score.penaltyShootout
    ? [score.usPenaltyShootout, score.opponentPenaltyShootout]
    : undefined;
  // Only football's tables count a shoot-out's winner.
  const [ours, theirs] = us === opponent && shootout && family === 'football' ? shootout : [us, opponent];
  return {
    id: score.id,
    us,
    opponent,
    ...(shootout && { shootout }),
    outcome: ours > theirs ? 'win' : ours < theirs ? 'loss' : 'draw',
    latter: family === 'baseball' && batsSecond(store, eventId),
    createdAt: score.updatedAt,
  };
}
