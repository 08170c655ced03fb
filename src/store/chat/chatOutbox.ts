import { Chat } from '@/api/chat/Chat';
import { getMessageText } from '@/api/chat/texts';
import { multipart } from '@/api/multipart';
import type { ChatMessage, ChatNotice, ChatRoom, UploadedFile } from '@/api/records';
import { post } from '@/api/rest';
import { t } from '@/i18n/t';
import type { ReadReply } from '../kit/request';
import { STALE } from '../kit/scope';
import { slice } from '../kit/slice';
import type { RootState } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { excerpt } from '../shared/failureTexts';
import { currentTeamId, teamPath } from '../shared/paths';
import { ownChatMember, requireClient } from './selectors';

/** A message that the server hasn't stored yet. Its file still has its local address. */
export interface OutgoingMessage {
  room: Pick<ChatRoom, '_id' | 'name'>;
  message: ChatMessage;
  hasFailed?: boolean;
}
export type MessageContent = Pick<ChatMessage, 'text' | 'file' | 'image' | 'location'>;

interface OutboxState {
  data: OutgoingMessage[];
}

const without = ({ data }: OutboxState, { message }: Pick<OutgoingMessage, 'message'>) => ({
  data: data.filter((it) => it.message._id !== message._id),
});
const put =
  (hasFailed: boolean) =>
  (s: OutboxState, { room, message }: OutgoingMessage) => ({
    data: [...without(s, { message }).data, { room, message, hasFailed }],
  });

export const chatOutboxSlice = slice('chatOutbox', (): OutboxState => ({ data: [] }), {
  SEND: put(false),
  SEND_SUCCESS: without,
  SEND_FAIL: put(true),
  DISCARD: without,
});

export const discardChatMessage = (message: ChatMessage) => chatOutboxSlice.DISCARD({ message });

export const sendChatMessage =
  (room: ChatRoom, content: MessageContent): WriteThunk =>
  async (dispatch, getState) => {
    const _id = Chat.client.get()?.getNewMessageKey(room._id);
    if (!_id) return STALE; // the session has ended while a picker was open
    return dispatch(
      resendChatMessage(room, { ...content, _id, createdAt: Date.now(), user: ownChatMember(getState()) }),
    );
  };

/** Sends a message under the id that it has already. Without a connection it waits until there is one. */
export const resendChatMessage = ({ _id, name }: OutgoingMessage['room'], message: ChatMessage): WriteThunk =>
  write(chatOutboxSlice, {
    input: () => [message._id],
    failureText: () => notSentText(message),
    begin: 'SEND',
    with: { room: { _id, name }, message },
    send: async (s, readReply) => {
      const client = requireClient();
      const stored = message.file ? await uploadFile(_id, message, message.file, readReply) : message;
      notifyMembers(s, { _id, name }, stored, await client.sendMessage(_id, stored));
      return undefined;
    },
  });

function notSentText({ text, file }: ChatMessage) {
  if (file) return t('notSaved.chatFile', { name: file.name });
  return text ? t('notSaved.chatMessage', { text: excerpt(text) }) : t('notSaved.chatLocation');
}

/** Resolves with the message as it is stored: with the file's address on the server. */
async function uploadFile(
  roomId: string,
  message: ChatMessage,
  file: NonNullable<ChatMessage['file']>,
  readReply: ReadReply,
): Promise<ChatMessage> {
  const files = { uri: file.url, fileName: file.name, type: file.type };
  const { url } = await readReply<UploadedFile>(post(`chats/${roomId}`, multipart({ files })));
  return { ...message, file: { ...file, url }, ...(message.image && { image: url }) };
}

/** Asks for a push message. The chat message has arrived without it, so a failure is dropped. */
function notifyMembers(s: RootState, room: OutgoingMessage['room'], message: ChatMessage, userIds: number[]) {
  if (!userIds.length || !currentTeamId(s)) return;
  const notice: ChatNotice = {
    userIds,
    title: room.name,
    message: getMessageText(message),
    destinationObject: 'chats',
    destinationId: room._id,
  };
  post(teamPath(s, 'fcmsToUsers'), notice).catch(() => {});
}
