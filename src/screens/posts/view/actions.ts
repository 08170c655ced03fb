// What a tap on a part of a post does, on its card and on its page alike.
import type { PostChoice, PostRecord } from '@/api/records';
import { confirm } from '@/components/ask';
import type { MenuItem } from '@/components/menus/menu';
import { t } from '@/i18n/t';
import { showPost } from '@/screens/kit/roads/openPost';
import { report } from '@/screens/kit/roads/report';
import type { Walker } from '@/screens/kit/screen';
import { hasVoteOf } from '../choices';
import { editPost } from './editPost';

export function openComments(walker: Walker, post: PostRecord) {
  showPost(walker, post);
  walker.actions.clearPostComments();
  walker.actions.fetchPostComments();
  return walker.navigator.push('postComments', { postId: post.id });
}

export function openLikes(walker: Walker, post: PostRecord) {
  showPost(walker, post);
  walker.actions.clearPostReactions();
  walker.actions.fetchPostReactions();
  return walker.navigator.push('postReactions', { postId: post.id });
}

export function openRespondents(walker: Walker, post: PostRecord, choice = 0) {
  showPost(walker, post);
  walker.actions.onPressChoice(choice);
  return walker.navigator.push('respondents', { postId: post.id });
}

export function openNonvoters({ actions, navigator }: Walker, { id }: PostRecord) {
  actions.fetchNonvoters();
  return navigator.push('nonvoters', { postId: id });
}

/** Likes a post, or takes the like back: at once wherever the post shows. */
export function like({ actions, getState }: Walker, { id }: PostRecord) {
  actions.togglePostsReaction(id, 'like');
  actions.toggleHomePostsReaction(id, 'like');
  if (getState().post.data.id === id) actions.togglePostReaction('like');
  actions.createPostReaction(id, 'like');
}

/** Votes for a choice of the post on show, or takes the vote back. */
export function vote({ actions, getState }: Walker, choice: PostChoice) {
  const { post, auth } = getState();
  const isMine = (one: PostChoice) => hasVoteOf(one, auth.user?.id);
  if (post.voting) return;
  const left = isMine(choice) ? [choice] : post.data.multipleChoice ? [] : post.data.choices.filter(isMine);
  for (const { id } of left) actions.unselectChoice(id.Int64);
  if (!isMine(choice)) actions.selectChoice(choice.id.Int64);
}

/** Their own posts people change and delete; administrators delete others' too. */
export function menuOf(walker: Walker, post: PostRecord, remove: () => unknown): readonly MenuItem[] {
  const { auth, currentTeam } = walker.getState();
  const isMine = post.userId.Int64 === auth.user?.id;
  const ask = () => confirm(t('deletePostConfirmation'), remove, { danger: true });
  const tell = () =>
    report(walker, {
      category: 'post',
      subject: t('reportPostDetail'),
      options: [{ key: 'Post ID', value: post.id }],
    });
  return [
    ...(isMine ? [{ label: 'edit', icon: 'edit', action: () => editPost(walker, post) } as const] : []),
    ...(isMine || currentTeam.role === 'administrator'
      ? [{ label: 'delete', icon: 'delete', danger: true, action: ask } as const]
      : []),
    ...(isMine ? [] : [{ label: 'report', icon: 'report', action: tell } as const]),
  ];
}
