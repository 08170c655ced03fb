import { Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { t } from '@/i18n/t';
import { Animated, type SharedValue, useAnimatedStyle } from '@/platform/animated';
import { WebPage } from '@/platform/WebPage';
import { lightTheme } from '@/theme/colors';
import { styles, ThemeContext } from '@/theme/theme';
import { Button } from '../buttons/Button';
import { Backdrop } from './Backdrop';
import { Overlay } from './Overlay';

interface TermsModalProps {
  isOpen: boolean;
  termsUrl: string;
  /** Also called on Escape and back, but not on a backdrop tap. */
  onPressCancel: () => void;
  onPressAgree: () => void;
  /** Called after the closing animation. Open the next dialog here. */
  onClosed?: () => void;
}

/** Shows a web page of terms, which is white in every theme, with "Cancel" and "Agree" buttons. */
export function TermsModal({ isOpen, onClosed, ...panel }: TermsModalProps) {
  return (
    <Overlay open={isOpen} name={t('termsModal.title')} onClose={panel.onPressCancel} onClosed={onClosed}>
      {(progress) => (
        <ThemeContext value={lightTheme}>
          <Backdrop progress={progress} />
          <Panel progress={progress} {...panel} />
        </ThemeContext>
      )}
    </Overlay>
  );
}

type PanelProps = Omit<TermsModalProps, 'isOpen' | 'onClosed'> & { progress: SharedValue<number> };

function Panel({ progress, termsUrl, onPressCancel, onPressAgree }: PanelProps) {
  const s = useStyles();
  const { top, bottom } = useSafeAreaInsets();
  const fade = useAnimatedStyle(() => ({ opacity: progress.get() }));
  return (
    <Animated.View style={[s.panel, { marginTop: top + 24, marginBottom: bottom + 24 }, fade]}>
      {/* Takes the initial focus. If the web page's frame had it, Escape would not reach the dialog. */}
      <View tabIndex={-1} style={s.head}>
        <Text role="heading" style={s.title}>
          {t('termsModal.title')}
        </Text>
      </View>
      <View style={{ flex: 1 }}>
        <WebPage url={termsUrl} name={t('termsModal.title')} />
      </View>
      <View style={s.buttons}>
        <View style={s.half}>
          <Button text="termsModal.cancel" type="secondary" onPress={onPressCancel} />
        </View>
        <View style={s.half}>
          <Button text="termsModal.agree" onPress={onPressAgree} />
        </View>
      </View>
    </Animated.View>
  );
}

const useStyles = styles((colors) => ({
  panel: { flex: 1, marginHorizontal: 16, borderRadius: 12, overflow: 'hidden', backgroundColor: colors.content },
  head: { outlineWidth: 0 },
  title: {
    fontSize: 17,
    fontWeight: '700',
    textAlign: 'center',
    paddingVertical: 20,
    color: colors.primaryText,
  },
  buttons: { flexDirection: 'row', gap: 8, padding: 16 },
  half: { flex: 1 },
}));
