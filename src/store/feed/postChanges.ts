import type { PostRecord } from '@/api/records';

/** A post before a background reload (`before`) and after it (`data`). */
export interface ReloadedPost {
  before: PostRecord;
  data: PostRecord;
}
/** Replaces the row, unless a like or vote changed it during the reload. */
export const withReloadedPost = <Post extends PostRecord>(row: Post, { before, data }: ReloadedPost) =>
  (row as PostRecord) === before ? (data as Post) : row;

/** The post with the user's like switched on or off. */
export const withReaction = <Post extends PostRecord>(post: Post, reaction: PostRecord['reaction']): Post => ({
  ...post,
  reaction: post.reaction ? '' : reaction,
  reactionsCount: Math.max(0, post.reactionsCount + (post.reaction ? -1 : 1)),
});
