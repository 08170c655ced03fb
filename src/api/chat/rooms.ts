import { increment, onDisconnect, push, runTransaction, serverTimestamp } from 'firebase/database';
import { t } from '@/i18n/t';
import { encodePath } from '@/utils/paths';
import { errors } from '../errors';
import type { ChatMember, ChatRoom } from '../records';
import { del, post } from '../rest';
import type { Changes, Connection, Listener } from './connect';
import { parseMember, parseRecords, parseRoom } from './parseRecords';
import { counterPath, entryPath, memberPath, membersPath, messagesPath } from './paths';
import { abbreviateNames, getFirstName } from './texts';

const forEach = (members: readonly ChatMember[], changes: (member: ChatMember) => Changes): Changes =>
  Object.assign({}, ...members.map(changes));

export const roomGone = () => errors(404, t('chatRoomLoadError'));

/** As the server has them now; none if the user isn't one of them. */
export async function readMembers({ readNow }: Connection, userId: number, roomId: string) {
  try {
    const members = parseRecords(await readNow(membersPath(roomId)), parseMember);
    return members.some(({ _id }) => _id === userId) ? members : [];
  } catch (error) {
    // The list is refused to others, but everybody may ask for themselves.
    if (await readNow(memberPath(roomId, userId))) throw error;
    return [];
  }
}

/**
 * The user's rooms, and their members. A change may have waited for the connection, or it may be stored although its reply
 * was lost. So each reads the room first, and does only what is still to be done.
 */
