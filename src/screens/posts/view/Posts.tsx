/*
 * Shows the board: a searchable list of post cards with ads in between, under a spinner while a
 * post or an ad loads. Posts holds what lies around the list, namely the spinner and the picture
 * viewer, and Board holds the list itself. Pictures tapped in a card travel up to that viewer,
 * while scrolling and layout report back to the in-view provider.
 */
import { StyleSheet, View } from 'react-native';
import type { PostRecord } from '@/api/records';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { InViewProvider } from '@/components/layout/InViewProvider';
import { List } from '@/components/lists/List';
import { useImageViewer } from '@/components/media/useImageViewer';
import type { ScreenContext, ScreenProps } from '@/navigation/screen';
import { AdBanner } from '@/screens/shared/ads/adViews';
import { FeedAd } from '@/screens/shared/ads/FeedAd';
import { useListSearch } from '@/screens/shared/lists/useListSearch';
import { useStore } from '@/store/kit/hooks';
import { BoardRow, GAP } from './BoardRow';

/** The posts board. */
export function Posts({ actions, getState, navigator }: ScreenProps) {
  const context = { actions, getState, navigator };
  // Either load covers the list. It stays mounted below the spinner and is hidden from screen
  // readers meanwhile, so they don't read what is covered.
  const isBusy = useStore((s) => !!(s.post.loading || s.ads.loading));
  const { show, viewer } = useImageViewer();
  return (
    <>
      <View aria-hidden={isBusy} collapsable={false} style={{ flex: 1 }}>
        <InViewProvider>{(moved) => <Board moved={moved} onPicture={show} {...context} />}</InViewProvider>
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

interface BoardProps extends ScreenContext {
  /**
   * To be called whenever something may have come into or left view: here after each scroll and
   * once an ad has its layout.
   */
  moved: () => void;
  onPicture: (post: PostRecord, index: number) => unknown;
}

/**
 * Subscribes to the posts itself, so a change in them need not render the spinner and viewer
 * around it again.
 */
function Board({ moved, onPicture, actions, getState, navigator }: BoardProps) {
  const context = { actions, getState, navigator };
  const posts = useStore((s) => s.posts);
  // Pulling the list down and the search's refresh share one action, so both reload in the same
  // way.
  const { onScroll, search } = useListSearch(context, 'posts', {
    load: actions.fetchPosts,
    refresh: actions.refreshPosts,
  });
  // Only the first two ad places are filled: place 0 with the feed ad and place 1 with a banner.
  // For others the expression is false and nothing is drawn.
  return (
    <List
      of={posts}
      rows={posts.data}
      row={(post) => <BoardRow post={post} onPicture={onPicture} {...context} />}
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
        // The list takes one scroll handler, but two parties depend on it: the search needs the
        // offset, the in-view check only the fact that something moved.
        onScroll(y);
        moved();
      }}
      search={search}
    />
  );
}
