/*
 * Loads one post's nonvoters into a slice made of shared respondent reducers, and sends the
 * reminder to them through that same slice.
 */
import type { MessageBody } from '@/api/records';
import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { currentTeamId, postPath, postRequest } from '../shared/paths';
import { initialRespondents, remindReducers, respondentReducers, sendReminder } from '../shared/respondents';

/** Who hasn't voted in the open poll. */
export const nonvotersSlice = slice('nonvoters', initialRespondents, {
  ...respondentReducers,
  ...remindReducers,
  LOAD: { loading: true, error: undefined },
});

/**
 * LOAD drops the previous error as the request begins, so a retry doesn't show it.
 */
export const fetchNonvoters = (postId: number): Thunk =>
  read(nonvotersSlice, { begin: 'LOAD', ...postRequest('/nonvotersByTypes', postId) });
/**
 * The path callback only adds the post's id.
 */
export const remindNonvoters = (postId: number, onSent: (reply: MessageBody) => unknown) =>
  sendReminder(nonvotersSlice, currentTeamId, (s, path) => postPath(s, path, postId), onSent);
