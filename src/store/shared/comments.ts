import type { CommentRecord } from '@/api/records';
import { ignoreRefusalIfGone } from '../kit/ignoreNotFound';
import type { RootState } from '../kit/types';
import type { SendInfo } from '../kit/write';
import { findSentRecord, type KnownRecords } from './findSentRecord';

/** The comment tabs: members only, or open to followers too. */
export type CommentTabType = 'member' | 'follower';

/** The common shape of comments from REST and from GraphQL. */
export interface Comment {
  id: number | string;
  content: string;
  createdAt: string;
  /** The id of the file or event. Only GraphQL comments have it. */
  contentId?: string;
  /** Without it the author is a member. */
  userType?: string;
  user: CommentAuthor;
}
export interface CommentAuthor {
  id: number;
  /** Only followers have one. */
  followerId: string | null;
  userName: string | null;
  name: string | null;
  avatar: string | null;
  bio?: string | null;
}

/** Followers have ids of their own, which may equal a member's. */
export const isOwnComment = ({ auth }: RootState, { user, userType }: { user: { id: number }; userType?: string }) =>
  userType !== 'follower' && user.id === auth.user?.id;

export const mappingComment = (record: CommentRecord): Comment & CommentRecord => ({
  ...record,
  user: {
    id: record.userId,
    followerId: '',
    name: '',
    avatar: record.userProfileImage.String,
    userName: record.userName,
    bio: '',
  },
});

/** What the server takes for a new GraphQL comment on an event, a score or an album file. */
export const commentInput = ({ auth }: RootState, contentId: number | string, content: string, messageId = '') => ({
  messageId,
  contentId: `${contentId}`,
  userType: 'member',
  content,
  userId: `${auth.user?.id}`,
});

/** Converts the user id of a GraphQL comment or like from a string to a number. */
export const withNumericUserId = <Node extends { user: { id: string } }>({ user, ...node }: Node) => ({
  ...node,
  user: { ...user, id: Number(user.id) } as Omit<Node['user'], 'id'> & { id: number },
});

type SentComment = Pick<Comment, 'id' | 'content' | 'createdAt' | 'userType'> & { user: { id: number } };
/** By how much the phone's clock may be ahead of the server's. */
const CLOCK_DIFFERENCE_MS = 60_000;

/** The user's comment among the `newest`, if only the reply was lost. `getThread` picks the list. */
export const findSentComment = <Sent extends SentComment>(
  sent: RootState,
  newest: readonly Sent[],
  getThread: KnownRecords,
  info: SendInfo,
) => {
  const [first] = info.attempts;
  const { loaded, data } = getThread(first);
  const known = new Set(data.map(({ id }) => id));
  // Once one on show was deleted, an older one that wasn't is among the newest.
  const firstKnown = newest.findIndex(({ id }) => known.has(id));
  const added = firstKnown < 0 ? newest : newest.slice(0, firstKnown);
  // If the thread hadn't loaded, only its time tells it from an older one with the same words.
  const begunAt = Date.parse(first.comment.data.createdAt ?? '') - CLOCK_DIFFERENCE_MS;
  const isNew = ({ createdAt }: Sent) => loaded || Date.parse(createdAt) > begunAt;
  const own = added.filter((row) => isOwnComment(sent, row) && isNew(row));
  const typed: Pick<SentComment, 'content'> = { content: sent.comment.data.content };
  return findSentRecord<Sent>(own, () => ({ loaded: true, data }), info, typed);
};

/**
 * Deletes a comment, also if somebody else was faster. `readThread` reads at least as many comments as were on show.
 */
export async function ignoreDeletedComment(
  id: string,
  sent: Promise<{ id: string }>,
  readThread: () => Promise<{ rows: { id: number | string }[] }>,
) {
  await ignoreRefusalIfGone(sent, async () => !(await readThread()).rows.some((row) => row.id === id));
  return { id };
}
