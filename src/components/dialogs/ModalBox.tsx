import type { ReactNode } from 'react';
import { KeyboardAvoidingView, ScrollView, Text, View } from 'react-native';
import { Animated, type SharedValue, useAnimatedStyle } from '@/platform/animated';
import { styles } from '@/theme/theme';
import { Cover } from './Cover';
import { Veil } from './Veil';

interface ModalBoxProps {
  isOpen: boolean;
  /** Stands above the title, which is then centred. */
  image?: ReactNode;
  title: string;
  /** A tap beside the box, Escape or back: the owner closes it. Without it only the box's own buttons do. */
  onClose?: () => void;
  /** It has left the screen: what follows it opens here. */
  onClosed?: () => void;
  /** Stays in view below the content when that is long enough to scroll. */
  footer?: ReactNode;
  children: ReactNode;
}

/** The box in the middle of the screen, for what a question of `ask` can't hold: more than texts and buttons. */
export function ModalBox({ isOpen, image, title, onClose, onClosed, footer, children }: ModalBoxProps) {
  return (
    <Cover open={isOpen} name={title} onClose={() => onClose?.()} onClosed={onClosed}>
      {(shown) => (
        <>
          <Veil shown={shown} onPress={onClose} />
          <Box shown={shown} image={image} title={title} footer={footer}>
            {children}
          </Box>
        </>
      )}
    </Cover>
  );
}

type BoxProps = Pick<ModalBoxProps, 'image' | 'title' | 'footer' | 'children'> & { shown: SharedValue<number> };

function Box({ shown, image, title, footer, children }: BoxProps) {
  const s = useStyles();
  const appear = useAnimatedStyle(() => ({
    opacity: shown.get(),
    transform: [{ scale: 0.9 + 0.1 * shown.get() }],
  }));
  return (
    <KeyboardAvoidingView behavior="padding" style={s.around} pointerEvents="box-none">
      <Animated.View style={[s.box, appear]}>
        <ScrollView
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
    </KeyboardAvoidingView>
  );
}

const useStyles = styles((colors) => ({
  around: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32 },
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
