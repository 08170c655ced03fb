import { memo } from 'react';
import { View } from 'react-native';
import type { PostRecord } from '@/api/records';
import { CardTitleContext } from '@/components/cards/cardTitle';
import { openPost } from '@/navigation/openers/openPost';
import type { ScreenContext } from '@/navigation/screen';
import { AdBanner } from '@/screens/shared/ads/adViews';
import { FeedAd } from '@/screens/shared/ads/FeedAd';
import { excerpt } from '@/store/shared/failureTexts';
import { lineOf } from './EventRows';
import { PostView } from './PostView';

interface BoardRowProps extends ScreenContext {
  post: PostRecord;
  index: number;
  onPicture: (post: PostRecord, index: number) => unknown;
  /** Called when the ad has been laid out, so that a video ad can check whether it is in view. */
  onAd: () => void;
}

const GAP = 8;

/** A post card; the first two are followed by an ad. Memoised so that a further page doesn't re-render it. */
export const BoardRow = memo(({ post, index, onPicture, onAd, ...context }: BoardRowProps) => {
  const { actions } = context;
  return (
    <View style={{ paddingTop: GAP }}>
      <CardTitleContext value={excerpt(post.title.trim() || post.content)}>
        <PostView
          post={post}
          events={post.events.slice(0, 2).map(lineOf)}
          onOpen={() => openPost(context, post)}
          onPicture={(i) => onPicture(post, i)}
          onDelete={() => actions.deletePost(post)}
          {...context}
        />
      </CardTitleContext>
      {index === 0 && (
        <View onLayout={onAd}>
          <FeedAd place="homeInfeed" screen="posts" marginTop={GAP} />
        </View>
      )}
      {index === 1 && <AdBanner place="homeFeedBanner" margin={{ top: GAP }} />}
    </View>
  );
});
