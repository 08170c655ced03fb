// How a game stands: period by period and in total.
import type { Pair, ScorePair } from '../../src/api/records/index.ts';
import { isLatter } from '../baseball/game.ts';
import { baseballPeriods } from '../baseball/plays.ts';
import type { Store } from '../kit/store.ts';
import type { Row } from '../tables.ts';
import { familyOf } from '../teams/sports.ts';
import { footballPeriods } from './football.ts';
import { boutsOf, generalPeriods, totalOf, won } from './general.ts';
import { lacrossePeriods } from './lacrosse.ts';
import { scoreSetting } from './settings.ts';

type Score = Row<'scores'>;

/** What the entries add up to; nothing while there are none. */
export function countedPeriods(
  store: Store,
  { teamId, eventId }: Pick<Score, 'teamId' | 'eventId'>,
): Pair[] | undefined {
  switch (familyOf(store.get('teams', teamId)?.sportId ?? 1)) {
    case 'baseball':
      return baseballPeriods(store, eventId);
    case 'football':
      return footballPeriods(store, eventId);
    case 'lacrosse':
      return lacrossePeriods(store, eventId);
    default:
      return generalPeriods(store, teamId, eventId);
  }
}

/** The scoreboard: every period from the first on, also while it is empty. */
export function scoreboard(store: Store, score: Score): { periods: ScorePair[]; total: Pair } {
  const sportId = store.get('teams', score.teamId)?.sportId ?? 1;
  const family = familyOf(sportId);
  const counted = countedPeriods(store, score);
  const board = counted ?? score.boxScores;
  const regular = family === 'combat' ? boutsOf(store, score.eventId) : Number(scoreSetting(sportId).periodNum);
  const later = board.slice(1);
  const typed = later.some(([us, opponent]) => us !== null || opponent !== null);
  const summed = !typed ? board[0] : family === 'net' ? won(later as Pair[]) : totalOf(later);
  const [first = null, second = null] = (counted?.[0] ?? summed ?? []) as ScorePair;
  // Baseball writes the top half first.
  const swap = family === 'baseball' && isLatter(store, score.eventId);
  const [us, opponent] = swap ? [second, first] : [first, second];
  // A final score as typed holds until the entries add up to more.
  const total: Pair = [
    Math.max(score.us ?? us ?? 0, counted ? (us ?? 0) : 0),
    Math.max(score.opponent ?? opponent ?? 0, counted ? (opponent ?? 0) : 0),
  ];
  const whole: Pair = swap ? [total[1], total[0]] : total;
  const empty = Array.from(
    { length: Math.max(0, regular - later.length) },
    (): ScorePair => (counted && family !== 'baseball' ? [0, 0] : [null, null]),
  );
  return { periods: [whole, ...later, ...empty], total };
}

export interface Result {
  id: number;
  us: number;
  opponent: number;
  /** Goals of a shoot-out, when one decided the game. */
  shootout?: Pair;
  /** Our team batted second. */
  latter: boolean;
  createdAt: string;
}
/** How a game ended; nothing while no result is entered. */
export function resultOf(store: Store, { id: eventId }: { id: number }): Result | undefined {
  const score = store.find('scores', { eventId });
  if (!score || score.new) return undefined;
  const [us, opponent] = scoreboard(store, score).total;
  return {
    id: score.id,
    us,
    opponent,
    ...(score.penaltyShootout && { shootout: [score.usPenaltyShootout, score.opponentPenaltyShootout] }),
    latter: familyOf(store.get('teams', score.teamId)?.sportId ?? 1) === 'baseball' && isLatter(store, eventId),
    createdAt: score.updatedAt,
  };
}
/** "win", "loss" or "draw", for us. */
export function outcome({ us, opponent, shootout = [0, 0] }: Result) {
  const ahead = us - opponent || shootout[0] - shootout[1];
  return ahead > 0 ? 'win' : ahead < 0 ? 'loss' : 'draw';
}
