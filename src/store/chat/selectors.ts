import { Chat } from '@/api/chat/Chat';
import { NetworkError } from '@/api/errors';
import type { ChatMember } from '@/api/records';
import type { RootState } from '../kit/types';
import { isAdministrator } from '../shared/selectors';

/** May add, rename and delete rooms, and change their members. */
export const isRoomManager = (s: RootState) => isAdministrator(s) || s.currentTeam.manageChatRoom === 'member';

/** The signed-in user as a chat member. */
export const ownChatMember = ({ auth: { user } }: RootState): ChatMember => ({
  _id: user?.id ?? 0,
  name: user?.name ?? '',
  avatar: user?.profileImage?.String ?? '',
});

/** For the `send` of a write, which fails while the chat is signed out. */
export function requireClient() {
  const client = Chat.client.get();
  if (!client) throw new NetworkError();
  return client;
}
