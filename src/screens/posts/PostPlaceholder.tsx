import { ErrorView } from '@/components/ErrorView';
import { Spinner } from '@/components/Spinner';
import type { ScreenProps } from '@/screens/kit/screen';
import { subjectOf } from '@/store/kit/slice';
import { useStore } from '@/store/kit/use';

/** Shown in place of a page until its post, `route.postId`, has loaded: a spinner, or the failure with "Retry". */
export function PostPlaceholder({ actions, navigator, route }: ScreenProps<{ postId: number }>) {
  const { postId } = route;
  const error = useStore(({ post }) => subjectOf(post) === postId && !post.loading && post.error);
  if (!error) return <Spinner />;
  const retry = () => {
    actions.fetchPost(postId);
    actions.fetchPostEvents(postId);
  };
  return <ErrorView {...{ error, navigator }} category="error" buttonText="retry" handleOnPress={retry} />;
}
