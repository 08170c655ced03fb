/*
 * Draws a comment thread from the store: a row for each comment, a menu per row and an input for a
 * new one. The thread key picks the entry that names the slice to read and the actions to call, so
 * the component keeps no comment state of its own. Nothing here starts the first load; the
 * thread's load is only handed on as the retry. Rows and input read what else they need from the
 * store themselves.
 */
import { messageOf } from '@/api/errors';
import { snackbar } from '@/components/ask';
import { Banner } from '@/components/Banner';
import { CommentInput } from '@/components/comments/CommentInput';
import { CommentRow } from '@/components/comments/CommentRow';
import { CommentThread } from '@/components/comments/CommentThread';
import { Empty } from '@/components/Empty';
import { Spinner } from '@/components/Spinner';
import { useStore } from '@/store/kit/use';
import type { Comment } from '@/store/shared/comments';
import { fromNow } from '@/utils/dates';
import { thumbnail } from '@/utils/images';
import { mayChange } from '../mayChange';
import type { Walker } from '../screen';
import { menuOf, openAuthor } from './actions';
import { type ThreadKey, threadOf } from './threads';

interface CommentsProps extends Walker {
  of: ThreadKey;
  /** Of the post or event. */
  id: number;
  /** Opens the privacy editor, for an event that followers can't see yet. */
  onChangePrivacy?: () => void;
}

/** The comments of a post, event or game, and the input for a new one. */
export function Comments({ of, id, onChangePrivacy, ...walker }: CommentsProps) {
  const { actions, getState } = walker;
  const thread = threadOf(of);
  const list = useStore(thread.list);
  // Team threads leave `isOpen` undefined, so they are not closed, whatever the event's level. A
  // follower thread is closed while the event in the store is private.
  const isClosed = useStore(({ event }) => thread.isOpen && event.data.publishLevel === 'private');
  // Reads the event slice even when the thread belongs to a post. That does no harm, as the result
  // only decides `changePrivacy`, which is used in closed threads alone.
  const isMine = useStore((s) => mayChange(s, s.event.data));
  if (list.loading) return <Spinner />;
  // An error counts as a failed load only while nothing has been loaded. With `error` set and
  // `loaded` true, the rows stay and no error is passed to the thread.
  const hasFailed = !!list.error && !list.loaded;
  // In an open thread a failed write or further page sets `error` too, and the rows are still valid.
  const showsRows = !hasFailed || thread.isOpen;
  const loadMore = async () => {
    await thread.more?.(actions, id);
    // Reads the state afresh, because `list` still holds what it was at the render that made this
    // function, before the request ran.
    const { error } = thread.list(getState());
    if (error) snackbar(messageOf(error));
  };
  // Those who may not change the event still see the notice, but get no handler with it.
  const changePrivacy = isMine ? onChangePrivacy : undefined;
  // `loaded` is needed because an empty list proves nothing before the first answer. A closed
  // thread that already has comments goes on below instead: it keeps its rows under the warning,
  // without the input.
  if (isClosed && list.loaded && !list.data.length) return <Empty {...closed} onPress={changePrivacy} />;
  return (
    <>
      {isClosed && (
        <Banner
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
        row={(comment) => <ThreadRow of={of} id={id} comment={comment} {...walker} />}
      >
        {!isClosed && <Input onSend={() => thread.send(actions, id, getState())} {...walker} />}
      </CommentThread>
    </>
  );
}

/**
 * Text keys for a closed thread without comments. `as const` keeps them as literals; otherwise
 * they would widen to `string`.
 */
const closed = {
  icon: 'lock',
  title: 'eventOpenCommentEmptyTitle',
  content: 'eventOpenCommentEmptyText',
  button: 'publicChangeButtonText',
} as const;

function ThreadRow({ of, id, comment, ...walker }: { of: ThreadKey; id: number; comment: Comment } & Walker) {
  // Undefined when no user is signed in. The menu compares it with the author's id to tell own
  // comments from those of others.
  const me = useStore(({ auth }) => auth.user?.id);
  const { user, userType, content, createdAt } = comment;
  return (
    <CommentRow
      author={user.userName || user.name || ''}
      picture={user.avatar ? thumbnail(user.avatar) : undefined}
      mark={userType === 'follower' ? 'follower' : undefined}
      text={content}
      time={fromNow(createdAt)}
      menu={menuOf(walker, threadOf(of), id, comment, me)}
      onPressAuthor={() => openAuthor(walker, comment)}
    />
  );
}

/** All lists share one draft, so it survives a change of tab or screen. */
function Input({ actions, onSend }: Pick<Walker, 'actions'> & { onSend: () => void }) {
  // The field shows what the store holds, so each keystroke has to be written back to the same
  // path. The busy flag is shared as well: while the comment slice is loading, the input is
  // disabled in whichever thread shows it.
  const { text, isBusy } = useStore(({ comment }) => ({ text: comment.data.content, isBusy: !!comment.loading }));
  return (
    <CommentInput
      text={text}
      disabled={isBusy}
      onChange={(next) => actions.change('comment.data.content', next)}
      onSend={onSend}
    />
  );
}
