// The server counts the result of a recorded game, so the first play replaces one that was typed.
import type { BaseballSituation, ScoreRecord } from '@/api/records';
import { t } from '@/i18n/t';
import { tellUser } from '../kit/failures';
import type { Thunk } from '../kit/types';
import { hasRuns, type Runs } from '../shared/keptRuns';

export const resultText = ({ usRun, opponentRun }: Runs) => `${Number(usRun)}–${Number(opponentRun)}`;

/** By game, the results that the scorer has agreed to lose. */
const agreed = new Map<number, string>();
export const agreeToLose = (gameId: number, result: Runs) => void agreed.set(gameId, resultText(result));

/** Says which result a game's first play has replaced, unless its scorer was asked. Somebody else may have typed it since. */
export const tellReplacedResult =
  (gameId: number, typed: ScoreRecord, next: BaseballSituation): Thunk<void> =>
  (dispatch) => {
    const [before, now] = [typed, { usRun: next.totalRunsUs, opponentRun: next.totalRunsOpponent }].map(resultText);
    if (hasRuns(typed) && before !== now && before !== agreed.get(gameId))
      dispatch(tellUser(t('label.resultChanged'), `${before} → ${now}`));
  };
