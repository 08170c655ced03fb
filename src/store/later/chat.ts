/*
 * Holds the chat's members, starting as an empty list that isn't loaded, and its route, which
 * starts at the single screen `chatMessages`.
 */
import type { LoadState } from '../kit/loads';
import { slice } from '../kit/slice';

interface ChatMember {
  _id: number;
  name: string;
  avatar: string;
  isTyping?: boolean;
  selected?: boolean;
}
export const chatMembersSlice = slice(
  'chatMembers',
  (): LoadState<ChatMember[]> => ({ loading: false, loaded: false, data: [] }),
  {},
);
export const chatRouteSlice = slice('chatRoute', () => ({ index: 0, names: ['chatMessages'] }), {});
