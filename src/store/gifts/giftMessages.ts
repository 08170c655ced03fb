/*
 * Holds the messages that the team has received, page by page, and marks those whose gift is being
 * answered. The first page, the following ones and a refresh share one request function, which
 * turns the server's nodes into messages. Likes are patched into the loaded rows, and the answers
 * sent from the open message report their beginning and end here.
 */
import { MessagesDocument } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { type CursorList, cursorActionCreators, cursorReducers, pageParam, toPage } from '../kit/cursorList';
import { refreshActions } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { currentTeamId } from '../shared/paths';
import { type GiftMessage, type MessageLikeState, toGiftMessage, withMessageLike } from './messageRecord';

/** The messages that followers have sent to the team. */
interface GiftMessagesState extends CursorList<GiftMessage> {
  refreshing: boolean;
  /** Those whose gift is being accepted, rejected or marked as received. */
  answering: readonly string[];
}
const initial = (): GiftMessagesState => ({
  loading: false,
  loaded: false,
  refreshing: false,
  answering: [],
  data: [],
  pageInfo: {},
});

interface Answered {
  messageId: string;
}
/**
 * Serves success and failure alike, so a failed answer doesn't leave its message marked. An id
 * that isn't in the list does no harm.
 */
const answered = (s: GiftMessagesState, { messageId }: Answered) =>
  set(s, { answering: s.answering.filter((id) => id !== messageId) });

const giftMessages = slice('giftMessages', initial, {
  ...cursorReducers<GiftMessage, GiftMessagesState>(),
  REFRESH: { refreshing: true, error: undefined },
  REFRESH_DONE: { refreshing: false },
  // Rows with another id come back as the same objects; only the liked message is replaced.
  CHANGE_LIKE_STATE: (s, like: MessageLikeState) => set(s, { data: s.data.map((row) => withMessageLike(row, like)) }),
  // Several answers can run at once: with `a` under way, answering `b` gives `a, b`, and the end
  // of `a` leaves `b`.
  ANSWER: (s, { messageId }: Answered) => set(s, { answering: [...s.answering, messageId] }),
  ANSWER_SUCCESS: answered,
  ANSWER_FAIL: answered,
});

export { giftMessages as giftMessagesSlice };
export const changeMessagesLikeState = (like: MessageLikeState) => giftMessages.CHANGE_LIKE_STATE(like);

/**
 * Without `after` it reads from the start. `before: false` is set last and so wins over
 * `pageParam`.
 */
async function pageOf(s: RootState, after?: GiftMessagesState['pageInfo'], size?: number) {
  const page = { ...pageParam(after, size), before: false };
  return toPage((await request(MessagesDocument, { page }, currentTeamId(s))).getMessages, toGiftMessage);
}

export const { fetch: fetchGiftMessages, fetchMore: fetchMoreGiftMessages } = cursorActionCreators<GiftMessage>(
  giftMessages,
  (s) => s.giftMessages,
  (s, after) => pageOf(s, after),
);

/** Reads as many messages again as are loaded, or the first page if there are none. */
export const refreshGiftMessages = (): Thunk =>
  read(giftMessages, {
    ...refreshActions,
    need: currentTeamId,
    // `|| undefined` turns a length of 0 into no size at all; otherwise an empty list would ask
    // for 0 messages.
    send: (s) => pageOf(s, undefined, s.giftMessages.data.length || undefined),
  });
