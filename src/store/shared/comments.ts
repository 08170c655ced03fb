import type { CommentRecord } from '@/api/records';

/** Members' comments, or those that followers see and write too. */
export type CommentTabType = 'member' | 'follower';

/** A comment as every list of comments shows it, whichever interface it came by. */
export interface Comment {
  id: number | string;
  content: string;
  createdAt: string;
  /** What it is about, where it came by GraphQL. */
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

/** A member's comment as the server's REST interface writes it, with its author as the lists want them. */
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

/** An author or liker as GraphQL writes them: the id is text there. */
export const withNumberedUser = <Node extends { user: { id: string } }>({ user, ...node }: Node) => ({
  ...node,
  user: { ...user, id: Number(user.id) } as Omit<Node['user'], 'id'> & { id: number },
});
