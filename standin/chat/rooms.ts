// Chat rooms that the server creates itself.
import type { RequestContext } from '../kit/router.ts';
import { getUserProfile } from '../teams/memberQueries.ts';
import type { Tree } from './tree.ts';

interface Message {
  /** The sender's user id; absent for a system message. */
  from?: number;
  text: string;
  at: number;
}

/** Users appear with the name and picture that they have in the context's team. */
export function createRoom(
  context: Pick<RequestContext, 'store' | 'chat' | 'teamId'>,
  id: string,
  name: string,
  userIds: number[],
  messages: Message[] = [],
) {
  const { chat } = context;
  const last = messages.at(-1);
  const createdAt = messages[0]?.at ?? Date.now();
  const room = { _id: id, name, createdAt, updatedAt: last?.at ?? createdAt };
  const toChatUser = (userId: number) => {
    const { name, picture } = getUserProfile(context, userId);
    return { _id: userId, name, avatar: picture };
  };
  chat.put(`rooms/${id}`, {
    ...room,
    members: Object.fromEntries(userIds.map((userId) => [userId, toChatUser(userId)])),
  });
  for (const userId of userIds) {
    chat.put(`users/${userId}/_id`, userId);
    chat.put(`users/${userId}/rooms/${id}`, { ...room, badge: true, ...(last && { lastMessage: last.text }) });
    chat.put(`users/${userId}/badge`, { '.sv': { increment: 1 } });
  }
  messages.forEach(({ from, text, at }, i) => {
    const _id = `-${at.toString(36).padStart(10, '0')}${String(i).padStart(3, '0')}`; // sorts by time
    const message: Tree = { _id, text, createdAt: at, ...(from ? { user: toChatUser(from) } : { system: true }) };
    chat.put(`messages/${id}/${_id}`, message);
  });
}
