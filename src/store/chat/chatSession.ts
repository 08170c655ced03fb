import { Chat } from '@/api/chat/Chat';
import type { ChatToken } from '@/api/records';
import { get } from '@/api/rest';
import { read } from '../kit/read';
import { slice, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { ownChatMember } from './selectors';

/** How the chat's sign-in stands. Once it has succeeded, `Chat.client` is set. */
interface ChatSessionState {
  loading: boolean;
  error?: unknown;
}

export const chatSessionSlice = slice('chatSession', (): ChatSessionState => ({ loading: false }), {
  LOAD: { loading: true, error: undefined },
  LOAD_SUCCESS: { loading: false },
  LOAD_FAIL: storeError({ loading: false }),
});

/**
 * Signs the chat in, or waits for the sign-in that is under way. If it is signed in and has lost its connection, it tries
 * for a new one at once.
 */
export const connectChat = (): Thunk => async (dispatch, getState, actions, requests) => {
  const client = Chat.client.get();
  if (client) return client.reconnectIfOffline();
  const underWay = [...requests.pendingRequests].find(({ key, isWanted }) => key === 'chatSession' && isWanted());
  if (underWay) return underWay.ended;
  const { auth, chatSession } = getState();
  // A token is good for an hour, so after a failure a new one is fetched.
  const knownToken = chatSession.error ? null : auth.token;
  await dispatch(
    read(chatSessionSlice, {
      when: () => auth.user,
      begin: 'LOAD',
      send: async (s, readReply) => {
        const token = knownToken ?? (await readReply<ChatToken>(get('users/token'))).token;
        await Chat.signIn(token, ownChatMember(s), (count) => actions.change('chat.badge', count));
      },
    }),
  );
};
