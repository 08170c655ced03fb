import { InView } from '@/components/inView';
import { List } from '@/components/List';
import { usePictures } from '@/components/media/usePictures';
import type { ScreenProps } from '@/screens/kit/screen';
import { useListSearch } from '@/screens/kit/useListSearch';
import { useStore } from '@/store/kit/use';
import { BoardRow } from './BoardRow';

/** The posts board. */
export function Posts({ actions, getState, navigator }: ScreenProps) {
  const walker = { actions, getState, navigator };
  const posts = useStore((s) => s.posts);
  const isBusy = useStore((s) => !!(s.posts.loading || s.post.loading || s.ads.loading));
  const { show, viewer } = usePictures();
  const { onScroll, search } = useListSearch(walker, 'posts', {
    load: actions.fetchPosts,
    refresh: actions.refreshPosts,
  });
  return (
    <>
      <InView>
        {(moved) => (
          <List
            of={{ ...posts, loading: isBusy }}
            rows={posts.data}
            row={(post, index) => <BoardRow post={post} index={index} onPicture={show} onAd={moved} {...walker} />}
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
      </InView>
      {viewer}
    </>
  );
}
