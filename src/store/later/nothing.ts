import type { Thunk } from '../kit/types';

/** A creator of what can't be shown yet. */
export const nothing =
  <Args extends unknown[]>() =>
  (..._: Args): Thunk =>
  async () => {};
