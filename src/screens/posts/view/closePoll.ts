import type { PostRecord } from '@/api/records';
import { confirm } from '@/components/ask';
import { t } from '@/i18n/t';
import { isVoteOnDates } from '@/screens/kit/postKinds';
import type { Walker } from '@/screens/kit/screen';
import { hasEnded } from '../choices';

/** Closes a poll after a confirmation. A schedule vote then offers to create an event from one of its dates. */
export function closePoll(walker: Walker, post: PostRecord) {
  const { actions } = walker;
  const close = () => {
    actions.clearFiles(); // they would be sent with the poll
    actions.setPostFormData();
    actions.closePoll();
    actions.updatePost(post.id);
    if (isVoteOnDates(post)) openDates(walker, post);
  };
  if (!hasEnded(post)) confirm(t('closePollConfirmation'), close);
}

/** Opens the picker for the date that becomes an event. */
export function openDates({ actions, navigator }: Walker, { choices }: PostRecord) {
  actions.loadChoiceList(choices);
  return navigator.push('selectEventDate');
}
