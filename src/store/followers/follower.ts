/*
 * Holds a single follower in the store, either put there from a row that is already at hand or
 * fetched by id over REST. Deleting goes through the same slice and then reloads the list of
 * followers, which lives in another slice.
 */
import type { FollowerRecord } from '@/api/records';
import { del, get } from '@/api/rest';
import { type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { deleteRecord } from '../kit/writeRecipes';
import { currentTeamId, teamPath } from '../shared/paths';

/** One follower over REST. The profile page uses GraphQL instead: see `removeFollower`. */
type Follower = LoadState<Partial<FollowerRecord>>;
const initial = (): Follower => ({ loaded: false, data: {} });

const follower = slice('follower', initial, {
  ...loadReducers<Follower>(),
  // Replaces the record alone: the load flags and a stored error stay as they were.
  SELECT: (s, { data }: { data: FollowerRecord }) => set(s, { data }),
  DELETE: { loading: true, error: undefined },
  // A reply without a record keeps the one in the store, so a page that still shows the follower
  // doesn't go blank.
  DELETE_SUCCESS: (s, { data }: { data: FollowerRecord | undefined }) =>
    set(s, { loading: false, loaded: true, data: data ?? s.data }),
  DELETE_FAIL: storeError({ loading: false, loaded: false }),
  CLEAR: initial,
});

export { follower as followerSlice };

export const selectFollower = (data: FollowerRecord) => follower.SELECT({ data, subject: data.id });
export const clearFollower = () => follower.CLEAR();

export const fetchFollower = (id: string): Thunk =>
  read(follower, {
    subject: () => id,
    begin: 'LOAD',
    need: currentTeamId,
    send: (s) => get(teamPath(s, `followers/${id}`)),
  });

export const deleteFollower = (id: string): WriteThunk =>
  write(follower, {
    subject: () => id,
    failureText: 'notSaved.followerRemoval',
    ...deleteRecord('follower', `follower/${id}`),
    begin: 'DELETE',
    need: currentTeamId,
    send: (s) => del(teamPath(s, `followers/${id}`)),
    // The list isn't filtered here. Its rows change when this reload is through.
    then: (_, actions) => actions.fetchFollowers(),
  });
