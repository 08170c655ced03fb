import type { Action } from './slice';

export const FORGET = 'store/forget';
/** Which keys stay as they are, and of which others some fields stay. */
export type Kept = Readonly<Record<string, true | readonly string[]>>;
export interface ForgetAction extends Action {
  kept: Kept;
}

/** Turns every other key to its first state, and voids what is being read for it. */
export const forget = (kept: Kept): ForgetAction => ({ type: FORGET, kept });
