import type { Actions, RootState } from '@/store/kit/types';
import type { Comment } from '@/store/shared/comments';

/** One thing that people comment on, and how. */
export interface Thread {
  list: (s: RootState) => {
    loading?: boolean;
    loaded: boolean;
    error?: unknown;
    data: readonly Comment[];
    pageInfo?: { hasNextPage?: boolean };
  };
  load: (actions: Actions, s: RootState) => unknown;
  more?: (actions: Actions, s: RootState) => unknown;
  send: (actions: Actions, s: RootState) => unknown;
  remove: (actions: Actions, comment: Comment) => unknown;
  canEdit?: boolean;
  /** Followers read and write here, unless the event is for the team alone. */
  isOpen?: boolean;
  /** By which a report names the comment: its subject's id, and what its own id is called. */
  reported: (comment: Comment & { postId?: number; eventId?: number }) => readonly [string, unknown, string];
}

/** What followers may see: an event and its score share it. */
const openThread = {
  list: (s) => s.openEventComments,
  load: (actions, s) => actions.fetchOpenEventComments(s.event.data.id),
  more: (actions, s) => actions.fetchMoreOpenEventComments(s.event.data.id),
  send: (actions, s) =>
    actions.createOpenEventComment({
      messageId: '',
      contentId: `${s.event.data.id}`,
      userType: 'member',
      content: s.comment.data.content,
      userId: `${s.auth.user?.id}`,
    }),
  remove: (actions, { id }) => actions.deleteOpenEventComment(`${id}`),
  isOpen: true,
} satisfies Partial<Thread>;

const threads = {
  post: {
    list: (s) => s.postComments,
    load: (actions) => actions.fetchPostComments(),
    send: (actions) => actions.createPostComment(),
    remove: (actions, comment) => actions.deletePostComment(comment),
    canEdit: true,
    reported: ({ postId }) => ['post ID', postId, 'post Comment ID'],
  },
  event: {
    list: (s) => s.eventComments,
    load: (actions) => actions.fetchEventComments(),
    send: (actions) => actions.createEventComment(),
    remove: (actions, comment) => actions.deleteEventComment(comment),
    canEdit: true,
    reported: ({ eventId }) => ['event ID', eventId, 'event member Comment ID'],
  },
  eventFollowers: {
    ...openThread,
    reported: ({ contentId }) => ['event ID', contentId, 'event follower Comment ID'],
  },
  scoreFollowers: {
    ...openThread,
    reported: ({ contentId }) => ['score ID', contentId, 'score follower Comment ID'],
  },
} satisfies Record<string, Thread>;

export type ThreadKey = keyof typeof threads;
export const threadOf = (key: ThreadKey): Thread => threads[key];
