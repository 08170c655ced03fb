import { StyleSheet, View } from 'react-native';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { InViewProvider } from '@/components/layout/InViewProvider';
import { List } from '@/components/lists/List';
import { useImageViewer } from '@/components/media/useImageViewer';
import type { ScreenProps } from '@/navigation/screen';
import { AdBanner } from '@/screens/shared/ads/adViews';
import { FeedAd } from '@/screens/shared/ads/FeedAd';
import { useListSearch } from '@/screens/shared/lists/useListSearch';
import { useStore } from '@/store/kit/hooks';
import { BoardRow, GAP } from './BoardRow';

/** The posts board. */
export function Posts({ actions, getState, navigator }: ScreenProps) {
  const context = { actions, getState, navigator };
  const posts = useStore((s) => s.posts);
  const isBusy = useStore((s) => !!(s.post.loading || s.ads.loading));
  const { show, viewer } = useImageViewer();
  const { onScroll, search } = useListSearch(context, 'posts', {
    load: actions.fetchPosts,
    refresh: actions.refreshPosts,
  });
  return (
    <>
      <View aria-hidden={isBusy} collapsable={false} style={{ flex: 1 }}>
        <InViewProvider>
          {(moved) => (
            <List
              of={posts}
              rows={posts.data}
              row={(post) => <BoardRow post={post} onPicture={show} {...context} />}
              ad={(place) =>
                place === 0 ? (
                  // A video ad checks whether it is in view.
                  <View onLayout={moved}>
                    <FeedAd place="homeInfeed" screen="posts" marginTop={GAP} />
                  </View>
                ) : (
                  place === 1 && <AdBanner place="homeFeedBanner" margin={{ top: GAP }} />
                )
              }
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
      </View>
      {isBusy && (
        // Over the list, which keeps its place.
        <View style={StyleSheet.absoluteFill}>
          <LoadingSpinner />
        </View>
      )}
      {viewer}
    </>
  );
}
