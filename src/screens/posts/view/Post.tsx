/*
 * Loads and shows one post in full, with its events, and for polls the voter numbers and the means
 * to close them. The store has a single place for the post and one for its events, so both are
 * checked against the route's id before their data is used. Until the right post is there, a
 * placeholder stands in and the top bar has neither title nor action.
 */
import type { PostRecord } from '@/api/records';
import { Button } from '@/components/buttons/Button';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { ScrollView } from '@/components/layout/ScrollView';
import { useImageViewer } from '@/components/media/useImageViewer';
import { t } from '@/i18n/t';
import { useOnFocus } from '@/navigation/focus';
import type { ScreenProps } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useTopBar } from '@/navigation/useTopBar';
import { isVoteOnDates, postKindOf, titleOfKind } from '@/screens/shared/posts/postKinds';
import { useStore } from '@/store/kit/hooks';
import { subjectOf } from '@/store/kit/slice';
import { column } from '@/theme/layoutMetrics';
import { byStart } from '@/utils/eventDates';
import { useHasEnded } from '../choices';
import { PostPlaceholder } from '../PostPlaceholder';
import { closePoll, openDates } from './closePoll';
import { lineOf } from './EventRows';
import { PostView } from './PostView';
import { Voters } from './Voters';

/** The page of the post `route.postId`. */
export function Post(props: ScreenProps<{ postId: number }>) {
  const { actions, getState, navigator, route } = props;
  const context = { actions, getState, navigator };
  const { postId } = route;
  const { loading, loaded, data: post } = useStore((s) => s.post);
  // An author id that isn't valid never counts as the user's own.
  const isMine = useStore(({ auth }) => post.userId.Valid && post.userId.Int64 === auth.user?.id);
  const postEvents = useStore((s) => s.postEvents);
  const { show, viewer } = useImageViewer();
  const loadEvents = () => actions.fetchPostEvents(postId);
  const load = () => actions.fetchPost(postId);
  // The post has the same function for loading and refreshing; its events below are given only a
  // load.
  const isOwn = useOwnRecord('post', postId, { load, refresh: load });
  const hasOwnEvents = useOwnRecord('postEvents', postId, { load: loadEvents });
  useOnFocus(() => {
    // The "Add Choice" input shares its slice with the editor of a stored choice.
    if (subjectOf(getState().choice)) actions.clearChoice();
  });
  const isOver = useHasEnded(post);
  // Both parts are needed: the slice may be loaded with a different post, or belong to this one
  // and have no data yet.
  const isLoaded = isOwn && loaded;
  // Closing is offered to the author of a poll that is still running, and not while the post is
  // being loaded.
  const canClose = isLoaded && !loading && isMine && post.postType === 'poll' && !isOver;
  useTopBar({
    title: isLoaded ? titleOf(post) : undefined,
    right: canClose ? [{ text: 'closeNavButton' }] : [],
    onPressAction: () => closePoll(context, post),
  });

  // Stays below all the hooks, which have to run on each render. It also covers a reload, during
  // which the placeholder replaces a post that was already shown.
  if (loading || !isLoaded) return <PostPlaceholder {...props} />;
  // The post itself names its events too.
  const events = hasOwnEvents && postEvents.loaded ? postEvents.data : post.events.map(lineOf);
  // Only attendance posts report that their events failed to load. Until the separate list has
  // loaded, the events named in the post are shown, so the notice can appear beneath them.
  const eventsError = hasOwnEvents && post.postType === 'attendance' && postEvents.error;
  // Leaves the page at once, without waiting for the deletion's outcome.
  const remove = () => {
    actions.deletePost(post);
    return navigator.pop();
  };
  // Sorting works in place, and events may be the store's own array, hence the copy that is made
  // before it.
  return (
    <>
      <ScrollView contentContainerStyle={content} keyboardShouldPersistTaps="handled" automaticallyAdjustKeyboardInsets>
        <PostView
          post={post}
          events={[...events].sort(byStart)}
          onPicture={(i) => show(post, i)}
          onDelete={remove}
          {...context}
        />
        {!!eventsError && <LoadFailedNotice error={eventsError} onRetry={loadEvents} />}
        {post.postType === 'poll' && <Voters post={post} {...context} />}
        {isMine && isVoteOnDates(post) && isOver && (
          <Button text="createEvent" onPress={() => openDates(context, post)} />
        )}
      </ScrollView>
      {viewer}
    </>
  );
}

const content = { ...column, gap: 8, paddingTop: 8, paddingBottom: 48 };

/**
 * An info post gets an empty title, unlike the undefined that is set before loading is done.
 */
const titleOf = (post: PostRecord) => (post.postType === 'info' ? '' : t(titleOfKind(postKindOf(post))));
