// How batter and runners move in a play: as it is shown on the field, as the scorer is asked about it, and as it is sent.
import type { BaseballBaserunningRecord, BaseballSituation, SituationPlayer } from '@/api/records';
import type { FieldedPlay, Running } from './playRules';
import { countRunners, getRunner } from './situation';

const HOME = 0;

/** One player's move. Home is 0, also as the place where the batter starts. */
export interface RunnerMove {
  runner: SituationPlayer;
  origin: number;
  destination: number;
  /** Undefined until the scorer has said it. */
  safe?: boolean;
  /** A code of BASERUNNING_RESULT. */
  result?: number;
  /** The possible answers, if the scorer is asked. */
  option?: { safe: true; out: true; back: boolean };
  /** The scorer sent the runner back. */
  back?: boolean;
  /** Settled: later animations of the play leave the runner out. */
  nextDeleted?: boolean;
  disabled?: boolean;
}
export type RunnerAnswer = 'safe' | 'out' | 'back';

export const isOpen = ({ safe }: RunnerMove) => safe === undefined;
export const isOut = ({ safe }: RunnerMove) => safe === false;
const isBatter = ({ origin }: RunnerMove) => origin === HOME;
const plus = (base: number, advance: number) => (base + advance > 3 ? HOME : base + advance);

/** The moves of a play: the runner on third first, the batter last. */
export function createMoves(
  next: BaseballSituation,
  { advance, onlyForced, onlyFromThird, batter, batterTo, result }: Running,
): RunnerMove[] {
  const isOccupied = (base: number) => getRunner(next, base).id > 0;
  const isThirdOut = batter === 'out' && next.out === 2;
  function advanceFrom(base: number) {
    const isForced = [1, 2].every((behind) => behind >= base || isOccupied(behind));
    const stays = isThirdOut || (onlyForced && !isForced) || (onlyFromThird && base !== 3);
    return stays ? 0 : advance;
  }
  const runners = [3, 2, 1].filter(isOccupied).map(
    (base): RunnerMove => ({
      runner: getRunner(next, base),
      origin: base,
      destination: plus(base, advanceFrom(base)),
      safe: true,
      result,
    }),
  );
  if (batter === 'notRunning') return runners;
  const destination = batterTo ?? plus(HOME, advance);
  return [...runners, { runner: next.batter, origin: HOME, destination, safe: batter === 'safe', result }];
}

/** Opens the moves that the scorer is asked about. */
export function openMoves(next: BaseballSituation, moves: RunnerMove[], { asks, settled }: FieldedPlay): RunnerMove[] {
  if (asks === 'nobody') return moves;
  if (settled?.runners === countRunners(next))
    return moves.map((move) => (settled.out === 'everybody' || !isBatter(move) ? { ...move, safe: false } : move));

  // A runner who is followed up to third base can't go back.
  const [toFirst, toSecond, toThird] = [1, 2, 3].map((base) => moves.find(({ destination }) => destination === base));
  const isBatterSafe = (move?: RunnerMove) => !!move && isBatter(move) && move.safe === true;
  const isPushed =
    isBatterSafe(toThird) ||
    (isBatterSafe(toSecond) && !!toThird) ||
    (isBatterSafe(toFirst) && !!toSecond && !!toThird);
  return moves.map((move) => {
    const isAsked = !isBatter(move) && (move.destination === HOME || asks !== 'home');
    if (!isAsked) return isOut(move) ? { ...move, nextDeleted: true } : move;
    const back = move.destination === HOME && (asks === 'all' || !isPushed);
    return { ...move, safe: undefined, option: { safe: true, out: true, back } };
  });
}

const settle = (moves: RunnerMove[], safe: boolean, isMeant: (move: RunnerMove) => boolean = isOpen) =>
  moves.map((move) => (isMeant(move) ? { ...move, safe } : move));
const onlyOne = (moves: RunnerMove[]) => moves.filter(isOpen).length === 1;

