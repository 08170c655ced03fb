/*
 * Shows slides in a pager under a close button, with a footer of page dots and one main button
 * lying over the lower edge. The `page` state ties them together: swiping and the main button both
 * set it, and the pager, the dots and the button's text follow it. On the last page the main
 * button finishes instead of advancing.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { Platform, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { type TextKey, t } from '@/i18n/t';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { styles, useTheme } from '@/theme/theme';
import { Button } from '../buttons/Button';
import { IconButton } from '../buttons/IconButton';
import { Pager } from '../media/Pager';
import { PageDots } from './PageDots';
import { type Slide, WelcomeSlideContent } from './WelcomeSlideContent';

interface WelcomeSlideProps {
  /** The screen's name in analytics. Without it taps aren't recorded. */
  screen?: string;
  slidePages: readonly Slide[];
  doneButtonText?: TextKey;
  cancelHandler: () => unknown;
  /** Defaults to `cancelHandler`. */
  doneHandler?: () => unknown;
}

/**
 * Used twice: as the footer's minimum height and as the space that each page is told is covered.
 * The two must stay equal, or the footer could hide the end of a page.
 */
const FOOTER_HEIGHT = 144;

/** A paged introduction to a feature. */
export function WelcomeSlide({ screen, slidePages, doneButtonText, cancelHandler, doneHandler }: WelcomeSlideProps) {
  const s = useStyles();
  const { iconBackground, content, tutorial } = useTheme();
  const { top, bottom } = useSafeAreaInsets();
  const [page, setPage] = useState(0);
  const isLast = page === slidePages.length - 1;
  // The promise is deliberately not awaited, so closing or finishing doesn't wait for analytics.
  const logTap = (target: 'Close' | 'Done', result = '') => {
    if (screen) void addUserActivity(screen, 'modal/welcomeSlide/Button', target, ActionType.Tap, result, true);
  };
  // Pages are logged counting from one: closing on the first slide, index 0, records `page-1`.
  const close = () => {
    logTap('Close', `page-${page + 1}`);
    cancelHandler();
  };
  // Just one handler runs, so a `doneHandler` must also do whatever is needed to leave the slides.
  const finish = () => {
    logTap('Done');
    (doneHandler ?? cancelHandler)();
  };
  // The theme's two colours sit at 0 and 10% of the footer's height, and the page background takes
  // over from 30% down, behind the dots and button.
  const { start, end } = tutorial.linearGradient;
  return (
    <View style={s.slide}>
      <View style={[s.head, { paddingTop: top }]}>
        {Platform.OS === 'ios' ? (
          <Button type="flat" text="welcomeSlide.cancel" onPress={close} />
        ) : (
          <IconButton icon="close" size={20} name={t('label.close')} color={iconBackground} onPress={close} />
        )}
      </View>
      <Pager count={slidePages.length} index={page} onIndex={setPage}>
        {(index) => <WelcomeSlideContent {...slidePages[index]!} footerHeight={FOOTER_HEIGHT} />}
      </Pager>
      <LinearGradient
        colors={[start, end, content]}
        locations={[0, 0.1, 0.3]}
        style={[s.footer, { paddingBottom: 24 + bottom }]}
      >
        <PageDots count={slidePages.length} index={page} />
        <Button
          text={isLast ? (doneButtonText ?? 'welcomeSlide.done') : 'welcomeSlide.next'}
          onPress={isLast ? finish : () => setPage(page + 1)}
        />
      </LinearGradient>
    </View>
  );
}

/**
 * The reversed row puts the cancel button at the opposite end of the header on iOS.
 */
const useStyles = styles((colors) => ({
  slide: { flex: 1, backgroundColor: colors.content },
  head: { flexDirection: Platform.OS === 'ios' ? 'row-reverse' : 'row', minHeight: 44 },
  footer: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    minHeight: FOOTER_HEIGHT,
    justifyContent: 'flex-end',
    gap: 24,
  },
}));
