import type { PostRecord } from '@/api/records';

/** A post before a background reload (`held`) and after it (`data`). */
export interface Renewed {
  held: PostRecord;
  data: PostRecord;
}
/** Replaces the row, unless a like or vote changed it during the reload. */
export const renewed = <Post extends PostRecord>(row: Post, { held, data }: Renewed) =>
  (row as PostRecord) === held ? (data as Post) : row;

/** The post with the user's like switched on or off. */
export const toggled = <Post extends PostRecord>(post: Post, reaction: PostRecord['reaction']): Post => ({
  ...post,
  reaction: post.reaction ? '' : reaction,
  reactionsCount: Math.max(0, post.reactionsCount + (post.reaction ? -1 : 1)),
});
