import type { PostRecord } from '@/api/records';
import { confirm } from '@/components/dialogs/dialogs';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { isVoteOnDates } from '@/screens/shared/posts/postKinds';
import { hasEnded } from '../choices';

/** Closes a poll after a confirmation. A schedule vote then offers to create an event from one of its dates. */
export function closePoll(context: ScreenContext, post: PostRecord) {
  const { actions } = context;
  const close = () => {
    actions.clearFiles(); // they would be sent with the poll
    actions.setPostFormData(post.id);
    actions.closePoll();
    actions.updatePost(post.id, 'notSaved.pollEnd');
    if (isVoteOnDates(post)) openDates(context, post);
  };
  if (!hasEnded(post)) confirm(t('closePollConfirmation'), close);
}

/** Opens the picker for the date that becomes an event. */
export const openDates = ({ navigator }: ScreenContext, { id, choices }: PostRecord) =>
  navigator.push('selectEventDate', { postId: id, choices });
