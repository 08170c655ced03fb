/*
 * Holds what a tap on a comment or its author can lead to. The menu's items act through the given
 * `thread`, which supplies the request for a removal and the names for a report, so the same code
 * serves each kind of thread. The author's page is chosen by the user's type.
 */
import { confirm } from '@/components/dialogs/dialogs';
import type { MenuItem } from '@/components/menus/menu';
import { t } from '@/i18n/t';
import { openMember } from '@/navigation/openers/openMember';
import { openReportForm } from '@/navigation/openers/openReportForm';
import type { ScreenContext } from '@/navigation/screen';
import type { Comment } from '@/store/shared/comments';
import type { Thread } from './threads';

/** The user's own comments can be deleted, and in some threads edited. Those of others can be reported. */
export function commentMenuItems(
  context: ScreenContext,
  thread: Thread,
  id: number,
  comment: Comment,
  me?: number,
): readonly MenuItem[] {
  const { actions, navigator } = context;
  const isMine = comment.user.id === me;
  // The route takes a number, while a comment carries its id in another form.
  const edit = () =>
    navigator.push('editComment', { parent: thread.parent, parentId: id, commentId: Number(comment.id) });
  const remove = () =>
    confirm(t('deleteCommentConfirmation'), () => thread.remove(actions, id, comment), { danger: true });
  const openReport = () => {
    // The thread names both keys of the report but gives a value only for the first, the thing
    // commented on. The value of the second is the comment's own id.
    const [subject, subjectId, name] = thread.reported(comment);
    void openReportForm(context, {
      category: 'comment',
      subject: t('reportcomment'),
      options: [
        { key: subject, value: subjectId },
        { key: name, value: comment.id },
      ],
    });
  };
  // An author with a `followerId` gets the report item even if the id equals `me`. Without a
  // signed-in user `me` is `undefined`, which matches no author that has an id.
  if (!isMine || comment.user.followerId) return [{ label: 'report', icon: 'report', action: openReport }];
  return [
    ...(thread.canEdit ? [{ label: 'edit', icon: 'edit', action: edit } as const] : []),
    { label: 'delete', icon: 'delete', danger: true, action: remove },
  ];
}

/** A follower's profile, or a member's. `handleChange` runs if the follower is removed there. */
export function openAuthor(
  context: ScreenContext,
  { user, userType }: Pick<Comment, 'user' | 'userType'>,
  handleChange?: () => unknown,
) {
  // A missing type counts as a member, so only the exact value "follower" leads to the follower's
  // page.
  if (userType !== 'follower') return openMember(context, { userId: user.id });
  const follower = { id: user.followerId, name: user.name, avatarUrl: user.avatar, bio: user.bio };
  return context.navigator.push('followerDetail', { follower, handleChange });
}
