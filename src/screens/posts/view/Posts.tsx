import { InViewProvider } from '@/components/layout/InViewProvider';
import { List } from '@/components/lists/List';
import { useImageViewer } from '@/components/media/useImageViewer';
import type { ScreenProps } from '@/navigation/screen';
import { useListSearch } from '@/screens/shared/lists/useListSearch';
import { useStore } from '@/store/kit/hooks';
import { BoardRow } from './BoardRow';

/** The posts board. */
export function Posts({ actions, getState, navigator }: ScreenProps) {
  const context = { actions, getState, navigator };
  const posts = useStore((s) => s.posts);
  const isBusy = useStore((s) => !!(s.posts.loading || s.post.loading || s.ads.loading));
  const { show, viewer } = useImageViewer();
  const { onScroll, search } = useListSearch(context, 'posts', {
    load: actions.fetchPosts,
    refresh: actions.refreshPosts,
  });
  return (
    <>
      <InViewProvider>
        {(moved) => (
          <List
            of={{ ...posts, loading: isBusy }}
            rows={posts.data}
            row={(post, index) => <BoardRow post={post} index={index} onPicture={show} onAd={moved} {...context} />}
            empty={{ title: 'emptyPostsTitle', content: 'emptyPostsContent', button: 'emptyPostsButtonText' }}
            onAdd={() => navigator.showBottomModal('PostModal')}
            onRefresh={actions.refreshPosts}
            onEnd={actions.fetchMorePosts}
            onScroll={(y) => {
              onScroll(y);
              moved();
            }}
            search={search}
          />
        )}
      </InViewProvider>
      {viewer}
    </>
  );
}
