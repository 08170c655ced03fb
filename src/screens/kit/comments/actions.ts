/*
 * Works out what a comment's menu offers and which profile its author leads to. Building the menu
 * only creates functions; the store and the navigator are touched when an item is run. The thread
 * says whether editing is offered and by which names a report refers to the comment.
 */
import { confirm } from '@/components/ask';
import type { MenuItem } from '@/components/menus/menu';
import { t } from '@/i18n/t';
import type { Comment } from '@/store/shared/comments';
import { openMember } from '../roads/openMember';
import { report } from '../roads/report';
import type { Walker } from '../screen';
import type { Thread } from './threads';

/** The user's own comments can be deleted, and in some threads edited. Those of others can be reported. */
export function menuOf(walker: Walker, thread: Thread, id: number, comment: Comment, me?: number): readonly MenuItem[] {
  const { actions, navigator } = walker;
  const isMine = comment.user.id === me;
  const edit = () => {
    actions.selectComment(comment);
    void navigator.push('editComment', { parent: thread.parent, parentId: id, commentId: Number(comment.id) });
  };
  const remove = () =>
    confirm(t('deleteCommentConfirmation'), () => thread.remove(actions, id, comment), { danger: true });
  const openReport = () => {
    // For the event thread, a comment 40 with `eventId` 12 gives the options 'event ID': 12 and
    // 'event member Comment ID': 40.
    const [subject, subjectId, name] = thread.reported(comment);
    void report(walker, {
      category: 'comment',
      subject: t('reportcomment'),
      options: [
        { key: subject, value: subjectId },
        { key: name, value: comment.id },
      ],
    });
  };
  // A matching id is not enough: an author with a `followerId` gets only the report item, even if
  // `user.id` equals `me`.
  if (!isMine || comment.user.followerId) return [{ label: 'report', icon: 'report', action: openReport }];
  return [
    ...(thread.canEdit ? [{ label: 'edit', icon: 'edit', action: edit } as const] : []),
    { label: 'delete', icon: 'delete', danger: true, action: remove },
  ];
}

/** A follower's profile, or a member's. */
export function openAuthor(walker: Walker, { user, userType }: Pick<Comment, 'user' | 'userType'>) {
  if (userType !== 'follower') return openMember(walker, { userId: user.id });
  // Put together from the comment's own user, so nothing is fetched here; the avatar goes under
  // another name.
  const follower = { id: user.followerId, name: user.name, avatarUrl: user.avatar, bio: user.bio };
  return walker.navigator.push({ name: 'followerDetail.title', component: 'FollowerDetail' }, { follower });
}
