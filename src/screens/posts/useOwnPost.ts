import { useAppears } from '../kit/appear';
import type { ScreenProps } from '../kit/screen';

/**
 * For the pages that are about one post, `route.postId`: they show what others have done to it since. The store holds the
 * post that was opened last, maybe under another tab: when this page comes back into view its own is loaded again, and
 * then what `load` asks for about it.
 */
export function useOwnPost({ actions, getState, route }: ScreenProps, load?: () => unknown) {
  useAppears(async () => {
    const { postId } = route;
    const { loading, data } = getState().post;
    if (typeof postId !== 'number' || loading) return;
    if (data.id === postId) return actions.renewPost();
    await actions.fetchPost(postId);
    load?.();
  });
}
