/*
 * Shows a full-page overlay that walks through the steps of keeping a score. The store flag
 * decides whether it is open, and both ways out clear that flag first. Closing then also leaves
 * the screen underneath, while proceeding stays on it and records the introduction as seen. The
 * overlay hands its progress value to the page, which turns it into a vertical slide.
 */
import { Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '@/components/buttons/Button';
import { Overlay } from '@/components/dialogs/Overlay';
import { Icon, type IconName } from '@/components/icons/Icon';
import { ScrollView } from '@/components/layout/ScrollView';
import { type TextKey, t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { Animated, type SharedValue, useAnimatedStyle } from '@/platform/animated';
import { useStore } from '@/store/kit/hooks';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles, useTheme } from '@/theme/theme';
import { markAboutScoreModalSeen } from './aboutScoreModal';

/**
 * Tiles appear in this order, two to a row. Each label doubles as the React key, so no text key
 * may occur twice.
 */
const steps: readonly [IconName, TextKey][] = [
  ['people', 'selectOpponent'],
  ['date-range', 'selectSeason'],
  ['emoji-events', 'selectTournament'],
  ['person', 'selectMember'],
  ['score-bold', 'keepTheScore'],
  ['mode-edit', 'writeRecap'],
];

/** Lists the steps of keeping a score, for a user who hasn't kept one yet. */
export function AboutScoreModal({ actions, navigator }: ScreenContext) {
  const isOpen = useStore(({ scores }) => scores.aboutScoreModal);
  // Also serves as the overlay's own onClose, so dismissing it that way leaves the screen just as
  // the button does.
  const onPressClose = () => {
    actions.setAboutScoreModalVisible(false);
    // The flag is cleared before this check, so the overlay closes even when the screen is out of
    // view; the check keeps pop from removing some other screen.
    if (navigator.isInView()) void navigator.pop();
  };
  // Does not pop, so the user carries on with the screen below. The mark is not awaited, and
  // closing does not set it.
  const onPressProceed = () => {
    actions.setAboutScoreModalVisible(false);
    void markAboutScoreModalSeen();
  };
  return (
    <Overlay open={isOpen} name={t('aboutScoreModalTitle')} onClose={onPressClose}>
      {(progress) => <Page progress={progress} onPressClose={onPressClose} onPressProceed={onPressProceed} />}
    </Overlay>
  );
}

interface PageProps {
  progress: SharedValue<number>;
  onPressClose: () => void;
  onPressProceed: () => void;
}

function Page({ progress, onPressClose, onPressProceed }: PageProps) {
  const s = useStyles();
  const { iconBackground } = useTheme();
  // Sets both the slide distance and the tile height: a 500-high window gets tiles at least 80
  // high, a 501-high one 100.
  const { height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  // At progress 0 the page sits one full window height down, at 1 it is in place. With a height of
  // 800, progress 0.25 gives (1 - 0.25) * 800 = 600.
  const slide = useAnimatedStyle(() => ({ transform: [{ translateY: (1 - progress.get()) * height }] }));
  return (
    <Animated.View style={[s.page, { paddingTop: top, paddingBottom: bottom + 24 }, slide]}>
      <View style={s.close}>
        <Button type="flat" text="closeAboutScoreModal" onPress={onPressClose} />
      </View>
      <ScrollView contentContainerStyle={s.content}>
        <Text role="heading" style={s.title}>
          {t('aboutScoreModalTitle')}
        </Text>
        <Text style={s.subtitle}>{t('aboutScoreModalSubTitle')}</Text>
        <View style={s.tiles}>
          {steps.map(([icon, label]) => (
            <View key={label} style={[s.tile, { minHeight: height <= 500 ? 80 : 100 }]}>
              <Icon name={icon} size={40} color={iconBackground} />
              <Text maxFontSizeMultiplier={maxTextScale.column} style={s.label}>
                {t(label)}
              </Text>
            </View>
          ))}
        </View>
      </ScrollView>
      <Button text="proceedToCreateScoreStep" onPress={onPressProceed} />
    </Animated.View>
  );
}

/**
 * flexGrow with centring keeps short content in the middle and still lets long content scroll. The
 * half-width tiles need flexWrap to break into rows.
 */
const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.content },
  close: { alignSelf: 'flex-start' },
  content: { flexGrow: 1, justifyContent: 'center', gap: 8, paddingHorizontal: 32, paddingBottom: 16 },
  title: { fontSize: 20, lineHeight: 27, fontWeight: '700', textAlign: 'center', color: colors.primaryText },
  subtitle: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: colors.secondaryText },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', marginTop: 8 },
  tile: { width: '50%', alignItems: 'center', gap: 8, paddingTop: 12 },
  label: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: colors.primaryText },
}));
