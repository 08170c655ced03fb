import { messageOf } from '@/api/errors';
import { snackbar } from '@/components/ask';
import { Banner } from '@/components/Banner';
import { CommentInput } from '@/components/comments/CommentInput';
import { CommentRow } from '@/components/comments/CommentRow';
import { CommentThread } from '@/components/comments/CommentThread';
import { Empty } from '@/components/Empty';
import { Spinner } from '@/components/Spinner';
import type { RootState } from '@/store/kit/types';
import { useStore, useTurnedTrue } from '@/store/kit/use';
import type { Comment } from '@/store/shared/comments';
import { fromNow } from '@/utils/dates';
import { thumbnail } from '@/utils/images';
import { mayChange } from '../mayChange';
import type { Walker } from '../screen';
import { menuOf, openAuthor } from './actions';
import { type ThreadKey, threadOf } from './threads';

interface CommentsProps extends Walker {
  of: ThreadKey;
  /** Lets followers take part, where they can't yet. */
  onChangePrivacy?: () => void;
}

/** The comments of the post, event or game on show, and the input for one's own. */
export function Comments({ of, onChangePrivacy, ...walker }: CommentsProps) {
  const { actions, getState } = walker;
  const thread = threadOf(of);
  const list = useStore(thread.list);
  const isClosed = useStore(({ event }) => thread.isOpen && event.data.publishLevel === 'private');
  const isMine = useStore((s) => mayChange(s, s.event.data));
  const failure = (s: RootState) => s.comment.error ?? (thread.list(s).data.length > 0 && thread.list(s).error);
  useTurnedTrue(failure, (s) => snackbar(messageOf(failure(s))));
  if (list.loading) return <Spinner />;
  const isLost = !!list.error && !list.loaded;
  const changePrivacy = isMine ? onChangePrivacy : undefined;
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
        comments={list.data}
        error={isLost ? list.error : undefined}
        onRetry={() => thread.load(actions, getState())}
        onMore={list.pageInfo?.hasNextPage ? () => thread.more?.(actions, getState()) : undefined}
        row={(comment) => <ThreadRow of={of} comment={comment} {...walker} />}
      >
        {!isClosed && <Input onSend={() => thread.send(actions, getState())} {...walker} />}
      </CommentThread>
    </>
  );
}

const closed = {
  icon: 'lock',
  title: 'eventOpenCommentEmptyTitle',
  content: 'eventOpenCommentEmptyText',
  button: 'publicChangeButtonText',
} as const;

function ThreadRow({ of, comment, ...walker }: { of: ThreadKey; comment: Comment } & Walker) {
  const me = useStore(({ auth }) => auth.user?.id);
  const { user, userType, content, createdAt } = comment;
  return (
    <CommentRow
      author={user.userName || user.name || ''}
      picture={user.avatar ? thumbnail(user.avatar) : undefined}
      mark={userType === 'follower' ? 'follower' : undefined}
      text={content}
      time={fromNow(createdAt)}
      menu={menuOf(walker, threadOf(of), comment, me)}
      onPressAuthor={() => openAuthor(walker, comment)}
    />
  );
}

/** All lists share what is being written: it is still there under the other tab, and when one comes back. */
function Input({ actions, onSend }: Pick<Walker, 'actions'> & { onSend: () => void }) {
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
