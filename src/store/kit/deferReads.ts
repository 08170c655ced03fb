import { setDuring } from '@/utils/setDuring';
import type { Thunk } from './types';

/**
 * Runs `begin` now, but the reads that it begins synchronously are sent only once `until` has resolved. Their slices
 * are `loading` from the start, so screens show spinners as usual. A read that was dropped meanwhile is never sent.
 */
export const deferReads =
  <T>(until: Promise<unknown>, begin: () => T): Thunk<T> =>
  (_dispatch, _getState, _actions, context) =>
    setDuring(context, 'sendReadsAfter', until, begin);
