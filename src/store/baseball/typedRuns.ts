import type { BaseballLastPlay, ScoreRecord } from '@/api/records';
import { checkStatus, get } from '@/api/rest';
import { inTime } from '@/utils/waitAtMost';
import type { Thunk } from '../kit/types';
import { hasRuns } from '../shared/keptRuns';
import { eventPath, getStoredScore } from '../shared/paths';
import { isRecorded } from '../shared/selectors';
import { withCurrent } from './storedPlays';

const read = <Data>(reply: Promise<Response>) => inTime(reply.then(checkStatus) as Promise<Data>);

/** Whether the game's runs were typed: the first play that is recorded replaces them. Without an answer in time, as far as is known. */
export const hasTypedRuns =
  (gameId: number): Thunk<Promise<boolean>> =>
  async (_, getState) => {
    const state = getState();
    const { data } = state.score;
    const [score = data, lastPlay] = await Promise.all([
      read<ScoreRecord>(getStoredScore(state, gameId)),
      read<BaseballLastPlay>(get(eventPath(state, '/lastPlay', gameId))),
    ]);
    const hasPlays = (lastPlay && withCurrent(lastPlay).current.id) || isRecorded(getState(), gameId);
    return !hasPlays && score?.gameId === gameId && hasRuns(score);
  };
