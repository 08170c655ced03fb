/*
 * Shows the comments on one album file, with a field to write a new one. The comments come from
 * the store's `albumFileComments`, which the actions fill, while the unsent text is held by
 * `useCommentDraft`. Each row works out from the store whether the user may delete or report it.
 */
import { getErrorMessage } from '@/api/errors';
import { CommentInput } from '@/components/comments/CommentInput';
import { CommentRow } from '@/components/comments/CommentRow';
import { CommentThread } from '@/components/comments/CommentThread';
import { confirm } from '@/components/dialogs/dialogs';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { showSnackbar } from '@/components/feedback/snackbar';
import type { MenuItem } from '@/components/menus/menu';
import { formatPostedTime } from '@/components/text/Time';
import { t } from '@/i18n/t';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { useLoadedRecord } from '@/navigation/useOwnRecord';
import { openAuthor } from '@/screens/shared/comments/commentActions';
import { reportComment } from '@/screens/shared/comments/reportComment';
import { type CreateComment, useCommentDraft } from '@/screens/shared/comments/useCommentDraft';
import { useStore } from '@/store/kit/hooks';
import { type Comment, isOwnComment } from '@/store/shared/comments';
import { isAdministrator } from '@/store/shared/selectors';
import { thumbnail } from '@/utils/images';

/**
 * A text of 1000 is still accepted, and 1001 disables the input. `length` counts UTF-16 units, so
 * many emoji count as two or more.
 */
const MAX_LENGTH = 1000;

export const AlbumFileComments: Screen<{ fileId: string }> = ({ route: { fileId }, ...context }) => {
  const { actions, getState } = context;
  const load = () => actions.fetchFileComments(fileId);
  const isOwn = useLoadedRecord('albumFileComments', fileId, load);
  const { loading, loaded, error, data, pageInfo } = useStore((s) => s.albumFileComments);
  const { text, setText, send, isSending } = useCommentDraft('albumFile', fileId);
  const create: CreateComment = (content) => actions.createFileComment(fileId, content);
  // The store has one place for the comments of whichever file is open, so those of another file
  // must not show here.
  if (!isOwn || loading) return <LoadingSpinner />;

  // Once comments are loaded, the thread gets no `error`, so a failed further page is reported in
  // a snackbar. The state is read after the wait, since the `error` from rendering is older than
  // the request.
  const loadMore = async () => {
    await actions.fetchMoreFileComments(fileId);
    const { error: failure } = getState().albumFileComments;
    if (failure) showSnackbar(getErrorMessage(failure));
  };
  return (
    <CommentThread
      isLive
      comments={data}
      error={loaded ? undefined : error}
      onRetry={load}
      onMore={pageInfo.hasNextPage ? loadMore : undefined}
      row={(comment) => <AlbumFileCommentListItem fileId={fileId} comment={comment} {...context} />}
    >
      {loaded && (
        <CommentInput
          text={text}
          isSending={isSending}
          placeholder="albumFile.comments.placeholder"
          disabled={text.length > MAX_LENGTH}
          onChange={setText}
          onSend={() => send(create)}
        />
      )}
    </CommentThread>
  );
};

function AlbumFileCommentListItem({
  fileId,
  comment,
  ...context
}: ScreenContext & { fileId: string; comment: Comment }) {
  const { actions } = context;
  const { user, userType, content, createdAt } = comment;
  const id = String(comment.id);
  const isOwn = useStore((s) => isOwnComment(s, comment));
  // The hook has to stay on the left: after `isOwn ||` it would be skipped for own comments, and
  // React needs the same hooks in each render.
  const canDelete = useStore(isAdministrator) || isOwn;
  const remove = () =>
    confirm(t('deleteCommentConfirmation'), () => actions.deleteFileComment(fileId, id), { danger: true });
  const report = () => reportComment(context, 'album_file_comment', id);
  // An administrator gets both entries for somebody else's comment and only "delete" for their
  // own. Other members get one of the two.
  const menu: MenuItem[] = [];
  if (canDelete) menu.push({ label: 'delete', icon: 'delete', danger: true, action: remove });
  if (!isOwn) menu.push({ label: 'report', icon: 'report', action: report });
  return (
    <CommentRow
      author={user.name || user.userName || ''}
      picture={user.avatar ? thumbnail(user.avatar) : undefined}
      mark={userType === 'follower' ? 'follower' : undefined}
      text={content}
      time={() => formatPostedTime(createdAt)}
      menu={menu}
      onPressAuthor={() => openAuthor(context, comment)}
    />
  );
}
