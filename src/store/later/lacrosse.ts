import type { FoulType } from '@/api/records';
import type { Reloads } from '../kit/loads';
import { slice } from '../kit/slice';

/** An entry of one kind that is shown, edited or added. */
interface EntryState<Data> {
  loaded: boolean;
  data: Data & { id?: number; period: number; description: string };
  creating?: boolean;
  updating?: boolean;
  updatedAt?: number;
  error?: unknown;
}
const entry = <Data extends object>(name: string, data: Data) =>
  slice(name, (): EntryState<Data> => ({ loaded: false, data: { period: 1, description: '', ...data } }), {});

export const shotSlice = entry('shot', { time: 0, opponentShot: false, point: 1 });
export const lacrosseDrawSlice = entry('lacrosseDraw', { time: 0, won: true });
export const faceOffSlice = entry('faceOff', { time: 0, won: true });
export const lacrosseGroundBallSlice = entry('lacrosseGroundBall', { count: '', opponentGroundBall: false });
export const possessionSlice = entry('possession', { startsAt: 0, endsAt: 0, opponentPossession: false });
export const lacrosseInterceptSlice = entry('lacrosseIntercept', {
  successCount: '',
  failureCount: '',
  opponentIntercept: false,
});
export const lacrosseClearSlice = entry('lacrosseClear', { successCount: '', failureCount: '', opponentClear: false });
export const foulSlice = entry('foul', { time: 0, opponentFoul: false, penalty: 0 });

export const foulTypesSlice = slice(
  'foulTypes',
  (): Reloads<(FoulType & { selected?: boolean })[]> => ({ loaded: false, refreshing: false, data: [] }),
  {},
);
