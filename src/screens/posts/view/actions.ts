// The handlers that a post card and the post page share.
import type { PostChoice, PostRecord } from '@/api/records';
import { confirm } from '@/components/ask';
import type { MenuItem } from '@/components/menus/menu';
import { t } from '@/i18n/t';
import { showPost } from '@/screens/kit/roads/openPost';
import { report } from '@/screens/kit/roads/report';
import type { Walker } from '@/screens/kit/screen';
import { isAdministrator } from '@/store/shared/selectors';
import { hasVoteOf } from '../choices';
import { editPost } from './editPost';

/**
 * Clears the comments before fetching, so that the page doesn't start with those of a post opened
 * earlier. The fetch isn't awaited: the page opens at once and gets only the post's id.
 */
export function openComments(walker: Walker, post: PostRecord) {
  showPost(walker, post);
  walker.actions.clearPostComments();
  walker.actions.fetchPostComments(post.id);
  return walker.navigator.push('postComments', { postId: post.id });
}

/**
 * Follows the same order as openComments, for the same reason: clear, fetch, then open the page.
 */
export function openLikes(walker: Walker, post: PostRecord) {
  showPost(walker, post);
  walker.actions.clearPostReactions();
  walker.actions.fetchPostReactions(post.id);
  return walker.navigator.push('postReactions', { postId: post.id });
}

/**
 * The choice is an index into the poll's choices and is put in the store before the page opens, as
 * the route carries only the post's id. Callers that mean no particular choice get the first.
 */
export function openRespondents(walker: Walker, post: PostRecord, choice = 0) {
  showPost(walker, post);
  walker.actions.onPressChoice(choice);
  return walker.navigator.push('respondents', { postId: post.id });
}

export function openNonvoters({ actions, navigator }: Walker, { id }: PostRecord) {
  actions.fetchNonvoters(id);
  return navigator.push('nonvoters', { postId: id });
}

/** Likes a post, or takes the like back. */
export const like = ({ actions }: Walker, { id, reaction }: PostRecord) =>
  void actions.createPostReaction(id, reaction ? '' : 'like');

/** Votes for a choice, or withdraws the vote. In a single-choice poll the earlier vote is withdrawn first. */
export function vote({ actions, getState }: Walker, poll: PostRecord, choice: PostChoice) {
  // The voting flag comes from the store's post slice, while the choices are those of the poll
  // that was passed in.
  const { post, auth } = getState();
  const isMine = (one: PostChoice) => hasVoteOf(one, auth.user?.id);
  // While a vote is still under way, a further tap is dropped, not queued.
  if (post.voting) return;
  // Say the user's vote is on A. In a single-choice poll, tapping B withdraws A and then selects
  // B; in a multiple-choice poll it withdraws nothing and adds B. Tapping A withdraws it in both
  // kinds, and the check further down keeps it from being selected again.
  const left = isMine(choice) ? [choice] : poll.multipleChoice ? [] : poll.choices.filter(isMine);
  for (const { id } of left) actions.unselectChoice(poll.id, id.Int64);
  if (!isMine(choice)) actions.selectChoice(poll.id, choice.id.Int64);
}

/** Authors edit and delete their posts; administrators can delete any post. */
export function menuOf(walker: Walker, post: PostRecord, remove: () => unknown): readonly MenuItem[] {
  // Read when the menu is built, so the entries reflect the user and role at that moment.
  const state = walker.getState();
  const isMine = post.userId.Int64 === state.auth.user?.id;
  // The caller's remove is handed to the confirmation and not called here.
  const confirmDelete = () => confirm(t('deletePostConfirmation'), remove, { danger: true });
  const openReport = () =>
    report(walker, {
      category: 'post',
      subject: t('reportPostDetail'),
      options: [{ key: 'Post ID', value: post.id }],
    });
  // Authors get edit and delete, administrators get delete and report on the posts of others, and
  // everyone else gets report alone.
  return [
    ...(isMine ? [{ label: 'edit', icon: 'edit', action: () => editPost(walker, post) } as const] : []),
    ...(isMine || isAdministrator(state)
      ? [{ label: 'delete', icon: 'delete', danger: true, action: confirmDelete } as const]
      : []),
    ...(isMine ? [] : [{ label: 'report', icon: 'report', action: openReport } as const]),
  ];
}
