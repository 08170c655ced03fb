import type { Actions, RootState } from '@/store/kit/types';
import type { Comment } from '@/store/shared/comments';
import type { CreateComment } from './useCommentDraft';

/** How one kind of comment list is read and written. `id` is the id of its post or event. */
export interface Thread {
  parent: 'post' | 'event';
  list: (s: RootState) => {
    loading?: boolean;
    loaded: boolean;
    error?: unknown;
    data: readonly Comment[];
    pageInfo?: { hasNextPage?: boolean };
  };
  load: (actions: Actions, id: number) => unknown;
  more?: (actions: Actions, id: number) => unknown;
  send: (actions: Actions, id: number, content: string) => ReturnType<CreateComment>;
  remove: (actions: Actions, id: number, comment: Comment) => unknown;
  canEdit?: boolean;
  /** Followers read and write here, unless the event is for the team alone. */
  isOpen?: boolean;
  /** For a report: the label and value of the post's or event's id, and the label of the comment's id. */
  reported: (comment: Comment & { postId?: number; eventId?: number }) => readonly [string, unknown, string];
}

/** The comments that followers see. An event and its score share them. */
const openThread = {
  parent: 'event',
  list: (s) => s.openEventComments,
  load: (actions, id) => actions.fetchOpenEventComments(id),
  more: (actions, id) => actions.fetchMoreOpenEventComments(id),
  send: (actions, id, content) => actions.createOpenEventComment(id, content),
  remove: (actions, id, comment) => actions.deleteOpenEventComment(id, `${comment.id}`),
  isOpen: true,
} satisfies Partial<Thread>;

const threads = {
  post: {
    parent: 'post',
    list: (s) => s.postComments,
    load: (actions, id) => actions.fetchPostComments(id),
    send(actions, id, content) {
      actions.change('comment.data.content', content);
      return actions.createPostComment(id);
    },
    remove: (actions, id, comment) => actions.deletePostComment(id, comment),
    canEdit: true,
    reported: ({ postId }) => ['post ID', postId, 'post Comment ID'],
  },
  event: {
    parent: 'event',
    list: (s) => s.eventComments,
    load: (actions) => actions.fetchEventComments(),
    send(actions, id, content) {
      actions.change('comment.data.content', content);
      return actions.createEventComment(id);
    },
    remove: (actions, id, comment) => actions.deleteEventComment(id, comment),
    canEdit: true,
    reported: ({ eventId }) => ['event ID', eventId, 'event member Comment ID'],
  },
  eventFollowers: {
    ...openThread,
    reported: ({ contentId }) => ['event ID', contentId, 'event follower Comment ID'],
  },
  score: {
    parent: 'event',
    list: (s) => s.scoreComments,
    load: (actions, id) => actions.fetchScoreComments(id),
    more: (actions, id) => actions.fetchMoreScoreComments(id),
    send: (actions, id, content) => actions.createScoreComment(id, content),
    remove: (actions, id, comment) => actions.deleteScoreComment(id, `${comment.id}`),
    reported: ({ contentId }) => ['score ID', contentId, 'score member Comment ID'],
  },
  scoreFollowers: {
    ...openThread,
    reported: ({ contentId }) => ['score ID', contentId, 'score follower Comment ID'],
  },
} satisfies Record<string, Thread>;

export type ThreadKey = keyof typeof threads;
export const threadOf = (key: ThreadKey): Thread => threads[key];
