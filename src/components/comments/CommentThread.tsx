import type { ReactElement, ReactNode } from 'react';
import { FlatList, View } from 'react-native';
import { Button } from '../buttons/Button';
import { Empty, type EmptyTexts } from '../feedback/Empty';
import { ErrorView } from '../feedback/ErrorView';
import { AboveKeyboard } from '../layout/AboveKeyboard';

interface CommentThreadProps<Comment> {
  /** Newest first. The list is inverted, so the newest is at the bottom. */
  comments: readonly Comment[];
  row: (comment: Comment) => ReactElement;
  empty?: EmptyTexts;
  /** Shown when there are no comments to show. */
  error?: unknown;
  onRetry?: () => void;
  /** Loads older comments. Omit it when there are none. */
  onMore?: () => void;
  /** The input, if the user may comment. */
  children?: ReactNode;
}

export function CommentThread<Comment extends { id: number | string }>(props: CommentThreadProps<Comment>) {
  const { comments, row, empty = defaultEmpty, error, onRetry, onMore, children } = props;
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
            style={{ flexGrow: 0, marginBottom: -1 }} // overlaps the last row's border with the input's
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

const defaultEmpty: EmptyTexts = { title: 'commentEmptyTitle', content: 'commentEmptyText' };
