// The handlers that a post card and the post page share.
import type { PostChoice, PostRecord } from '@/api/records';
import { confirm } from '@/components/dialogs/dialogs';
import type { MenuItem } from '@/components/menus/menu';
import { t } from '@/i18n/t';
import { selectPostIfNeeded } from '@/navigation/openers/openPost';
import { openReportForm } from '@/navigation/openers/openReportForm';
import type { ScreenContext } from '@/navigation/screen';
import { isAdministrator } from '@/store/shared/selectors';
import { hasVoteOf } from '../choices';
import { editPost } from './editPost';

export const openComments = ({ navigator }: ScreenContext, { id }: PostRecord) =>
  navigator.push('postComments', { postId: id });

export const openLikes = ({ navigator }: ScreenContext, { id }: PostRecord) =>
  navigator.push('postReactions', { postId: id });

/**
 * The route carries the post id alone, so the choice goes into the store before the push. Without
 * an argument that is choice 0.
 */
export function openRespondents(context: ScreenContext, post: PostRecord, choice = 0) {
  selectPostIfNeeded(context, post);
  context.actions.onPressChoice(choice);
  return context.navigator.push('respondents', { postId: post.id });
}

export const openNonvoters = ({ navigator }: ScreenContext, { id }: PostRecord) =>
  navigator.push('nonvoters', { postId: id });

/** Likes a post, or takes the like back. */
export const like = ({ actions }: ScreenContext, { id, reaction }: PostRecord) =>
  void actions.createPostReaction(id, reaction ? '' : 'like');

/** Votes for a choice, or withdraws the vote. In a single-choice poll the earlier vote is withdrawn first. */
export function vote({ actions, getState }: ScreenContext, poll: PostRecord, choice: PostChoice) {
  const { auth } = getState();
  const isMine = (one: PostChoice) => hasVoteOf(one, auth.user?.id);
  // The votes to withdraw: a choice already voted for gives just itself, another choice gives none
  // in a multiple-choice poll and the user's earlier votes in a single-choice one. With a vote on
  // A in a single-choice poll, pressing B unselects A and then selects B, while pressing A only
  // unselects A.
  const left = isMine(choice) ? [choice] : poll.multipleChoice ? [] : poll.choices.filter(isMine);
  for (const { id } of left) actions.unselectChoice(poll.id, id.Int64);
  if (!isMine(choice)) actions.selectChoice(poll.id, choice.id.Int64);
}

/** Authors edit and delete their posts; administrators can delete any post. */
export function postMenuItems(context: ScreenContext, post: PostRecord, remove: () => unknown): readonly MenuItem[] {
  const state = context.getState();
  const isMine = post.userId.Int64 === state.auth.user?.id;
  // The caller's `remove` is handed to the dialog and not called here, so choosing "delete" in the
  // menu deletes nothing by itself.
  const confirmDelete = () => confirm(t('deletePostConfirmation'), remove, { danger: true });
  const openReport = () =>
    openReportForm(context, {
      category: 'post',
      subject: t('reportPostDetail'),
      options: [{ key: 'Post ID', value: post.id }],
    });
  // The author gets edit and delete, an administrator gets delete and report on the posts of
  // others, and everyone else gets report alone. `as const` keeps the labels and icons as literal
  // types.
  return [
    ...(isMine ? [{ label: 'edit', icon: 'edit', action: () => editPost(context, post) } as const] : []),
    ...(isMine || isAdministrator(state)
      ? [{ label: 'delete', icon: 'delete', danger: true, action: confirmDelete } as const]
      : []),
    ...(isMine ? [] : [{ label: 'report', icon: 'report', action: openReport } as const]),
  ];
}
