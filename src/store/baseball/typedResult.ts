// The server counts the result of a recorded game, so the first play replaces one that was typed.
import type { BaseballSituation, ScoreRecord } from '@/api/records';
import { checkStatus } from '@/api/rest';
import { t } from '@/i18n/t';
import { inTime } from '@/utils/waitAtMost';
import { tellUser } from '../kit/failures';
import type { RootState, Thunk } from '../kit/types';
import { hasRuns, type Runs } from '../shared/keptRuns';
import { getStoredScore } from '../shared/paths';

export const resultText = ({ usRun, opponentRun }: Runs) => `${Number(usRun)}–${Number(opponentRun)}`;

/** By game, the results that the scorer has agreed to lose. */
const agreed = new Map<number, string>();
export const agreeToLose = (gameId: number, result: Runs) => void agreed.set(gameId, resultText(result));

/** The game's stored score, or undefined if there is no answer in time. */
export const readResult = (s: RootState, gameId: number) =>
  inTime(getStoredScore(s, gameId).then(checkStatus) as Promise<ScoreRecord>);

/** Says which result a game's first play has replaced, unless its scorer was asked. Somebody else may have typed it since. */
export const tellReplacedResult =
  (gameId: number, typed: ScoreRecord, next: BaseballSituation): Thunk<void> =>
  (dispatch) => {
    const [before, now] = [typed, { usRun: next.totalRunsUs, opponentRun: next.totalRunsOpponent }].map(resultText);
    const isAgreed = before === agreed.get(gameId);
    agreed.delete(gameId);
    if (hasRuns(typed) && before !== now && !isAgreed)
      dispatch(tellUser(t('label.resultReplaced'), `${before} → ${now}`));
  };
