import { ScrollView } from 'react-native';
import type { PostRecord } from '@/api/records';
import { Button } from '@/components/Button';
import { LoadFailedNotice } from '@/components/LoadFailedNotice';
import { usePictures } from '@/components/media/usePictures';
import { t } from '@/i18n/t';
import { useAppears } from '@/screens/kit/appear';
import { isVoteOnDates, kindOf, titleOfKind } from '@/screens/kit/postKinds';
import type { ScreenProps } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useOwnRecord } from '@/screens/kit/useOwnRecord';
import { subjectOf } from '@/store/kit/slice';
import { useStore } from '@/store/kit/use';
import { byStart } from '@/utils/eventDates';
import { hasEnded } from '../choices';
import { PostPlaceholder } from '../PostPlaceholder';
import { closePoll, openDates } from './closePoll';
import { PostView } from './PostView';
import { Voters } from './Voters';

/** The page of the post `route.postId`. */
export function Post(props: ScreenProps) {
  const { actions, getState, navigator, route } = props;
  const walker = { actions, getState, navigator };
  const postId = route.postId as number;
  const { loading, loaded, data: post } = useStore((s) => s.post);
  const isMine = useStore(({ auth }) => post.userId.Valid && post.userId.Int64 === auth.user?.id);
  const postEvents = useStore((s) => s.postEvents);
  const { show, viewer } = usePictures();
  const loadEvents = () => actions.fetchPostEvents(postId);
  const isOwn = useOwnRecord('post', postId, { load: () => actions.fetchPost(postId), refresh: actions.renewPost });
  const hasOwnEvents = useOwnRecord('postEvents', postId, { load: loadEvents });
  useAppears(() => {
    // The "Add Choice" input shares its slice with the editor of a stored choice.
    if (subjectOf(getState().choice)) actions.clearChoice();
  });
  const isLoaded = isOwn && loaded;
  const canClose = isLoaded && !loading && isMine && post.postType === 'poll' && !hasEnded(post);
  useTopBar({
    title: isLoaded ? titleOf(post) : undefined,
    right: canClose ? [{ text: 'closeNavButton' }] : [],
    onPressAction: () => closePoll(walker, post),
  });

  if (loading || !isLoaded) return <PostPlaceholder {...props} />;
  const events = hasOwnEvents ? [...postEvents.data].sort(byStart) : [];
  const eventsError = hasOwnEvents && post.postType === 'attendance' && postEvents.error;
  const remove = () => {
    actions.deletePost(post, getState().post.selectingIndex);
    return navigator.pop();
  };
  return (
    <>
      <ScrollView contentContainerStyle={content} keyboardShouldPersistTaps="handled" automaticallyAdjustKeyboardInsets>
        <PostView post={post} events={events} onPicture={(i) => show(post, i)} onDelete={remove} {...walker} />
        {!!eventsError && <LoadFailedNotice error={eventsError} onRetry={loadEvents} />}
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
