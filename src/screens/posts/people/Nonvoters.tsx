import { confirm, snackbar } from '@/components/ask';
import { messageOf } from '@/components/ErrorView';
import { t } from '@/i18n/t';
import { Respondents } from '@/screens/kit/Respondents';
import type { ScreenProps } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import type { RootState } from '@/store/kit/types';
import { useStore } from '@/store/kit/use';
import { hasEnded } from '../choices';
import { useOwnPost } from '../useOwnPost';

/** Who hasn't voted yet; the author can remind them. */
export function Nonvoters(props: ScreenProps) {
  const { actions, getState } = props;
  const mayRemind = useStore(canRemind);
  useOwnPost(props, actions.fetchNonvoters);
  useTopBar({
    right: mayRemind ? [{ text: 'remindNavButton' }] : [],
    onPressAction: () => confirm(t('remindersConfirmation'), remind),
  });

  async function remind() {
    await actions.remindNonvoters();
    const { nonvoters } = getState();
    if (nonvoters.message) snackbar(messageOf(nonvoters));
    actions.omit('nonvoters', 'message');
  }
  return <Respondents of={(s) => s.nonvoters} onRefresh={actions.fetchNonvoters} {...props} />;
}

const canRemind = ({ auth, post, nonvoters }: RootState) =>
  post.loaded &&
  nonvoters.loaded &&
  Object.keys(nonvoters.data).length > 0 &&
  post.data.userId.Int64 === auth.user?.id &&
  !hasEnded(post.data);
