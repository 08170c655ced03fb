import type { PostRecord } from '@/api/records';

/** The post with the user's like, or with '' without it. */
export const withReaction = <Post extends PostRecord>(post: Post, reaction: PostRecord['reaction']): Post =>
  !post.reaction === !reaction
    ? post
    : { ...post, reaction, reactionsCount: Math.max(0, post.reactionsCount + (reaction ? 1 : -1)) };
export const withRowReaction = (posts: PostRecord[], { id, reaction }: Pick<PostRecord, 'id' | 'reaction'>) =>
  posts.map((post) => (post.id === id ? withReaction(post, reaction) : post));
