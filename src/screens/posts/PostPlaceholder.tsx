import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import type { ScreenProps } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { subjectOf } from '@/store/kit/slice';

/** Shown in place of a page until its post, `route.postId`, has loaded: a spinner, or the failure with "Retry". */
export function PostPlaceholder({ actions, navigator, route }: ScreenProps<{ postId: number }>) {
  const { postId } = route;
  const error = useStore(({ post }) => subjectOf(post) === postId && !post.loading && post.error);
  if (!error) return <LoadingSpinner />;
  const retry = () => {
    actions.fetchPost(postId);
    actions.fetchPostEvents(postId);
  };
  return <ErrorView {...{ error, navigator }} category="error" buttonText="retry" handleOnPress={retry} />;
}
