import type { PostRecord } from '@/api/records';

/** As the post is once its reader has tapped on the like: on, or off again. */
export const toggled = <Post extends PostRecord>(post: Post, reaction: PostRecord['reaction']): Post => ({
  ...post,
  reaction: post.reaction ? '' : reaction,
  reactionsCount: Math.max(0, post.reactionsCount + (post.reaction ? -1 : 1)),
});
