/*
 * Shows a hint in an overlay and fades it with the progress that the overlay hands down. It keeps
 * no open state of its own: a tap calls handleClose, and the hint stays until the caller changes
 * open.
 */
import { Pressable, Text } from 'react-native';
import { Overlay } from '@/components/dialogs/Overlay';
import { Icon } from '@/components/icons/Icon';
import { type TextKey, t } from '@/i18n/t';
import { Animated, type SharedValue, useAnimatedStyle } from '@/platform/animated';
import { styles, useTheme } from '@/theme/theme';

interface SwipeGuideProps {
  descriptionText: TextKey;
  handleClose: () => void;
}

/** A hint over the whole window. A tap anywhere closes it. */
export const SwipeGuide = ({ open, ...hint }: SwipeGuideProps & { open: boolean }) => (
  <Overlay open={open} name={t(hint.descriptionText)} onClose={hint.handleClose}>
    {(progress) => <Hint progress={progress} {...hint} />}
  </Overlay>
);

/**
 * A component of its own, because useAnimatedStyle needs the progress, which is available only
 * inside the overlay's render function, where hooks can't be called.
 */
function Hint({ progress, descriptionText, handleClose }: SwipeGuideProps & { progress: SharedValue<number> }) {
  const s = useStyles();
  const { swipe } = useTheme();
  const fade = useAnimatedStyle(() => ({ opacity: progress.get() }));
  return (
    <Animated.View style={[{ flex: 1 }, fade]}>
      <Pressable role="button" style={s.backdrop} onPress={handleClose}>
        <Text style={s.description}>{t(descriptionText)}</Text>
        <Icon name="swipe-tutorial" size={100} color={swipe.contentColor} />
        <Text style={s.hint}>{t('swipeGuideCloseHintText')}</Text>
      </Pressable>
    </Animated.View>
  );
}

/**
 * The backdrop fills the window, so the focus outline is drawn 3 inside its edge; outside the edge
 * it would be cut off.
 */
const useStyles = styles(({ swipe }) => ({
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 24,
    padding: 16,
    outlineOffset: -3,
    backgroundColor: swipe.overlayColor,
  },
  description: { fontSize: 16, fontWeight: '700', textAlign: 'center', color: swipe.contentColor },
  hint: { marginTop: 40, fontSize: 14, textAlign: 'center', color: swipe.hintTextColor },
}));
