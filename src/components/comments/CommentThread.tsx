import type { ReactElement, ReactNode } from 'react';
import { FlatList, View } from 'react-native';
import { AboveKeyboard } from '../AboveKeyboard';
import { Button } from '../Button';
import { Empty, type EmptyTexts } from '../Empty';
import { ErrorView } from '../ErrorView';

interface CommentThreadProps<Comment> {
  /** The newest first: it stands at the bottom, next to the input. */
  comments: readonly Comment[];
  row: (comment: Comment) => ReactElement;
  empty?: EmptyTexts;
  /** Why there are none to show, and how to ask again. */
  error?: unknown;
  onRetry?: () => void;
  /** There are older ones, which this loads. */
  onMore?: () => void;
  /** The input, where the user may write. */
  children?: ReactNode;
}

/** What people say to each other about one thing. */
export function CommentThread<Comment extends { id: number | string }>(props: CommentThreadProps<Comment>) {
  const { comments, row, empty = nothing, error, onRetry, onMore, children } = props;
  return (
    <AboveKeyboard>
      <View style={{ flex: 1, justifyContent: 'flex-end' }}>
        {comments.length ? (
          <FlatList
            inverted
            data={comments}
            keyExtractor={({ id }) => `${id}`}
            renderItem={({ item }) => row(item)}
            ListFooterComponent={onMore && <Button type="flat" text="gift.comments.loadPrevious" onPress={onMore} />}
            keyboardShouldPersistTaps="handled"
            style={{ flexGrow: 0, marginBottom: -1 }} // its last line and that of the input are one
          />
        ) : error ? (
          <ErrorView error={error} buttonText="retry" handleOnPress={onRetry} />
        ) : (
          <Empty {...empty} />
        )}
      </View>
      {children}
    </AboveKeyboard>
  );
}

const nothing: EmptyTexts = { title: 'commentEmptyTitle', content: 'commentEmptyText' };
