import type { FoulType } from '@/api/records';
import type { ReloadState } from '../kit/loads';
import { slice } from '../kit/slice';

/** The entry (a shot, a draw and so on) that is being viewed, edited or added. */
interface EntryState<Data> {
  loaded: boolean;
  data: Data & { id?: number; period: number; description: string };
  creating?: boolean;
  updating?: boolean;
  updatedAt?: number;
  error?: unknown;
}
const entrySlice = <Data extends object>(name: string, data: Data) =>
  slice(name, (): EntryState<Data> => ({ loaded: false, data: { period: 1, description: '', ...data } }), {});

export const shotSlice = entrySlice('shot', { time: 0, opponentShot: false, point: 1 });
export const lacrosseDrawSlice = entrySlice('lacrosseDraw', { time: 0, won: true });
export const faceOffSlice = entrySlice('faceOff', { time: 0, won: true });
export const lacrosseGroundBallSlice = entrySlice('lacrosseGroundBall', { count: '', opponentGroundBall: false });
export const possessionSlice = entrySlice('possession', { startsAt: 0, endsAt: 0, opponentPossession: false });
export const lacrosseInterceptSlice = entrySlice('lacrosseIntercept', {
  successCount: '',
  failureCount: '',
  opponentIntercept: false,
});
export const lacrosseClearSlice = entrySlice('lacrosseClear', {
  successCount: '',
  failureCount: '',
  opponentClear: false,
});
export const foulSlice = entrySlice('foul', { time: 0, opponentFoul: false, penalty: 0 });

export const foulTypesSlice = slice(
  'foulTypes',
  (): ReloadState<(FoulType & { selected?: boolean })[]> => ({ loaded: false, refreshing: false, data: [] }),
  {},
);
