import { Respondents } from '@/screens/kit/Respondents';
import type { ScreenProps } from '@/screens/kit/screen';
import { useRemindButton } from '@/screens/kit/useRemindButton';
import type { RootState } from '@/store/kit/types';
import { hasEnded } from '../choices';
import { useOwnPost } from '../useOwnPost';

/** Who hasn't voted yet; the author can remind them. */
export function Nonvoters(props: ScreenProps) {
  const { actions } = props;
  useOwnPost(props, actions.fetchNonvoters);
  useRemindButton(props, 'nonvoters', mayRemind, actions.remindNonvoters);
  return <Respondents of={(s) => s.nonvoters} onRefresh={actions.fetchNonvoters} {...props} />;
}

const mayRemind = ({ auth, post }: RootState) =>
  post.loaded && post.data.userId.Int64 === auth.user?.id && !hasEnded(post.data);
