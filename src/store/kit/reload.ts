import { setDuring } from '@/utils/setDuring';
import type { Thunk } from './types';

/**
 * Runs the reads that `begin` starts synchronously. What they would replace stays on the screen, without a spinner and
 * in its place, until the reply comes; lists load all their pages. What hasn't loaded yet loads as usual.
 */
export const reload =
  <T>(begin: () => T): Thunk<T> =>
  (_dispatch, _getState, _actions, context) =>
    setDuring(context, 'readsQuietly', true, begin);
