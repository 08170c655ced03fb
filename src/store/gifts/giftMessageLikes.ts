/*
 * Pages through the people who like a gift message, and likes or unlikes a message for the user. A
 * tap goes through the shared optimistic toggle, which gets one function that shows a state and
 * one that sends it. Showing writes to the open message and to the message list, not to the list
 * of people held here. The actions of the write itself set no fields in this slice.
 */
import {
  GetMessageLikesDocument,
  type GetMessageLikesQuery,
  LikeMessageDocument,
  type LikeMessageMutationVariables,
  UnlikeMessageDocument,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { t } from '@/i18n/t';
import { type CursorList, cursorActionCreators, cursorReducers, pageParam, toPage } from '../kit/cursorList';
import { slice } from '../kit/slice';
import { write } from '../kit/write';
import { withNumericUserId } from '../shared/comments';
import { optimisticToggle } from '../shared/optimisticToggle';
import { currentTeamId } from '../shared/paths';
import type { GiftMessage } from './messageRecord';

/**
 * Derived from the query, so a change to its selected fields shows up here as a type error where
 * they are used.
 */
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

export const { fetch: fetchLikesByMessageId, fetchMore: fetchMoreMessageLike } = cursorActionCreators<
  GiftMessageLike,
  [messageId: string]
>(
  likes,
  (s) => s.giftMessageLikes,
  async (s, after, id) => {
    // `before` comes after the spread so that it wins over a value from `pageParam`.
    const variables = { id, pageParam: { ...pageParam(after), before: false } };
    const reply = await request(GetMessageLikesDocument, variables, currentTeamId(s));
    return toPage(reply.getMessageLikes, withNumericUserId);
  },
);

/** Takes the message as it was shown before the tap. */
const toggle = ({ id, count, follower }: GiftMessage, liked: boolean) =>
  optimisticToggle({
    name: `messages/${id}/like`,
    of: 'giftMessage',
    isOn: liked,
    count: count.likes,
    // These parameters hide the outer `liked` and `count`: the toggle decides which state is
    // shown.
    show: (liked, count) => (_dispatch, _getState, actions) => {
      // The same message can be open and in the list, so both are told. Leaving one out would let
      // them show different hearts and counts.
      actions.changeMessageLikeState({ id, count, liked });
      actions.changeMessagesLikeState({ id, count, liked });
    },
    // The toggle's options are spread first, so the fields below take precedence over options of
    // the same name.
    send: (options) =>
      write(likes, {
        ...options,
        failureText: () => t('notSaved.giftLike', { name: follower.name }),
        begin: 'TOGGLE_LIKE',
        need: currentTeamId,
        async send(s) {
          // Uses the outer `liked`, the target of this tap, which stays fixed however the state
          // changes before the request goes out.
          const document = liked ? LikeMessageDocument : UnlikeMessageDocument;
          await request<unknown, LikeMessageMutationVariables>(document, { id }, currentTeamId(s));
        },
      }),
  });
export const likeMessage = (message: GiftMessage) => toggle(message, true);
export const unlikeMessage = (message: GiftMessage) => toggle(message, false);
