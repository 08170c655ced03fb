/*
 * Covers its parent with a pager of introduction pages while the store says that the app hasn't
 * been launched. The pager and the pages' buttons share one page index, so either can move it. The
 * close button, the skip button and the last page's main button all end in leave, which changes
 * the store; the cover then goes by way of usePresence.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { IconButton } from '@/components/buttons/IconButton';
import { usePresence } from '@/components/dialogs/usePresence';
import { Pager } from '@/components/media/Pager';
import { t } from '@/i18n/t';
import { Event, Feed, Notification, Scoring, Stats } from '@/img/scenes/walkthrough';
import { Animated, useAnimatedStyle } from '@/platform/animated';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { styles, useTheme } from '@/theme/theme';
import { WalkThroughContent, type WalkThroughPage } from './WalkThroughContent';

/**
 * The order here is the order shown, and the length decides which main button leaves. With five
 * entries, indexes 0 to 3 go on to index + 1, and index 4 closes.
 */
const pages: readonly WalkThroughPage[] = [
  {
    titleTxt: 'walkthroughFeedTitle',
    descriptionTxt: 'walkthroughFeedDescription',
    btnTxt: 'walkthroughFeedBtnTxt',
    img: <Feed />,
  },
  {
    titleTxt: 'walkthroughEventTitle',
    descriptionTxt: 'walkthroughEventDescription',
    btnTxt: 'walkthroughEventBtnTxt',
    img: <Event />,
  },
  {
    titleTxt: 'walkthroughScoreTitle',
    descriptionTxt: 'walkthroughScoreDescription',
    btnTxt: 'walkthroughScoreBtnTxt',
    img: <Scoring />,
  },
  {
    titleTxt: 'walkthroughStatsTitle',
    descriptionTxt: 'walkthroughStatsDescription',
    btnTxt: 'walkthroughStatsBtnTxt',
    img: <Stats />,
  },
  {
    titleTxt: 'walkthroughNotificationTitle',
    descriptionTxt: 'walkthroughNotificationDescription',
    btnTxt: 'walkthroughNotificationBtnTxt',
    img: <Notification />,
  },
];

/** The introduction that covers the sign-in page until it has been closed once on this device. */
export function WalkThroughModal() {
  const s = useStyles();
  const { primaryText } = useTheme();
  const { actions } = useAppStore();
  const { top, bottom } = useSafeAreaInsets();
  const isNew = useStore(({ app }) => !app.launched);
  // Rendering depends on isMounted and not on isNew, so the cover can outlast the change in the
  // store while it fades.
  const { isMounted, progress } = usePresence(isNew);
  // Fixed at 1 while the introduction is due, so the page behind doesn't shine through at the
  // start. Only the way out follows progress.
  const fade = useAnimatedStyle(() => ({ opacity: isNew ? 1 : progress.get() }));
  const [page, setPage] = useState(0);
  const leave = () => void actions.setLaunchedApp();
  // Placed after the hooks, since their order must not change between renders.
  if (!isMounted) return null;
  return (
    <Animated.View style={[s.cover, { paddingTop: top, paddingBottom: bottom }, fade]}>
      <View style={s.head}>
        <IconButton icon="clear" size={20} name={t('label.close')} color={primaryText} onPress={leave} />
      </View>
      <Pager count={pages.length} index={page} onIndex={setPage}>
        {(index) => (
          <WalkThroughContent
            {...pages[index]!}
            count={pages.length}
            selectedPage={index}
            btnAction={index < pages.length - 1 ? () => setPage(index + 1) : leave}
            onSkip={leave}
          />
        )}
      </Pager>
    </Animated.View>
  );
}

/**
 * Stretches to all edges of the parent. The safe area is added as padding, not as an offset, so
 * the background also fills the strips behind the system bars.
 */
const useStyles = styles((colors) => ({
  cover: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, backgroundColor: colors.background },
  head: { flexDirection: 'row', paddingHorizontal: 4 },
}));
