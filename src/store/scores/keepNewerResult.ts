import { isGone } from '@/api/errors';
import type { FootballGoal } from '@/api/records';
import type { ReadReply } from '../kit/request';
import type { RootState } from '../kit/types';
import type { SendInfo } from '../kit/write';
import { getStoredScore } from '../shared/paths';
import { isNewerResult, isTypedResult, putResultBack } from './replacedResults';
import type { StoredScore } from './scoreEntry';

export type SendChange<Reply> = (s: RootState, readReply: ReadReply, info: SendInfo) => Promise<Reply>;

/**
 * For a change of a goal or a recorded play, with which the server counts the result again in place of one that was typed.
 * What was typed since the user's tap, because this is sent late, is put back, unless another goal has replaced it. If an
 * earlier run of the app has sent it first, any typed result counts as newer.
 */
export function keepNewerResult<Reply>(
  gameId: number,
  send: SendChange<Reply>,
  isOfEarlierRun = false,
): SendChange<Reply> {
  let isLate = isOfEarlierRun;
  let newerResult: StoredScore | undefined;
  return async (s, readReply, info) => {
    let goals: StoredScore['goals'] = [];
    if (isLate) {
      const stored = await readReply<StoredScore>(getStoredScore(s, gameId)).catch((error) => {
        if (!isGone(error)) throw error; // else `send` says so
      });
      const { data } = s.score;
      const opened = data?.gameId === gameId ? data : undefined;
      // If an earlier attempt has replaced it, that is still to be put back.
      if (stored && isTypedResult(s, stored))
        newerResult = isOfEarlierRun || isNewerResult(s, gameId, stored, opened) ? stored : undefined;
      goals = stored?.goals ?? [];
    }
    isLate = true;
    const reply = await send(s, readReply, info);
    const ownId = (reply as Partial<FootballGoal> | undefined)?.id;
    const isOther = ({ id }: FootballGoal) => id !== ownId && !newerResult?.goals?.some((it) => it.id === id);
    if (newerResult && !goals.some(isOther)) await readReply.last(putResultBack(s, newerResult));
    return reply;
  };
}
