import { isGone } from '@/api/errors';
import type { ReadReply } from '../kit/request';
import type { RootState } from '../kit/types';
import type { SendInfo } from '../kit/write';
import { getStoredScore } from '../shared/paths';
import { isNewerResult, isTypedResult, putResultBack } from './replacedResults';
import type { StoredScore } from './scoreEntry';

export type SendChange<Reply> = (s: RootState, readReply: ReadReply, info: SendInfo) => Promise<Reply>;

interface Change<Reply> {
  gameId: number;
  /** An earlier run of the app has sent it first. Which results were known by then isn't kept, so any typed one is newer. */
  isOfEarlierRun?: boolean;
  /**
   * The `typed` result, which an earlier attempt has found, is gone. Whether that attempt has replaced it, and nobody has
   * gone on since. `stored` is the score before this attempt, and `reply` is what this one got.
   */
  hasReplaced: (reply: Reply, typed: StoredScore, stored: StoredScore) => boolean;
}

/**
 * For a change of a goal or a recorded play, with which the server counts the result again in place of one that was typed.
 * What was typed since the user's tap, because this is sent late, is put back.
 */
export function keepNewerResult<Reply>(
  { gameId, isOfEarlierRun = false, hasReplaced }: Change<Reply>,
  send: SendChange<Reply>,
): SendChange<Reply> {
  let isLate = isOfEarlierRun;
  let newerResult: StoredScore | undefined;
  return async (s, readReply, info) => {
    let stored: StoredScore | undefined;
    if (isLate) {
      stored = await readReply<StoredScore>(getStoredScore(s, gameId)).catch((error) => {
        if (!isGone(error)) throw error; // else `send` says so
        return undefined;
      });
      const { data } = s.score;
      const opened = data?.gameId === gameId ? data : undefined;
      if (stored && isTypedResult(s, stored))
        newerResult = isOfEarlierRun || isNewerResult(s, gameId, stored, opened) ? stored : undefined;
    }
    isLate = true;
    const reply = await send(s, readReply, info);
    if (newerResult && stored && (newerResult === stored || hasReplaced(reply, newerResult, stored)))
      await readReply.last(putResultBack(s, newerResult));
    return reply;
  };
}
