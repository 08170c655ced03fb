// Actions that the root reducer handles itself, because they concern several keys or any key.
import type { Action } from './slice';

export const RESET_STATE = 'store/reset';
/** The keys that a reset leaves alone (`true`), or the fields of them that it leaves. */
export type PreservedKeys = Readonly<Record<string, true | readonly string[]>>;
export interface ResetStateAction extends Action {
  preserved: PreservedKeys;
}
/** Puts every other key back to its initial state and cancels its requests. */
export const resetState = (preserved: PreservedKeys): ResetStateAction => ({ type: RESET_STATE, preserved });

export const RESTORE_STATE = 'store/restore';
export interface RestoreStateAction extends Action {
  states: object;
}
/** Puts earlier states back under their keys. The pending requests of each changed key are cancelled. */
export const restoreState = (states: object): RestoreStateAction => ({ type: RESTORE_STATE, states });

export const LOWER_BUSY_FLAGS = 'store/lowerBusyFlags';
export interface LowerBusyFlagsAction extends Action {
  key: string;
}
export const lowerBusyFlags = (key: string): LowerBusyFlagsAction => ({ type: LOWER_BUSY_FLAGS, key });
