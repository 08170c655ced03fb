/*
 * Draws one comment thread, whatever it belongs to. `threadOf` turns the key into an object that
 * knows the thread's slice and how to load, page, send and remove, so this component has no case
 * for each kind. The list comes from the store, while the text being typed comes from the caller
 * as `draft`. Rows get the same key and id, and build their menus from them.
 */
import { getErrorMessage } from '@/api/errors';
import { CommentInput } from '@/components/comments/CommentInput';
import { CommentRow } from '@/components/comments/CommentRow';
import { CommentThread } from '@/components/comments/CommentThread';
import { Empty } from '@/components/feedback/Empty';
import { InformationBanner } from '@/components/feedback/InformationBanner';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { showSnackbar } from '@/components/feedback/snackbar';
import type { ScreenContext } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import type { Comment } from '@/store/shared/comments';
import { fromNow } from '@/utils/dates';
import { thumbnail } from '@/utils/images';
import { canEditEvent } from '../events/canEditEvent';
import { commentMenuItems, openAuthor } from './commentActions';
import { type ThreadKey, threadOf } from './threads';
import type { CommentDraft } from './useCommentDraft';

interface CommentsProps extends ScreenContext {
  of: ThreadKey;
  /** Of the post or event. */
  id: number;
  /**
   * Held by the caller, so the text doesn't depend on this component staying mounted. `draft.send`
   * decides when the function that it gets is run.
   */
  draft: CommentDraft;
  /** Opens the privacy editor, for an event that followers can't see yet. */
  onChangePrivacy?: () => void;
}

/** The comments of a post, event or game, and the input for a new one. */
export function Comments({ of, id, draft, onChangePrivacy, ...context }: CommentsProps) {
  const { actions, getState } = context;
  const thread = threadOf(of);
  const list = useStore(thread.list);
  // Only an open thread looks at the event's privacy. For the others this is false, so a private
  // event in the store can't hide the input of a post's comments.
  const isPrivate = useStore(({ event }) => thread.isOpen && event.data.publishLevel === 'private');
  const isMine = useStore((s) => canEditEvent(s, s.event.data));
  // Only for a first load. During a reload the rows stay in place.
  if (list.loading && !list.loaded) return <LoadingSpinner />;
  // An error after a successful load isn't a failure of the whole thread: with `loaded` true the
  // rows stay and no retry is offered.
  const hasFailed = !!list.error && !list.loaded;
  // In an open thread a failed write or further page sets `error` too, and the rows are still valid.
  const showsRows = !hasFailed || thread.isOpen;
  const loadMore = async () => {
    await thread.more?.(actions, id);
    // Read from the store again, because `list` still holds what it was when this function was
    // made. The snackbar is needed since the thread below shows errors only while nothing is
    // loaded.
    const { error } = thread.list(getState());
    if (error) showSnackbar(getErrorMessage(error));
  };
  // Those who can't edit the event still see the notice, but get no handler with it.
  const changePrivacy = isMine ? onChangePrivacy : undefined;
  // The check for `loaded` lets a failed first load through to the thread below, which offers a
  // retry, where an empty list would look like a thread without comments. Comments from before the
  // event became private still show, under the banner and without an input.
  if (isPrivate && list.loaded && !list.data.length) return <Empty {...privateEventTexts} onPress={changePrivacy} />;
  return (
    <>
      {isPrivate && (
        <InformationBanner
          isWarning
          icon="FontAwesome:exclamation-triangle"
          text="eventDisclosureAnnounce"
          onPress={changePrivacy}
        />
      )}
      <CommentThread
        comments={showsRows ? list.data : []}
        error={hasFailed ? list.error : undefined}
        onRetry={() => thread.load(actions, id)}
        onMore={list.pageInfo?.hasNextPage ? loadMore : undefined}
        moreText="gift.comments.loadPrevious"
        row={(comment) => <ThreadRow of={of} id={id} comment={comment} {...context} />}
      >
        {!isPrivate && (
          <CommentInput
            text={draft.text}
            isSending={draft.isSending}
            onChange={draft.setText}
            onSend={() => draft.send((content) => thread.send(actions, id, content))}
          />
        )}
      </CommentThread>
    </>
  );
}

/**
 * `as const` keeps the literal types, where plain strings would widen to `string`.
 */
const privateEventTexts = {
  icon: 'lock',
  title: 'eventOpenCommentEmptyTitle',
  content: 'eventOpenCommentEmptyText',
  button: 'publicChangeButtonText',
} as const;

/**
 * A component and not a plain function, because it reads the store with a hook. The time is passed
 * as a function, so `CommentRow` decides when it is worked out. After a follower is removed from
 * the profile, the whole thread is loaded again.
 */
function ThreadRow({ of, id, comment, ...context }: { of: ThreadKey; id: number; comment: Comment } & ScreenContext) {
  const me = useStore(({ auth }) => auth.user?.id);
  const { user, userType, content, createdAt } = comment;
  return (
    <CommentRow
      author={user.userName || user.name || ''}
      picture={user.avatar ? thumbnail(user.avatar) : undefined}
      mark={userType === 'follower' ? 'follower' : undefined}
      text={content}
      time={() => fromNow(createdAt)}
      menu={commentMenuItems(context, threadOf(of), id, comment, me)}
      onPressAuthor={() => openAuthor(context, comment, () => threadOf(of).load(context.actions, id))}
    />
  );
}
