import {
  GetMessageLikesDocument,
  type GetMessageLikesQuery,
  LikeMessageDocument,
  type LikeMessageMutationVariables,
  UnlikeMessageDocument,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { t } from '@/i18n/t';
import { type CursorList, cursorReducers, pageParam, toPage } from '../kit/cursorList';
import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { Actions, RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { withNumericUserId } from '../shared/comments';
import { currentTeamId } from '../shared/paths';
import type { GiftMessage, MessageLikeState } from './messageRecord';

type Node = GetMessageLikesQuery['getMessageLikes']['edges'][number]['node'];
export type GiftMessageLike = ReturnType<typeof withNumericUserId<Node>>;
type Likes = CursorList<GiftMessageLike>;

const likes = slice('giftMessageLikes', (): Likes => ({ loading: false, loaded: false, data: [], pageInfo: {} }), {
  ...cursorReducers<GiftMessageLike, Likes>(),
  TOGGLE_LIKE: {},
  TOGGLE_LIKE_SUCCESS: {},
  TOGGLE_LIKE_FAIL: {},
});

export { likes as giftMessageLikesSlice };

async function pageOf(s: RootState, id: string, after?: Likes['pageInfo']) {
  const variables = { id, pageParam: { ...pageParam(after), before: false } };
  const reply = await request(GetMessageLikesDocument, variables, currentTeamId(s));
  return toPage(reply.getMessageLikes, withNumericUserId);
}
export const fetchLikesByMessageId = (id: string): Thunk =>
  read(likes, { subject: () => id, begin: 'LOAD', need: currentTeamId, send: (s) => pageOf(s, id) });
export const fetchMoreMessageLike = (id: string): Thunk =>
  read(likes, {
    subject: () => id,
    begin: 'LOAD_MORE',
    need: currentTeamId,
    send: (s) => pageOf(s, id, s.giftMessageLikes.pageInfo),
    follows: 'LOAD_SUCCESS',
  });

function showLike(like: MessageLikeState, actions: Actions) {
  actions.changeMessageLikeState(like);
  actions.changeMessagesLikeState(like);
}

/** By message id, while taps are under way: the last tap, and what the server is known to have. */
const pendingLikes = new Map<string, { lastTap: MessageLikeState; stored: MessageLikeState }>();

/** The like shows at once, and is undone if it fails. The message is as it was shown. */
const toggle =
  ({ id, count, follower }: GiftMessage, liked: boolean): WriteThunk =>
  async (dispatch, _, actions) => {
    const document = liked ? LikeMessageDocument : UnlikeMessageDocument;
    const tap = { id, liked, count: count.likes + (liked ? 1 : -1) };
    const pending = pendingLikes.get(id) ?? { lastTap: tap, stored: { id, liked: !liked, count: count.likes } };
    pendingLikes.set(id, Object.assign(pending, { lastTap: tap }));
    const showStored = (scoped: Actions) => {
      const hasNewerTap = (pendingLikes.get(id)?.lastTap ?? tap) !== tap;
      if (!hasNewerTap) showLike(pending.stored, scoped);
    };
    showLike(tap, actions);
    const outcome = await dispatch(
      write(likes, {
        input: () => [id],
        failureText: () => t('notSaved.giftLike', { name: follower.name }),
        queue: () => `messages/${id}/like`,
        overwrites: () => `messages/${id}/like`,
        begin: 'TOGGLE_LIKE',
        need: currentTeamId,
        send: async (s) =>
          void (await request<unknown, LikeMessageMutationVariables>(document, { id }, currentTeamId(s))),
        then(_, scoped) {
          pending.stored = tap;
          showStored(scoped);
        },
        otherwise: (_, scoped) => showStored(scoped),
      }),
    );
    if (pending.lastTap === tap) pendingLikes.delete(id);
    return outcome;
  };
export const likeMessage = (message: GiftMessage) => toggle(message, true);
export const unlikeMessage = (message: GiftMessage) => toggle(message, false);
