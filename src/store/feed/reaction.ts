import type { PostRecord } from '@/api/records';
import { get, post } from '@/api/rest';
import type { LoadState } from '../kit/loads';
import { set, slice, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { optimisticToggle } from '../shared/optimisticToggle';
import { currentTeamId, postPath } from '../shared/paths';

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
  (_dispatch, _getState, actions) => {
    const reaction = isLiked ? 'like' : '';
    actions.togglePostsReaction(postId, reaction);
    actions.toggleHomePostsReaction(postId, reaction);
    actions.togglePostReaction(reaction, postId);
  };

/** Likes a post, or with '' takes the like back. The request is the same for both: the server toggles. So it looks first. */
export const createPostReaction = (postId: number, kind: PostRecord['reaction']): WriteThunk =>
  optimisticToggle({
    name: `posts/${postId}/like`,
    of: 'post',
    isOn: !!kind,
    show: (isLiked) => showLike(postId, isLiked),
    send: (options) =>
      write(reaction, {
        ...options,
        failureText: 'notSaved.postLike',
        begin: 'CREATE',
        need: currentTeamId,
        async send(s, readReply) {
          const stored = await readReply.first<PostRecord>(() => get(postPath(s, '', postId)));
          if (stored.reaction === kind) return {}; // an earlier attempt or another device of its user was faster
          return (await readReply.last<object>(post(postPath(s, '/reactions', postId), { reaction: 'like' }))) ?? {};
        },
      }),
  });
