import type { ComponentProps } from 'react';
import { Pressable } from 'react-native';
import { lineOf } from './EventRows';
import { PostView } from './PostView';

type PostCardProps = Omit<ComponentProps<typeof PostView>, 'events'> & { onOpen: () => unknown };

/** A post in a list. A tap anywhere on it opens its page, unless it hits something that leads elsewhere. */
export function PostCard({ post, onOpen, ...rest }: PostCardProps) {
  return (
    // Screen readers find the title, which does the same.
    <Pressable accessible={false} focusable={false} onPress={onOpen}>
      <PostView post={post} events={post.events.slice(0, 2).map(lineOf)} onOpen={onOpen} {...rest} />
    </Pressable>
  );
}
