import type { PostRecord } from '@/api/records';

/** A post as it was when one asked for news of it, and as it is now. */
export interface Renewed {
  held: PostRecord;
  data: PostRecord;
}
/** What was tapped on meanwhile is newer still: that row stays. */
export const renewed = <Post extends PostRecord>(row: Post, { held, data }: Renewed) =>
  (row as PostRecord) === held ? (data as Post) : row;

/** As the post is once its reader has tapped on the like: on, or off again. */
export const toggled = <Post extends PostRecord>(post: Post, reaction: PostRecord['reaction']): Post => ({
  ...post,
  reaction: post.reaction ? '' : reaction,
  reactionsCount: Math.max(0, post.reactionsCount + (post.reaction ? -1 : 1)),
});
