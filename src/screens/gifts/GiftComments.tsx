/*
 * Loads a gift message and its comments as two records of the store and shows them above an input
 * for a new comment. Both are tied to the route's `messageId`, and until both belong to it there
 * is only a spinner. A message that can't be loaded takes the whole screen, whereas failed
 * comments leave the message in place. `GiftCommentListItem` decides from a comment's author what
 * its row offers.
 */
import { Text, View } from 'react-native';
import { CardHeader } from '@/components/cards/CardHeader';
import { CommentInput } from '@/components/comments/CommentInput';
import { CommentRow } from '@/components/comments/CommentRow';
import { CommentThread } from '@/components/comments/CommentThread';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { formatPostedTime, Time } from '@/components/text/Time';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { openAuthor } from '@/screens/shared/comments/commentActions';
import { type CreateComment, useCommentDraft } from '@/screens/shared/comments/useCommentDraft';
import { only, useStore } from '@/store/kit/hooks';
import type { Comment } from '@/store/shared/comments';
import { column } from '@/theme/layoutMetrics';
import { styles } from '@/theme/theme';

/** A gift message, and below it what members and followers have said about it. */
export const GiftComments: Screen<{ messageId: string }> = ({ route: { messageId }, ...context }) => {
  const s = useStyles();
  const { actions } = context;
  const { data: message, error: messageError } = useStore(({ giftMessage }) => only(giftMessage, 'data', 'error'));
  const comments = useStore(({ giftComments }) => giftComments);
  const { text, setText, send, isSending } = useCommentDraft('giftMessage', messageId);
  // The draft hook supplies the content when it calls this; the screen adds only which message it
  // is for.
  const create: CreateComment = (content) => actions.createGiftComment(messageId, content);

  const loadMessage = () => actions.fetchGiftMessage(messageId);
  const loadComments = () => actions.fetchGiftComments(messageId);
  const loadMore = () => actions.fetchMoreGiftComments(messageId);
  // Both records are requested before the first early return, as React needs the same hooks in
  // every render.
  const hasMessage = useOwnRecord('giftMessage', messageId, { load: loadMessage });
  const hasComments = useOwnRecord('giftComments', messageId, { load: loadComments, refresh: loadComments });

  if (!hasMessage || !hasComments) return <LoadingSpinner />;
  // A message that is already there goes before an error, so a failed reload doesn't take it off
  // the screen.
  if (!message) return messageError ? <ErrorView error={messageError} buttonText="retry" /> : <LoadingSpinner />;

  // With rows on screen, an error becomes a notice above them, and its retry repeats what failed:
  // the next page if `error` is the `moreError`, else the whole list. Without rows there is no
  // notice, and the thread alone gets the error.
  const { data: rows, error, moreError, loading, pageInfo } = comments;
  return (
    <>
      <View style={s.message}>
        <CardHeader name={message.follower.name} picture={message.follower.avatar || undefined}>
          <Time date={message.createdAt} />
        </CardHeader>
        <Text numberOfLines={6} style={s.text}>
          {message.content}
        </Text>
      </View>
      {!!error && rows.length > 0 && (
        <LoadFailedNotice error={error} onRetry={error === moreError ? loadMore : loadComments} />
      )}
      {loading && !rows.length ? (
        <LoadingSpinner />
      ) : (
        <CommentThread
          comments={rows}
          error={error}
          onRetry={loadComments}
          onMore={pageInfo.hasNextPage ? loadMore : undefined}
          moreText="gift.comments.loadPrevious"
          row={(comment) => <GiftCommentListItem messageId={messageId} comment={comment} {...context} />}
        >
          <CommentInput
            text={text}
            isSending={isSending}
            placeholder="gift.comments.placeholder"
            onChange={setText}
            onSend={() => send(create)}
          />
        </CommentThread>
      )}
    </>
  );
};

function GiftCommentListItem({
  messageId,
  comment,
  ...context
}: { messageId: string; comment: Comment } & ScreenContext) {
  const { id, user, userType, content, createdAt } = comment;
  // Offers the delete entry to the comment's author only. Without a signed-in user the left side
  // is undefined and equals no id.
  const deletable = useStore(({ auth }) => auth.user?.id === user.id);
  // Followers alone get a mark and a page to open; for members the author can't be pressed.
  const isFollower = userType === 'follower';
  // `||` also passes over an empty name, which `??` would keep. The result goes to `openAuthor`
  // too, so the opened page gets the same name as the row.
  const name = user.name || user.userName || '';
  const remove = () => context.actions.deleteGiftComment(messageId, String(id));
  return (
    <CommentRow
      author={name}
      picture={user.avatar || undefined}
      mark={isFollower ? 'follower' : undefined}
      text={content}
      time={() => formatPostedTime(createdAt)}
      menu={deletable ? [{ label: 'delete', icon: 'delete', danger: true, action: remove }] : undefined}
      onPressAuthor={isFollower ? () => openAuthor(context, { user: { ...user, name }, userType }) : undefined}
    />
  );
}

const useStyles = styles((colors) => ({
  message: {
    ...column,
    backgroundColor: colors.content,
    borderBottomWidth: 1,
    borderBottomColor: colors.divider,
  },
  text: { marginHorizontal: 16, marginVertical: 12, fontSize: 15, lineHeight: 22, color: colors.primaryText },
}));
