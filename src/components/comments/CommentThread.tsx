import { createContext, type ReactElement, type ReactNode, useCallback, useRef, useState } from 'react';
import { ActivityIndicator, FlatList, View } from 'react-native';
import { type TextKey, t } from '@/i18n/t';
import { column } from '@/theme/layoutMetrics';
import { styles, useTheme } from '@/theme/theme';
import { Button } from '../buttons/Button';
import { IconButton } from '../buttons/IconButton';
import { Empty, type EmptyTexts } from '../feedback/Empty';
import { ErrorView } from '../feedback/ErrorView';
import { LoadingSpinner } from '../feedback/LoadingSpinner';
import { AboveKeyboard } from '../layout/AboveKeyboard';
import { ScrollView } from '../layout/ScrollView';

/** Lets the input below a thread show what it has sent, also to a reader who has scrolled back. */
export const ScrollToNewestContext = createContext(() => {});

interface CommentThreadProps<Comment> {
  /** Newest first. The list is inverted, so the newest is at the bottom. */
  comments: readonly Comment[];
  row: (comment: Comment) => ReactElement;
  /** Null leaves an empty thread blank. */
  empty?: EmptyTexts | null;
  /** Shown when there are no comments to show. */
  error?: unknown;
  onRetry?: () => void;
  /** Shows a spinner in place of the empty view. */
  isLoading?: boolean;
  /** Loads older comments. Omit it when there are none. */
  onMore?: () => void;
  /** The button for older comments. Without it they load when the reader gets to the oldest. */
  moreText?: TextKey;
  isLoadingMore?: boolean;
  /**
   * For a thread that grows while it is read. It starts at the top of the page, new rows don't move what the user has
   * scrolled back to, and a button leads back to the newest.
   */
  isLive?: boolean;
  /** The input, if the user may comment. */
  children?: ReactNode;
}

const SCROLLED_BACK_OFFSET = 200;

export function CommentThread<Comment extends { id: number | string }>(props: CommentThreadProps<Comment>) {
  const { comments, row, empty = defaultEmpty, error, onRetry, onMore, children } = props;
  const { moreText, isLoading, isLoadingMore, isLive } = props;
  const s = useStyles();
  const { hintText } = useTheme();
  const list = useRef<FlatList<Comment>>(null);
  const [isScrolledBack, setScrolledBack] = useState(false);
  const scrollToNewest = useCallback(() => list.current?.scrollToOffset({ offset: 0, animated: false }), []);
  return (
    <AboveKeyboard>
      <View style={[s.page, { justifyContent: isLive ? 'flex-start' : 'flex-end' }]}>
        {comments.length ? (
          <FlatList
            ref={list}
            inverted
            renderScrollComponent={(props) => <ScrollView {...props} />}
            data={comments}
            keyExtractor={({ id }) => `${id}`}
            renderItem={({ item }) => row(item)}
            ListFooterComponent={
              onMore &&
              (moreText ? (
                <Button type="flat" text={moreText} busy={isLoadingMore} onPress={onMore} />
              ) : (
                <View style={s.loading}>
                  <ActivityIndicator color={hintText} />
                </View>
              ))
            }
            onEndReached={moreText ? undefined : onMore}
            {...(isLive && {
              initialNumToRender: 20,
              maintainVisibleContentPosition: { minIndexForVisible: 0, autoscrollToTopThreshold: SCROLLED_BACK_OFFSET },
              onScroll: ({ nativeEvent }) => setScrolledBack(nativeEvent.contentOffset.y > SCROLLED_BACK_OFFSET),
            })}
            keyboardShouldPersistTaps="handled"
            contentContainerStyle={column}
            style={{ flexGrow: 0, marginBottom: -1 }} // overlaps the last row's border with the input's
          />
        ) : error ? (
          <ErrorView error={error} buttonText="retry" handleOnPress={onRetry} />
        ) : isLoading ? (
          <LoadingSpinner />
        ) : (
          empty && <Empty {...empty} />
        )}
        {isScrolledBack && comments.length > 0 && (
          <View style={s.toNewest}>
            <IconButton icon="arrow-downward" name={t('label.newestMessage')} onPress={scrollToNewest} />
          </View>
        )}
      </View>
      <ScrollToNewestContext value={scrollToNewest}>
        <View style={column}>{children}</View>
      </ScrollToNewestContext>
    </AboveKeyboard>
  );
}

const defaultEmpty: EmptyTexts = { title: 'commentEmptyTitle', content: 'commentEmptyText' };

const useStyles = styles((colors) => ({
  page: { ...column, flex: 1 },
  loading: { height: 56, justifyContent: 'center' },
  toNewest: {
    position: 'absolute',
    right: 12,
    bottom: 12,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: colors.divider,
    backgroundColor: colors.content,
  },
}));
