import { ScrollView } from 'react-native';
import { messageOf } from '@/api/errors';
import type { PostRecord } from '@/api/records';
import { snackbar } from '@/components/ask';
import { Button } from '@/components/Button';
import { ErrorView } from '@/components/ErrorView';
import { usePictures } from '@/components/media/usePictures';
import { Spinner } from '@/components/Spinner';
import { t } from '@/i18n/t';
import { isVoteOnDates, kindOf, titleOfKind } from '@/screens/kit/postKinds';
import type { ScreenProps } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import type { RootState } from '@/store/kit/types';
import { useStore, useTurnedTrue } from '@/store/kit/use';
import { byStart } from '@/utils/eventDates';
import { hasEnded } from '../choices';
import { useOwnPost } from '../useOwnPost';
import { closePoll, openDates } from './closePoll';
import { PostView } from './PostView';
import { Voters } from './Voters';

/** One post, whole, with all that can be done about it. */
export function Post(props: ScreenProps) {
  const { actions, getState, navigator, route } = props;
  const walker = { actions, getState, navigator };
  const { loading, loaded, error, data: post } = useStore((s) => s.post);
  const isMine = useStore(({ auth }) => post.userId.Valid && post.userId.Int64 === auth.user?.id);
  const events = useStore(({ postEvents }) => postEvents.data.toSorted(byStart));
  const { show, viewer } = usePictures();
  useOwnPost(props, () => actions.fetchPostEvents());
  useTopBar({
    title: loaded ? titleOf(post) : undefined,
    right: loaded && isMine && post.postType === 'poll' && !hasEnded(post) ? [{ text: 'closeNavButton' }] : [],
    onPressAction: () => closePoll(walker, post),
  });
  useTurnedTrue(lastFailure, (s) => snackbar(messageOf(lastFailure(s))));

  if (loading || !(loaded || error)) return <Spinner />;
  if (!loaded) {
    const retry = () => actions.fetchPost(Number(route.postId ?? post.id));
    return <ErrorView {...{ error, navigator }} category="error" buttonText="retry" handleOnPress={retry} />;
  }
  const remove = () => {
    actions.deletePost(post, getState().post.selectingIndex);
    return navigator.pop();
  };
  return (
    <>
      <ScrollView contentContainerStyle={content} keyboardShouldPersistTaps="handled" automaticallyAdjustKeyboardInsets>
        <PostView post={post} events={events} onPicture={(i) => show(post, i)} onDelete={remove} {...walker} />
        {post.postType === 'poll' && <Voters post={post} {...walker} />}
        {isMine && isVoteOnDates(post) && hasEnded(post) && (
          <Button text="createEvent" onPress={() => openDates(walker, post)} />
        )}
      </ScrollView>
      {viewer}
    </>
  );
}

const content = { gap: 8, paddingTop: 8, paddingBottom: 48 };

const titleOf = (post: PostRecord) => (post.postType === 'info' ? '' : t(titleOfKind(kindOf(post))));

/** What went wrong with something done here, while the post itself still shows. */
const lastFailure = ({ post, vote, choice }: RootState) => post.loaded && (post.error ?? vote.error ?? choice.error);
