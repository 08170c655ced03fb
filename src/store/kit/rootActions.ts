// Actions that the root reducer handles itself, because they concern several keys or any key.
import type { Action } from './slice';

export const RESET_STATE = 'store/reset';
/** The keys that a reset leaves alone (`true`), or the fields of them that it leaves. */
type PreservedKeys = Readonly<Record<string, true | readonly string[]>>;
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

export const UPDATE_RECORD = 'store/updateRecord';
interface Identified {
  id: number | string;
}
export interface UpdateRecordAction extends Action {
  keys: readonly string[];
  id: Identified['id'];
  /** Its newest copy; undefined once it has been deleted. */
  record?: Identified;
}
/** Brings the rows with this record's id up to date, in the slices under these keys. */
export const updateRecord = (keys: readonly string[], record: Identified): UpdateRecordAction => ({
  type: UPDATE_RECORD,
  keys,
  id: record.id,
  record,
});
/** Takes those rows out. */
export const dropRecord = (keys: readonly string[], id: Identified['id']): UpdateRecordAction => ({
  type: UPDATE_RECORD,
  keys,
  id,
});

export const LOWER_BUSY_FLAGS = 'store/lowerBusyFlags';
export interface LowerBusyFlagsAction extends Action {
  key: string;
}
export const lowerBusyFlags = (key: string): LowerBusyFlagsAction => ({ type: LOWER_BUSY_FLAGS, key });
