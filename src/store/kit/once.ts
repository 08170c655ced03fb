import type { RootState } from './types';

/** TEMPORARY: `write` joins second taps by its `input`. Unwrap every use, then this file goes. */
export const once = <T>(_: (state: RootState) => readonly unknown[], send: T): T => send;
