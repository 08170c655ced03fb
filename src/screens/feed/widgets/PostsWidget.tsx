/*
 * Shows the first three posts of the store's homePosts under a head with an add button. Below them
 * comes at most one of three things: the load error, the reminder to write a first post, or the
 * empty text. The add button and the reminder open the same modal.
 */
import { Text, View } from 'react-native';
import { PointAddButton } from '@/components/buttons/PointAddButton';
import { t } from '@/i18n/t';
import { openPost } from '@/navigation/openers/openPost';
import type { ScreenContext } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';
import { PostRow } from './PostRow';
import { ReminderBanner } from './ReminderBanner';
import { Widget, WidgetError, WidgetHead } from './Widget';

const DISPLAY_POSTS_NUM = 3;

/** The newest posts, with a button to add one. */
export function PostsWidget(context: ScreenContext) {
  const s = useStyles();
  const { actions, navigator } = context;
  const { data, error, loaded, loading } = useStore(({ homePosts }) => homePosts);
  // Due until the team has created a post or the reminder is turned off. Closing the banner calls
  // the action meant for the second case.
  const isDue = useStore(({ currentTeam, homePosts }) => !currentTeam.hasCreatedPost && homePosts.showReminder);
  const write = () => navigator.showBottomModal('PostModal');
  const seeAll = () => navigator.push('posts');
  // An error counts only when nothing was ever loaded and there is nothing to show. A failed
  // refresh thus leaves the posts standing, without an error in their place.
  const hasFailed = !!error && !loaded && !data.length;
  return (
    <Widget>
      <WidgetHead title="posts" onSeeAll={data.length ? seeAll : undefined}>
        <PointAddButton text="postsWidget.addButton" of="posts" onPress={write} />
      </WidgetHead>
      {data.length > 0 && (
        <View style={s.rows}>
          {data.slice(0, DISPLAY_POSTS_NUM).map((post) => (
            <PostRow key={post.id} post={post} onPress={() => openPost(context, post)} />
          ))}
        </View>
      )}
      {hasFailed && <WidgetError error={error} isBusy={loading} />}
      {isDue && !hasFailed && (
        <ReminderBanner
          icon="note-add"
          title="postBanner.title"
          text="postBanner.description"
          button="postBanner.createButton"
          tips="posts/post/"
          onPress={write}
          onClose={actions.setShowCreatePostReminderBanner}
        />
      )}
      {!isDue && !hasFailed && !data.length && <Text style={s.none}>{t('postsWidget.emptyText')}</Text>}
    </Widget>
  );
}

const useStyles = styles((colors) => ({
  rows: { gap: 4 },
  none: { paddingVertical: 12, fontSize: 14, lineHeight: 20, textAlign: 'center', color: colors.secondaryText },
}));
