// Two people enter the result of the same game. One of them counts whole, unless each has corrected another side.
import type { FinalScoreForm, ScorePair } from '@/api/records';
import { t } from '@/i18n/t';
import { sportFamily } from '@/sports/families';
import { namePeriod } from '@/sports/periods';
import { isSame } from '../kit/merge';
import type { RootState } from '../kit/types';

export type Result = Partial<FinalScoreForm>;

export type Counts = readonly number[];

/** Both sides' goals, and those of a shoot-out if there was one. */
export function countsIn(result: Result): Counts {
  const { us, opponent, usRun = us, opponentRun = opponent, ...football } = result;
  const { usFullTime = usRun, opponentFullTime = opponentRun, penaltyShootout } = football;
  const shootout = penaltyShootout ? [football.usPenaltyShootout, football.opponentPenaltyShootout] : [];
  return [usFullTime, opponentFullTime, ...shootout].map(Number);
}
/** "3–1", and with a shoot-out "1–1 (5–4)". */
export const textOfCounts = ([us, opponent, ...shootout]: Counts) =>
  `${us}–${opponent}${shootout.length ? ` (${shootout.join('–')})` : ''}`;

/** "10–5 (Quarter 1), 7–3 (Quarter 2)". A period that was deleted has no points. */
export function periodsText(
  { currentTeam, scoreSetting }: RootState,
  periods: readonly { period: number; pair?: ScorePair }[],
) {
  const { hasInnings } = sportFamily(currentTeam);
  const { periodName = '' } = hasInnings ? { periodName: 'inning' } : scoreSetting.data;
  const texts = periods.map(({ period, pair = [0, 0] }) =>
    t('label.resultOf', { result: pair.map(Number).join('–'), of: namePeriod(period, periodName) }),
  );
  return texts.join(t('comma'));
}

export const isCount = (field: string) => /^(us|opponent)/.test(field);

interface Results<R extends Result> {
  /** What was stored when the form was opened. */
  opened: R | undefined;
  /** What was stored at the first attempt to save it. */
  first: R;
  /** What is stored now. */
  stored: R;
  /** What the form shows. */
  typed: R;
  /** `stored`, with what the user has changed in the form. */
  merged: R;
  /** The results that this phone has sent or shown. */
  known: readonly Counts[];
  /** The form may lack what its user has saved before, such as a goal. */
  lacksOwn?: boolean;
}

/**
 * Whether the user's changes and what is stored make what both mean: each has corrected another side. In any other case
 * nobody has seen what half of each would make.
 */
function isJoint<R extends Result>({ opened, stored, merged }: Results<R>) {
  const before = opened ?? stored;
  const isFree = (field: keyof R) => [merged, before].some((it) => Number(it[field]) === Number(stored[field]));
  const isEntered = !isSame(countsIn(before), [0, 0]) && !merged.penaltyShootout;
  return isEntered && (Object.keys(merged) as (keyof R & string)[]).filter(isCount).every(isFree);
}

/** The result that counts, whether it `isStored` already, and whether the user is to be told of both that were entered. */
export function chooseResult<R extends Result>(results: Results<R>) {
  const { first, stored, typed, merged, known, lacksOwn } = results;
  const [others, own] = [countsIn(stored), countsIn(typed)];
  // The server keeps goals that were counted one by one if they are more than the typed ones.
  const isJoined = (before: Counts) =>
    others.length === own.length && others.every((it, i) => it === own[i] || (it === before[i] && it > own[i]!));
  // The first card or recap makes it 0–0, so that may be nobody's result.
  const isOthers = ![[0, 0], own, ...known].some((it) => isSame(it, others) || isJoined(it));
  const isWhole = !lacksOwn && !isJoint(results);
  // It may be sent again for a while. What somebody else has entered since the first time is newer.
  const isNewer = isOthers && isWhole && !isSame(others, countsIn(first));
  const result = isNewer ? stored : { ...(isWhole ? typed : merged), id: stored.id };
  const isTold = isOthers || !isSame(countsIn(result), own);
  return { result, isStored: isNewer, isTold };
}
