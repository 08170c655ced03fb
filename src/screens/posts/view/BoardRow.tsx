import { View } from 'react-native';
import type { PostRecord } from '@/api/records';
import { Banner } from '@/screens/kit/ads/adViews';
import { FeedAd } from '@/screens/kit/ads/FeedAd';
import { openPost } from '@/screens/kit/roads/openPost';
import type { Walker } from '@/screens/kit/screen';
import { PostCard } from './PostCard';

interface BoardRowProps extends Walker {
  post: PostRecord;
  index: number;
  onPicture: (post: PostRecord, index: number) => unknown;
  /** An ad that may play has got its place. */
  onAd: () => void;
}

const GAP = 8;

/** A post on the board; ads follow the first two. */
export function BoardRow({ post, index, onPicture, onAd, ...walker }: BoardRowProps) {
  const { actions } = walker;
  return (
    <View style={{ paddingTop: GAP }}>
      <PostCard
        post={post}
        onOpen={() => openPost(walker, post, index)}
        onPicture={(i) => onPicture(post, i)}
        onDelete={() => actions.deletePost(post, index)}
        {...walker}
      />
      {index === 0 && (
        <View onLayout={onAd}>
          <FeedAd place="homeInfeed" screen="posts" marginTop={GAP} />
        </View>
      )}
      {index === 1 && <Banner place="homeFeedBanner" margin={{ top: GAP }} />}
    </View>
  );
}
