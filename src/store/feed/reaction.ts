import type { PostRecord } from '@/api/records';
import { get, post } from '@/api/rest';
import type { LoadState } from '../kit/loads';
import type { ReadReply } from '../kit/request';
import { set, slice, storeError } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { currentTeamId, postPath } from '../shared/paths';
import { hasPendingTaps, optimisticToggle } from './optimisticToggle';

/** The like that is being sent. */
type ReactionState = LoadState<object>;
const initial = (): ReactionState => ({ loaded: false, data: {} });

const reaction = slice('reaction', initial, {
  CREATE: { loading: true, error: undefined },
  CREATE_SUCCESS: (s, { data }: { data: object }) => set(s, { loading: false, loaded: true, data }),
  CREATE_FAIL: storeError({ loading: false, loaded: false }),
});

export { reaction as reactionSlice };

/** Sets the like of a post wherever it is shown. */
const showLike =
  (postId: number, isLiked: boolean): Thunk<void> =>
  (_, getState, actions) => {
    const { posts, homePosts, post: open } = getState();
    const differs = (row: PostRecord) => row.id === postId && !!row.reaction !== isLiked;
    if (posts.data.some(differs)) actions.togglePostsReaction(postId, 'like');
    if (homePosts.data.some(differs)) actions.toggleHomePostsReaction(postId, 'like');
    if (differs(open.data)) actions.togglePostReaction('like');
  };

/** Likes a post, or with '' takes the like back. The request is the same for both: the server toggles. */
export const createPostReaction =
  (postId: number, kind: PostRecord['reaction']): WriteThunk =>
  (dispatch, getState) => {
    const key = `postLike/${getState().auth.user?.id}/${postId}`;
    const isLiked = !!kind;
    const send = async (s: RootState, readReply: ReadReply) =>
      (await readReply<object>(post(postPath(s, '/reactions', postId), { reaction: 'like' }))) ?? {};
    const sendLike = write(reaction, {
      input: () => [postId, kind],
      failureText: 'notSaved.postLike',
      queue: () => key,
      overwrites: () => key,
      begin: 'CREATE',
      need: currentTeamId,
      send,
      async resend(s, readReply) {
        const stored = await readReply<PostRecord>(get(postPath(s, '', postId)));
        return !!stored.reaction === isLiked ? {} : send(s, readReply);
      },
      then: (_, _actions, scoped) => {
        if (!hasPendingTaps(key)) scoped(showLike(postId, isLiked)); // after a retry
      },
    });
    return dispatch(optimisticToggle(key, isLiked, (value) => dispatch(showLike(postId, value)), sendLike));
  };
