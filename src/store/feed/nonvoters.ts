import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { initial, remind, remindRows, respondentRows } from '../shared/respondents';
import { heldPost, ofPost, postPath } from '../shared/subjects';

/** Who hasn't voted in the poll on show. */
export const nonvotersSlice = slice('nonvoters', initial, {
  ...respondentRows,
  ...remindRows,
  LOAD: { loading: true, error: undefined },
});

export const fetchNonvoters = (): Thunk => read(nonvotersSlice, { begin: 'LOAD', ...ofPost('/nonvotersByTypes') });
export const remindNonvoters = () => remind(nonvotersSlice, heldPost, postPath);
