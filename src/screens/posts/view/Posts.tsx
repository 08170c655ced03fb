import { List } from '@/components/List';
import { usePictures } from '@/components/media/usePictures';
import { openPost } from '@/screens/kit/roads/openPost';
import type { ScreenProps } from '@/screens/kit/screen';
import { useListSearch } from '@/screens/kit/useListSearch';
import { useStore } from '@/store/kit/use';
import { PostCard } from './PostCard';

/** The board: all that the members have written to the team, the newest first. */
export function Posts({ actions, getState, navigator }: ScreenProps) {
  const walker = { actions, getState, navigator };
  const posts = useStore((s) => s.posts);
  const isBusy = useStore((s) => !!(s.posts.loading || s.post.loading || s.ads.loading));
  const { show, viewer } = usePictures();

  const search = useListSearch(walker, 'posts', { load: actions.fetchPosts, refresh: actions.refreshPosts });
  return (
    <>
      <List
        of={{ ...posts, loading: isBusy }}
        rows={posts.data}
        row={(post, index) => (
          <PostCard
            post={post}
            onOpen={() => openPost(walker, post, index)}
            onPicture={(i) => show(post, i)}
            onDelete={() => actions.deletePost(post, index)}
            {...walker}
          />
        )}
        empty={{ title: 'emptyPostsTitle', content: 'emptyPostsContent', button: 'emptyPostsButtonText' }}
        onAdd={() => navigator.showBottomModal('PostModal')}
        onRefresh={actions.refreshPosts}
        onEnd={actions.fetchMorePosts}
        {...search}
      />
      {viewer}
    </>
  );
}
