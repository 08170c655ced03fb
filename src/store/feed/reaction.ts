import type { PostRecord } from '@/api/records';
import { post } from '@/api/rest';
import type { Loads } from '../kit/loads';
import { set, slice, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { write } from '../kit/write';
import { postPath, team } from '../shared/subjects';

/** The like that is being sent. */
export type ReactionState = Loads<object>;
const initial = (): ReactionState => ({ loaded: false, data: {} });

const reaction = slice('reaction', initial, {
  CREATE: { loading: true, error: undefined },
  CREATE_SUCCESS: (s, { data = {} }: { data?: object }) => set(s, { loading: false, loaded: true, data }),
  CREATE_FAIL: storeError({ loading: false, loaded: false }),
});

export { reaction as reactionSlice };

/** Sets the user's like, or takes it back: the server knows which. */
export const createPostReaction = (postId: number, kind: PostRecord['reaction']): Thunk =>
  write(reaction, {
    begin: 'CREATE',
    need: team,
    send: (s) => post(postPath(s, '/reactions', postId), { reaction: kind }),
  });
