import type { PostRecord } from '@/api/records';

/** The post with the user's like switched on or off. */
export const withReaction = <Post extends PostRecord>(post: Post, reaction: PostRecord['reaction']): Post => ({
  ...post,
  reaction: post.reaction ? '' : reaction,
  reactionsCount: Math.max(0, post.reactionsCount + (post.reaction ? -1 : 1)),
});
export const withRowReaction = (posts: PostRecord[], { id, reaction }: Pick<PostRecord, 'id' | 'reaction'>) =>
  posts.map((post) => (post.id === id ? withReaction(post, reaction) : post));
