/*
 * Places a PostView in the board's list as a card and binds the post to the handlers that the view
 * calls without it. The card shows at most two of the post's events, and its title context falls
 * back to the content when the title is blank.
 */
import { View } from 'react-native';
import type { PostRecord } from '@/api/records';
import { CardTitleContext } from '@/components/cards/cardTitle';
import { openPost } from '@/navigation/openers/openPost';
import type { ScreenContext } from '@/navigation/screen';
import { excerpt } from '@/store/shared/failureTexts';
import { lineOf } from './EventRows';
import { PostView } from './PostView';

interface BoardRowProps extends ScreenContext {
  post: PostRecord;
  onPicture: (post: PostRecord, index: number) => unknown;
}

/**
 * Padding above each card; exported so that the ads between the cards can keep the same distance.
 */
export const GAP = 8;

/** A post card. */
export function BoardRow({ post, onPicture, ...context }: BoardRowProps) {
  // Only read here: context keeps actions too, as the views below need the whole of it.
  const { actions } = context;
  return (
    <View style={{ paddingTop: GAP }}>
      <CardTitleContext value={excerpt(post.title.trim() || post.content)}>
        <PostView
          post={post}
          events={post.events.slice(0, 2).map(lineOf)}
          onOpen={() => openPost(context, post)}
          onPicture={(i) => onPicture(post, i)}
          onDelete={() => actions.deletePost(post)}
          {...context}
        />
      </CardTitleContext>
    </View>
  );
}