/** What one answer says about the runners who are still open. */
const conclusions: Partial<Record<string, (moves: RunnerMove[], answer: RunnerAnswer) => RunnerMove[]>> = {
  double: (moves, answer) => (answer === 'back' ? settle(moves, false) : moves),
  d3sOtherRunnerOutWp: (moves, answer) => concludeOtherRunnerOut(moves, answer),
  d3sOtherRunnerOutPb: (moves, answer) => concludeOtherRunnerOut(moves, answer),
  fieldersChoice(moves) {
    if (!moves.some(({ back }) => back) || moves.length !== 4 || !onlyOne(moves)) return moves;
    const opposite = (other?: RunnerMove) => (other && !isOpen(other) ? !other.safe : undefined);
    const toSecond = moves.find(({ destination }) => destination === 2);
    const toThird = moves.find(({ destination, origin }) => destination === 3 && origin < 3);
    return moves.map((move) => {
      if (!isOpen(move)) return move;
      if (move.destination === 3) return { ...move, safe: opposite(toSecond) };
      return move.destination === 2 ? { ...move, safe: opposite(toThird) } : move;
    });
  },
  fcDoublePlay: (moves, answer) => (answer === 'back' ? settle(moves, false) : moves),
  doublePlay(moves, answer) {
    const rest = answer === 'out' ? settle(moves, true) : moves;
    return onlyOne(rest) ? settle(rest, rest.filter(isOut).length >= 2) : rest;
  },
  triplePlay(moves, answer) {
    const rest =
      answer === 'back' ? settle(moves, false, ({ back }) => !back) : answer === 'safe' ? settle(moves, false) : moves;
    return onlyOne(rest) && rest.filter(isOut).length < 3 ? settle(rest, false) : rest;
  },
};
function concludeOtherRunnerOut(moves: RunnerMove[], answer: RunnerAnswer) {
  const rest = answer === 'out' ? settle(moves, true) : moves;
  return onlyOne(rest) ? settle(rest, false) : rest;
}

const isSame = (a: RunnerMove, b: RunnerMove) => a.runner.id === b.runner.id && a.origin === b.origin;

/** Applies the scorer's answer about one runner, and what follows from it for the others. */
export function answerMove(
  play: string,
  moves: RunnerMove[],
  answered: RunnerMove,
  answer: RunnerAnswer,
): RunnerMove[] {
  const isBack = answer === 'back';
  const next = moves.map((move) =>
    isSame(move, answered)
      ? {
          ...move,
          destination: isBack ? (move.destination || 4) - 1 : move.destination,
          safe: answer !== 'out',
          back: isBack,
          nextDeleted: true,
        }
      : move,
  );
  const isThirdTaken = next.filter(({ destination, safe }) => destination === 3 && safe).length === 1;
  const limited = isThirdTaken
    ? next.map((move) =>
        move.option && move.destination === HOME ? { ...move, option: { ...move.option, back: false } } : move,
      )
    : next;
  return conclusions[play]?.(limited, answer) ?? limited;
}

/** The moves as the next animation shows them: the answered runner gets there, the others stand where they are. */
export const toNextAnimation = (moves: RunnerMove[], answered: RunnerMove, answer: RunnerAnswer): RunnerMove[] =>
  moves.map((move) => {
    if (!isSame(move, answered))
      return { ...move, origin: isOut(move) ? move.origin : move.destination, disabled: !!move.nextDeleted };
    if (answer === 'back') return { ...move, origin: HOME, destination: 3, safe: true, disabled: false };
    return { ...move, origin: move.destination, safe: answer === 'safe', disabled: false };
  });

/** The records to send: of everybody who moved or was put out. */
export function toBaserunnings(moves: readonly RunnerMove[], isBatterRecorded = false): BaseballBaserunningRecord[] {
  const recorded = moves.filter((move) => isBatterRecorded || !isBatter(move));
  const isHeldUp = recorded.some(({ back }) => back);
  const isBatterOut = moves.some((move) => isBatter(move) && isOut(move));
  // Behind a runner who went back to third, the others stay: all of them, if the batter doesn't push them.
  const stays = ({ destination, back }: RunnerMove) =>
    isHeldUp && !back && (destination === 3 || (destination === 2 && recorded.length === 3 && isBatterOut));
  return recorded.flatMap((move) => {
    const { runner, origin, safe, result = 0 } = move;
    const destination = stays(move) ? origin : move.destination;
    if (!runner.id || safe === undefined || (safe && origin === destination)) return [];
    return { runner: runner.id, origin, destination, safe, result };
  });
}

/** Whether a runner other than the batter got further. */
export const hasAdvancedRunner = (records: readonly BaseballBaserunningRecord[]) =>
  records.some(({ origin, destination, safe }) => origin && safe && (destination === HOME || destination > origin));

/** A runner whom the scorer has dragged to a base between pitches. Home is 0. */
export interface RunnerOperation {
  runner: SituationPlayer;
  origin: number;
  destination: number;
  safe: boolean;
}

/** How such a move is shown: a runner who is safe on a base simply stands there. */
export function toOperationMoves(next: BaseballSituation, operation: RunnerOperation): RunnerMove[] {
  const { runner, destination, safe } = operation;
  if (safe && destination) return [];
  const bases = [3, 2, 1].flatMap((base): RunnerMove[] => {
    if (destination === base) return [{ runner, origin: base, destination: base, safe }];
    const occupant = getRunner(next, base);
    return occupant.id && occupant.id !== runner.id
      ? [{ runner: occupant, origin: base, destination: base, safe: true }]
      : [];
  });
  return destination ? bases : [...bases, { runner, origin: HOME, destination: HOME, safe }];
}
