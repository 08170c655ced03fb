import { slice } from '../kit/slice';
import type { GameMvpState } from './gameMvp';
import type { ScoreForm } from './scoreForm';

/** By their games' ids, forms that were closed with unsaved edits. `scoreForm` and `gameMvp` hold one game's at a time. */
type UnsavedForms = Record<number, { scoreForm?: ScoreForm; gameMvp?: GameMvpState } | undefined>;

export const unsavedFormsSlice = slice('unsavedForms', (): UnsavedForms => ({}), {});
