import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { initial, remind, remindRows, respondentRows } from '../shared/respondents';
import { ofPost, postPath, team } from '../shared/subjects';

/** Who hasn't voted in the open poll. */
export const nonvotersSlice = slice('nonvoters', initial, {
  ...respondentRows,
  ...remindRows,
  LOAD: { loading: true, error: undefined },
});

export const fetchNonvoters = (postId: number): Thunk =>
  read(nonvotersSlice, { begin: 'LOAD', ...ofPost('/nonvotersByTypes', postId) });
export const remindNonvoters = (postId: number) => remind(nonvotersSlice, team, (s, path) => postPath(s, path, postId));
