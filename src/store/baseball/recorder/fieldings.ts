// Putouts, assists and errors, worked out from the order in which the fielders had the ball.
import type { BaseballFieldingRecord, BaseballSituation } from '@/api/records';
import { FIELDING_RESULT } from './codes';
import type { RunnerMove } from './runners';
import { getFielder } from './situation';

/** Who gets what, by the place in the throw order of `length` fielders. A fielder can get a putout and an assist. */
interface Credits {
  putout: (place: number, length: number) => boolean;
  assist: (place: number, length: number) => boolean;
}
const notLast = (place: number, length: number) => place !== length - 1;
const lastOnes = (count: number) => (place: number, length: number) => place >= length - count;
const first = (place: number) => place === 0;
const never = () => false;

const credits = {
  outPlay: { putout: lastOnes(1), assist: notLast },
  flyOut: { putout: first, assist: never },
  doublePlay: { putout: lastOnes(2), assist: notLast },
  flyDoublePlay: { putout: (place, length) => first(place) || lastOnes(1)(place, length), assist: notLast },
  triplePlay: { putout: lastOnes(3), assist: notLast },
  flyTriplePlay: { putout: (place, length) => first(place) || lastOnes(2)(place, length), assist: notLast },
} satisfies Record<string, Credits>;
export type FieldingKind = keyof typeof credits | 'error';

interface Out {
  /** The lineup entry of who was put out. */
  runner?: number;
  isForced?: boolean;
}
/** The records as the store keeps them until the play is sent. */
export type Fielding = Omit<BaseballFieldingRecord, 'position' | 'outRunner'> & {
  position: number;
  outRunner?: number;
};

const marksOf = (kind: string) => ({
  ...(/double/i.test(kind) && { doublePlay: true as const }),
  ...(/triple/i.test(kind) && { triplePlay: true as const }),
});

/** One credit. None for a position that nobody holds. */
function credit(next: BaseballSituation, position: number, result: number, marks: object): Fielding[] {
  const fielder = getFielder(next, position).id;
  return fielder ? [{ fielder, position, result, ...marks }] : [];
}

export function createFieldings(
  kind: keyof typeof credits,
  next: BaseballSituation,
  throwOrder: readonly number[],
  { runner, isForced }: Out = {},
): Fielding[] {
  const { putout, assist }: Credits = credits[kind];
  const isSingleOut = kind === 'outPlay' || kind === 'flyOut';
  const marks = {
    ...marksOf(kind),
    ...(isSingleOut && runner && { outRunner: runner }),
    ...(kind === 'outPlay' && isForced && { forcedOut: true }),
  };
  return throwOrder.flatMap((position, place) => [
    ...(putout(place, throwOrder.length) ? credit(next, position, FIELDING_RESULT.putout, marks) : []),
    ...(assist(place, throwOrder.length) ? credit(next, position, FIELDING_RESULT.assist, marks) : []),
  ]);
}

/** An error, with assists for those who had the ball before. */
export function createErrorFieldings(
  next: BaseballSituation,
  throwOrder: readonly number[],
  errorFielder: number | null,
): Fielding[] {
  const place = throwOrder.indexOf(errorFielder ?? 0);
  if (place < 0) return [];
  return throwOrder
    .slice(0, place + 1)
    .flatMap((position, i) => credit(next, position, i === place ? FIELDING_RESULT.error : FIELDING_RESULT.assist, {}));
}

const outsOf = (moves: readonly RunnerMove[]) => moves.filter(({ safe }) => safe === false);
const kindsByOuts = [undefined, 'outPlay', 'doublePlay', 'triplePlay'] as const;

/** The outs among the runners, after an error if there was one. One throw gives a fielder one assist. */
export function createFieldingsOfOuts(
  next: BaseballSituation,
  throwOrder: readonly number[],
  moves: readonly RunnerMove[],
  errorFielder: number | null = null,
): Fielding[] {
  const errors = createErrorFieldings(next, throwOrder, errorFielder);
  const outs = outsOf(moves);
  const kind = kindsByOuts[outs.length];
  if (!kind) return errors;
  const isCredited = (it: Fielding) => errors.some((e) => e.position === it.position && e.result === it.result);
  const putouts = createFieldings(kind, next, throwOrder, { runner: outs[0]!.runner.id });
  return [...errors, ...putouts.filter((record) => !isCredited(record))];
}

/** After a hit, the fielder who got the ball is credited with every out. */
export function createFieldingsAfterHit(
  next: BaseballSituation,
  [fielder = 0]: readonly number[],
  moves: readonly RunnerMove[],
): Fielding[] {
  const outs = outsOf(moves);
  const kind = kindsByOuts[outs.length];
  if (!kind) return [];
  const marks = kind === 'outPlay' ? { outRunner: outs[0]!.runner.id } : marksOf(kind);
  return outs.flatMap(() => credit(next, fielder, FIELDING_RESULT.putout, marks));
}

/** A second out on a caught fly is at the plate. */
export function createFieldingsAfterFly(
  next: BaseballSituation,
  [fielder = 0]: readonly number[],
  moves: readonly RunnerMove[],
  soFar: Fielding[],
): Fielding[] {
  if (outsOf(moves).length !== 2) return soFar;
  const marks = { doublePlay: true };
  const thrower = [FIELDING_RESULT.putout, FIELDING_RESULT.assist].flatMap((it) => credit(next, fielder, it, marks));
  return thrower.length ? [...thrower, ...credit(next, 2, FIELDING_RESULT.putout, marks)] : [];
}

/** A second out beside the batter's at first makes it a double play. */
export const createFieldingsAfterOutAtFirst = (
  next: BaseballSituation,
  throwOrder: readonly number[],
  moves: readonly RunnerMove[],
  soFar: Fielding[],
) => (outsOf(moves).length === 2 ? createFieldings('doublePlay', next, throwOrder) : soFar);
