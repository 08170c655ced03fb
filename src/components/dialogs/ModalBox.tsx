import type { ReactNode } from 'react';
import { KeyboardAvoidingView, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Animated, type SharedValue, useAnimatedStyle } from '@/platform/animated';
import { styles } from '@/theme/theme';
import { keyboardScrollProps } from '../layout/keyboardScrollProps';
import { ScrollView } from '../layout/ScrollView';
import { Backdrop } from './Backdrop';
import { Overlay } from './Overlay';

interface ModalBoxProps {
  isOpen: boolean;
  /** Shown above the title, which is then centred. */
  image?: ReactNode;
  title: string;
  /** See `Overlay`. */
  keepsInput?: boolean;
  /** Called on a backdrop tap, Escape or back. Without it, only the dialog's own buttons close it. */
  onClose?: () => void;
  /** Called after the closing animation. Open the next dialog here. */
  onClosed?: () => void;
  /** Stays in view below the content when that is long enough to scroll. */
  footer?: ReactNode;
  children: ReactNode;
}

/** A centred dialog with custom content. For text and buttons only, use `confirm` or `alert`. */
export function ModalBox({ isOpen, image, title, keepsInput, onClose, onClosed, footer, children }: ModalBoxProps) {
  return (
    <Overlay open={isOpen} name={title} keepsInput={keepsInput} onClose={() => onClose?.()} onClosed={onClosed}>
      {(progress) => (
        <>
          <Backdrop progress={progress} onPress={onClose} />
          <Box progress={progress} image={image} title={title} footer={footer}>
            {children}
          </Box>
        </>
      )}
    </Overlay>
  );
}

type BoxProps = Pick<ModalBoxProps, 'image' | 'title' | 'footer' | 'children'> & { progress: SharedValue<number> };

function Box({ progress, image, title, footer, children }: BoxProps) {
  const s = useStyles();
  const { top, bottom } = useSafeAreaInsets();
  const margin = Math.max(32, top + 8, bottom + 8);
  const appear = useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [{ scale: 0.9 + 0.1 * progress.get() }],
  }));
  return (
    <KeyboardAvoidingView behavior="padding" style={s.fill} pointerEvents="box-none">
      {/* The view above replaces its own lower padding by the keyboard's height. */}
      <View style={[s.container, { paddingVertical: margin }]} pointerEvents="box-none">
        <Animated.View style={[s.box, appear]}>
          <ScrollView
            {...(footer ? keyboardScrollProps : undefined)}
            contentContainerStyle={[s.content, !!footer && s.aboveFooter]}
            keyboardShouldPersistTaps="handled"
            alwaysBounceVertical={false}
          >
            {image}
            {title ? (
              <Text role="heading" style={[s.title, !!image && s.centred]}>
                {title}
              </Text>
            ) : null}
            {children}
          </ScrollView>
          {footer && <View style={s.footer}>{footer}</View>}
        </Animated.View>
      </View>
    </KeyboardAvoidingView>
  );
}

const useStyles = styles((colors) => ({
  fill: { flex: 1 },
  container: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 32 },
  box: {
    width: '100%',
    maxWidth: 340,
    flexShrink: 1,
    overflow: 'hidden',
    borderRadius: 12,
    backgroundColor: colors.content,
  },
  content: { padding: 24, gap: 12 },
  aboveFooter: { paddingBottom: 0 },
  footer: { paddingHorizontal: 24, paddingTop: 12, paddingBottom: 24 },
  centred: { textAlign: 'center' },
  title: { fontSize: 17, lineHeight: 23, fontWeight: '700', color: colors.primaryText },
}));
