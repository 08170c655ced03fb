/*
 * Shows who has not voted on a post in the respondent list shared with other screens, and a
 * spinner until `useLoadedRecord` reports the list as this post's. The post is requested
 * alongside, since the reminder rule reads its author and whether it has ended.
 */
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import type { ScreenProps } from '@/navigation/screen';
import { useLoadedRecord, useOwnRecord } from '@/navigation/useOwnRecord';
import { RespondentList } from '@/screens/shared/respondents/RespondentList';
import { useRemindButton } from '@/screens/shared/respondents/useRemindButton';
import type { RootState } from '@/store/kit/types';
import { hasEnded } from '../choices';

/** Who hasn't voted yet; the author can remind them. */
export function Nonvoters(props: ScreenProps<{ postId: number }>) {
  const { actions, route } = props;
  const { postId } = route;
  const load = () => actions.fetchNonvoters(postId);
  const loadPost = () => actions.fetchPost(postId);
  useOwnRecord('post', postId, { load: loadPost, refresh: loadPost });
  const isOwn = useLoadedRecord('nonvoters', postId, load);
  useRemindButton(props, 'nonvoters', mayRemind, (onSent) => actions.remindNonvoters(postId, onSent));
  if (!isOwn) return <LoadingSpinner />;
  return <RespondentList isPoll of={(s) => s.nonvoters} onRefresh={load} {...props} />;
}

/**
 * `loaded` is tested first, so that no author is compared before the post has arrived.
 */
const mayRemind = ({ auth, post }: RootState) =>
  post.loaded && post.data.userId.Int64 === auth.user?.id && !hasEnded(post.data);