export function roomOperations(connection: Connection, userId: number) {
  const { at, follow, readOnce, readNow, commit, note, untilClosed, isClosed } = connection;
  /** By room, what was shown last, for when the room is opened again without a connection. */
  const lastMembers = new Map<string, ChatMember[]>();

  /** Stored as finished text, in the language of the user who caused it. */
  function systemMessage(roomId: string, text: string): Changes {
    const _id = push(at(messagesPath(roomId))).key;
    return { [`${messagesPath(roomId)}/${_id}`]: { _id, text, createdAt: serverTimestamp(), system: true } };
  }

  /**
   * Tells the server who gets a room's push messages, also if an earlier attempt has changed the room. The chat works
   * without, so a failure is dropped.
   */
  function updateTopic(send: typeof del, roomId: string, members: readonly ChatMember[]) {
    const userIds = members.map(({ _id }) => _id);
    if (userIds.length && !isClosed()) send(encodePath`topics/chat_${roomId}/users`, userIds).catch(() => {});
  }

  async function join(room: { _id: string; name: string }, members: readonly ChatMember[], before: Changes = {}) {
    const users = abbreviateNames(members);
    await commit({
      ...before,
      ...forEach(members, (member) => ({
        [memberPath(room._id, member._id)]: member,
        [entryPath(member._id, room._id)]: { ...room, badge: true },
        [counterPath(member._id)]: increment(1),
      })),
      // A room that is named after its members has said who they are.
      ...(users !== room.name && systemMessage(room._id, t('chatMembersJoined', { users }))),
    });
  }

  async function remove(roomId: string, removed: readonly ChatMember[], textOf: (members: ChatMember[]) => string) {
    const isRemoved = ({ _id }: Pick<ChatMember, '_id'>) => removed.some((it) => it._id === _id);
    const isLeaving = isRemoved({ _id: userId });
    const all = await readMembers(connection, userId, roomId);
    if (!all.length && !isLeaving) throw roomGone();
    const members = all.filter(isRemoved);
    await commit({
      ...(isLeaving && { [entryPath(userId, roomId)]: null }),
      // Also of those who aren't members yet: somebody else may be adding them, and both must go or stay.
      ...forEach(all.length ? removed : [], ({ _id }) => ({
        [memberPath(roomId, _id)]: null,
        [entryPath(_id, roomId)]: null,
      })),
      ...(members.length > 0 && systemMessage(roomId, textOf(members))),
    });
    updateTopic(del, roomId, removed);
  }

  /** The user's own entry of a room, as the server has it now. */
  async function readRoom(roomId: string) {
    return parseRoom(await readNow(entryPath(userId, roomId)), roomId);
  }

  /**
   * A transaction, so that it can't bring back a member whose removal this device hasn't heard of yet. Once the room is
   * closed nothing is cached, and it starts from null. Giving that back makes the SDK try again with the server's value.
   */
  function setIsTyping(roomId: string, isTyping: boolean) {
    if (isClosed()) return; // a sign-out closes the room after the connection
    const path = memberPath(roomId, userId);
    // If the app closes in the middle of a word, nobody else would take the flag back.
    if (isTyping) untilClosed(onDisconnect(at(`${path}/isTyping`)).remove()).catch(() => {});
    const change = (member: ChatMember | null) => (member ? { ...member, isTyping } : null);
    // Applied locally, that null would show the user as removed for a moment.
    untilClosed(runTransaction(at(path), change, { applyLocally: false })).catch(() => {});
  }

  return {
    /** The room with the newest message first. */
    followRooms: ({ onChange, onError }: Listener<ChatRoom[]>) =>
      follow(at(`users/${userId}/rooms`), {
        onChange: (stored) =>
          onChange(parseRecords(stored, parseRoom).sort((a, b) => (b.updatedAt ?? 0) - (a.updatedAt ?? 0))),
        onError,
      }),

    /** Reports null while the user isn't in the room. */
    followRoom: (roomId: string, { onChange, onError }: Listener<ChatRoom | null>) =>
      follow(at(entryPath(userId, roomId)), {
        onChange: (stored) => onChange(parseRoom(stored, roomId) ?? null),
        onError,
      }),

    /** Reports none while the user isn't in the room, or it is gone. */
    followMembers(roomId: string, { onChange, onError }: Listener<ChatMember[]>) {
      const known = lastMembers.get(roomId);
      if (known?.length) onChange(known);
      const show = (members: ChatMember[]) => {
        lastMembers.set(roomId, members);
        onChange(members);
      };
      return follow(at(membersPath(roomId)), {
        onChange: (stored) => show(parseRecords(stored, parseMember)),
        onError: () => void readMembers(connection, userId, roomId).then(show, onError),
      });
    },

    /** Whoever follows a push message doesn't see the room list, so the last unread room also ends the count. */
    async clearRoomBadge(roomId: string) {
      note({ [`${entryPath(userId, roomId)}/badge`]: false });
      const rooms = await readOnce(at(`users/${userId}/rooms`)).catch(() => undefined);
      if (rooms && !parseRecords(rooms, parseRoom).some(({ badge }) => badge)) note({ [counterPath(userId)]: 0 });
    },

    setIsTyping,

    getNewRoomKey: () => push(at('rooms')).key,

    async createRoom(_id: string, name: string, members: readonly ChatMember[]) {
      const room = { _id, name, createdAt: serverTimestamp(), updatedAt: serverTimestamp() };
      // Field by field, because one write can't hold both a path and another below it.
      const record = Object.fromEntries(Object.entries(room).map(([field, value]) => [`rooms/${_id}/${field}`, value]));
      const isCreated = !!(await readRoom(_id));
      if (!isCreated) await join(room, members, { ...record, ...systemMessage(_id, t('chatRoomCreated', { name })) });
      updateTopic(post, _id, members);
    },

    async renameRoom(roomId: string, name: string) {
      const [room, members] = await Promise.all([readRoom(roomId), readMembers(connection, userId, roomId)]);
      if (!room) throw roomGone();
      if (room.name === name) return;
      await commit({
        [`rooms/${roomId}/name`]: name,
        ...forEach(members, ({ _id }) => ({ [`${entryPath(_id, roomId)}/name`]: name })),
        ...systemMessage(roomId, t('chatRoomUpdated', { name })),
      });
    },

    async deleteRoom(roomId: string) {
      const members = await readMembers(connection, userId, roomId);
      await commit({
        [entryPath(userId, roomId)]: null, // also where the room itself no longer lists the user
        ...forEach(members, ({ _id }) => ({ [entryPath(_id, roomId)]: null })),
        ...(members.length > 0 && { [`rooms/${roomId}`]: null, [messagesPath(roomId)]: null }),
      });
      updateTopic(del, roomId, members);
    },

    async addMembers(roomId: string, added: readonly ChatMember[]) {
      const [room, members] = await Promise.all([readRoom(roomId), readMembers(connection, userId, roomId)]);
      if (!room) throw roomGone();
      const newMembers = added.filter(({ _id }) => !members.some((it) => it._id === _id));
      if (newMembers.length) await join(room, newMembers);
      updateTopic(post, roomId, added);
    },

    deleteMembers: (roomId: string, members: readonly ChatMember[]) =>
      remove(roomId, members, (removed) => t('chatMembersRemoved', { users: abbreviateNames(removed) })),

    leaveRoom: (roomId: string, member: ChatMember) =>
      remove(roomId, [member], () => t('chatMemberLeft', { user: getFirstName(member.name) })),
  };
}
