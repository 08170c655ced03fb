// Changes to rooms. The database shows them on this device at once, and takes them back if the server refuses.
import type { ChatClient } from '@/api/chat/createChatClient';
import type { ChatMember, ChatRoom } from '@/api/records';
import { t } from '@/i18n/t';
import { slice } from '../kit/slice';
import type { RootState } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { notDeletedText, notSavedText } from '../shared/failureTexts';
import { ownChatMember, requireClient } from './selectors';

/** Holds nothing, because screens follow the database. It has no key in the store. */
const chatRooms = slice('chatRooms', () => ({}), { UPDATE: {}, UPDATE_SUCCESS: {}, UPDATE_FAIL: {} });

const chatWrite = (
  input: readonly unknown[],
  failureText: string,
  send: (client: ChatClient, state: RootState) => Promise<unknown>,
  overwrites = '',
): WriteThunk =>
  write(chatRooms, {
    input: () => input,
    failureText: () => failureText,
    overwrites: () => overwrites || [],
    record: () => '', // the database keeps the order itself, and needs no reply to show the next change
    begin: 'UPDATE',
    send: async (s) => void (await send(requireClient(), s)),
  });

export const createChatRoom = (name: string, members: readonly ChatMember[]) =>
  chatWrite(['create', name, members], notSavedText(name), (client) => client.createRoom(name, members));

export const renameChatRoom = (roomId: string, name: string) =>
  chatWrite(
    ['rename', roomId, name],
    notSavedText(name),
    (client) => client.updateRoom(roomId, name),
    `chats/${roomId}/name`,
  );

export const deleteChatRoom = ({ _id, name }: ChatRoom) =>
  chatWrite(['delete', _id], notDeletedText(name), (client) => client.deleteRoom(_id));

export const leaveChatRoom = ({ _id, name }: ChatRoom) =>
  chatWrite(['leave', _id], t('notSaved.chatLeave', { name }), (client, s) => client.leaveRoom(_id, ownChatMember(s)));

export const addChatMembers = (room: ChatRoom, members: readonly ChatMember[]) =>
  chatWrite(['add', room._id, members], t('notSaved.chatMembers', { name: room.name }), (client) =>
    client.addMembers(room, members),
  );

export const removeChatMembers = ({ _id, name }: ChatRoom, members: readonly ChatMember[]) =>
  chatWrite(['remove', _id, ...members], t('notSaved.chatMembers', { name }), (client) =>
    client.deleteMembers(_id, members),
  );

export const deleteChatMessage = (roomId: string, messageId: string) =>
  chatWrite(['deleteMessage', messageId], t('notDeleted.chatMessage'), (client) =>
    client.deleteMessage(roomId, messageId),
  );
