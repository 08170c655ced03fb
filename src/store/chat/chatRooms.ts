// Changes to rooms. They show on this device at once, and are taken back if the server refuses.
import { Chat } from '@/api/chat/Chat';
import type { ChatMember, ChatRoom } from '@/api/records';
import { shortId, uuid } from '@/utils/ids';
import type { WriteThunk } from '../kit/write';
import { sendChatChange } from './chatOutbox';
import { ownChatMember } from './selectors';

const nameOf = ({ _id, name }: ChatRoom) => ({ _id, name });

/**
 * The id is made on the device, so messages and further changes can name the room before the
 * server has it. While the chat is signed out there is no client to give a key, so a UUID serves.
 */
export function createChatRoom(name: string, members: readonly ChatMember[]) {
  const _id = Chat.client.get()?.getNewRoomKey() ?? uuid();
  return sendChatChange({ kind: 'createRoom', id: shortId(), room: { _id, name }, members });
}

export const renameChatRoom = (_id: string, name: string) =>
  sendChatChange({ kind: 'renameRoom', id: shortId(), room: { _id, name } });

export const deleteChatRoom = (room: ChatRoom) =>
  sendChatChange({ kind: 'deleteRoom', id: shortId(), room: nameOf(room) });

/**
 * A thunk, because the user's own member is read from the state at dispatch. It must be the first
 * of `members`: that is the one the outbox passes to the client.
 */
export const leaveChatRoom =
  (room: ChatRoom): WriteThunk =>
  (dispatch, getState) =>
    dispatch(
      sendChatChange({
        kind: 'leaveRoom',
        id: shortId(),
        room: nameOf(room),
        members: [ownChatMember(getState())],
      }),
    );

/**
 * When this is sent, members whom a later change has added or removed are left out.
 */
export const addChatMembers = (room: ChatRoom, members: readonly ChatMember[]) =>
  sendChatChange({ kind: 'addMembers', id: shortId(), room: nameOf(room), members });

export const removeChatMembers = (room: ChatRoom, members: readonly ChatMember[]) =>
  sendChatChange({ kind: 'removeMembers', id: shortId(), room: nameOf(room), members });

export const deleteChatMessage = (room: ChatRoom, messageId: string) =>
  sendChatChange({ kind: 'deleteMessage', id: shortId(), room: nameOf(room), messageId });
