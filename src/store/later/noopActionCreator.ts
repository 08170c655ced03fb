import type { Thunk } from '../kit/types';

/** A no-op action creator for a feature that isn't built yet. */
export const noopActionCreator =
  <Args extends unknown[]>() =>
  (..._: Args): Thunk =>
  async () => {};
