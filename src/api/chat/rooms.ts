import { increment, push, runTransaction, serverTimestamp } from 'firebase/database';
import { t } from '@/i18n/t';
import type { ChatMember, ChatRoom } from '../records';
import { del, post } from '../rest';
import type { Changes, Connection, Listener } from './connect';
import { counterPath, entryPath, listRecords, membersPath, messagesPath } from './paths';
import { abbreviateNames, getFirstName } from './texts';

/** Tells the server who gets a room's push messages. The chat works without, so a failure is dropped. */
function updateTopic(send: typeof del, roomId: string, members: readonly ChatMember[]) {
  const userIds = members.map(({ _id }) => _id);
  if (userIds.length) send(`topics/chat_${roomId}/users`, userIds).catch(() => {});
}

const forEach = (members: readonly ChatMember[], changes: (member: ChatMember) => Changes): Changes =>
  Object.assign({}, ...members.map(changes));

export const readMembers = async ({ at, readOnce }: Connection, roomId: string) =>
  listRecords(await readOnce<Record<string, ChatMember>>(at(membersPath(roomId))));

/** The user's rooms, and their members. */
export function roomOperations(connection: Connection, userId: number) {
  const { at, follow, commit, untilClosed } = connection;

  /** Stored as finished text, in the language of the user who caused it. */
  function systemMessage(roomId: string, text: string): Changes {
    const _id = push(at(messagesPath(roomId))).key;
    return { [`${messagesPath(roomId)}/${_id}`]: { _id, text, createdAt: serverTimestamp(), system: true } };
  }

  async function join(room: { _id: string; name: string }, members: readonly ChatMember[], before: Changes = {}) {
    const users = abbreviateNames(members);
    await commit({
      ...before,
      ...forEach(members, (member) => ({
        [entryPath(member._id, room._id)]: { ...room, badge: true },
        [`${membersPath(room._id)}/${member._id}`]: member,
        [counterPath(member._id)]: increment(1),
      })),
      // A room that is named after its members has said who they are.
      ...(users !== room.name && systemMessage(room._id, t('chatMembersJoined', { users }))),
    });
    updateTopic(post, room._id, members);
  }

  async function remove(roomId: string, members: readonly ChatMember[], text: string) {
    await commit({
      ...forEach(members, ({ _id }) => ({ [entryPath(_id, roomId)]: null, [`${membersPath(roomId)}/${_id}`]: null })),
      ...systemMessage(roomId, text),
    });
    updateTopic(del, roomId, members);
  }

  /** A transaction, so that it can't bring back a member whose removal this device hasn't heard of yet. */
  function setIsTyping(roomId: string, isTyping: boolean) {
    if (connection.isClosed()) return; // a sign-out closes the room after the connection
    const change = (member: ChatMember | null) => (member ? { ...member, isTyping } : undefined);
    untilClosed(runTransaction(at(`${membersPath(roomId)}/${userId}`), change)).catch((error: Error) => {
      // The SDK gives up a transaction with its connection, and the others would see the user typing for ever.
      if (!isTyping && error.message === 'disconnect') setIsTyping(roomId, false);
    });
  }

  return {
    /** The room with the newest message first. */
    followRooms: ({ onChange, onError }: Listener<ChatRoom[]>) =>
      follow<Record<string, ChatRoom>>(at(`users/${userId}/rooms`), {
        onChange: (rooms) => onChange(listRecords(rooms).sort((a, b) => (b.updatedAt ?? 0) - (a.updatedAt ?? 0))),
        onError,
      }),

    /** Reports null while the user isn't in the room. */
    followRoom: (roomId: string, { onChange, onError }: Listener<ChatRoom | null>) =>
      follow<ChatRoom>(at(entryPath(userId, roomId)), {
        onChange: (room) => onChange(room?._id ? room : null),
        onError,
      }),

    followMembers: (roomId: string, { onChange, onError }: Listener<ChatMember[]>) =>
      follow<Record<string, ChatMember>>(at(membersPath(roomId)), {
        onChange: (members) => onChange(listRecords(members)),
        onError,
      }),

    clearRoomBadge: (roomId: string) => void commit({ [`${entryPath(userId, roomId)}/badge`]: false }).catch(() => {}),

    setIsTyping,

    createRoom(name: string, members: readonly ChatMember[]) {
      const _id = push(at('rooms')).key!;
      const room = { _id, name, createdAt: serverTimestamp(), updatedAt: serverTimestamp() };
      // Field by field, because one write can't hold both a path and another below it.
      const record = Object.fromEntries(Object.entries(room).map(([field, value]) => [`rooms/${_id}/${field}`, value]));
      return join(room, members, { ...record, ...systemMessage(_id, t('chatRoomCreated', { name })) });
    },

    async updateRoom(roomId: string, name: string) {
      const members = await readMembers(connection, roomId);
      if (!members.length) return; // it has been deleted
      await commit({
        [`rooms/${roomId}/name`]: name,
        ...forEach(members, ({ _id }) => ({ [`${entryPath(_id, roomId)}/name`]: name })),
        ...systemMessage(roomId, t('chatRoomUpdated', { name })),
      });
    },

    async deleteRoom(roomId: string) {
      const members = await readMembers(connection, roomId);
      await commit({
        ...forEach(members, ({ _id }) => ({ [entryPath(_id, roomId)]: null })),
        [entryPath(userId, roomId)]: null, // also where the room itself no longer lists the user
        [`rooms/${roomId}`]: null,
        [messagesPath(roomId)]: null,
      });
      updateTopic(del, roomId, members);
    },

    addMembers: (room: ChatRoom, members: readonly ChatMember[]) => join(room, members),

    deleteMembers: (roomId: string, members: readonly ChatMember[]) =>
      remove(roomId, members, t('chatMembersRemoved', { users: abbreviateNames(members) })),

    leaveRoom: (roomId: string, member: ChatMember) =>
      remove(roomId, [member], t('chatMemberLeft', { user: getFirstName(member.name) })),
  };
}
