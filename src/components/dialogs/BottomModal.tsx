import { type ComponentRef, createContext, type ReactNode, useRef, useState } from 'react';
import { KeyboardAvoidingView, ScrollView, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import {
  Animated,
  type SharedValue,
  scheduleOnRN,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from '@/platform/animated';
import { GestureDetector, usePanGesture } from '@/platform/gestures';
import { styles } from '@/theme/theme';
import { Cover } from './Cover';
import { Veil } from './Veil';

/** Lets the sheet slide away, and only then does what follows. */
type Close = (then?: () => unknown) => void;

interface BottomModalProps {
  /** What a screen reader calls it. */
  name: string;
  /** It has slid away: remove it, `navigator.dismissOverlay` for a sheet that the navigator shows. */
  onClosed: () => unknown;
  children: ReactNode | ((close: Close) => ReactNode);
}

/** The sheet at the lower edge, open from when it is drawn. A tap above it, a pull down, Escape and back close it. */
export function BottomModal({ name, onClosed, children }: BottomModalProps) {
  const [open, setOpen] = useState(true);
  const follow = useRef<() => unknown>(undefined);
  const close: Close = (then) => {
    follow.current = then;
    setOpen(false);
  };
  const closed = async () => {
    await onClosed();
    follow.current?.();
  };
  return (
    <Cover open={open} name={name} onClose={() => close()} onClosed={closed}>
      {(shown) => (
        <>
          <Veil shown={shown} onPress={() => close()} />
          <Sheet shown={shown} onPull={() => close()}>
            {typeof children === 'function' ? children(close) : children}
          </Sheet>
        </>
      )}
    </Cover>
  );
}

/** For what stands in a sheet: scrolls it to a place of its content. */
export const SheetScroll = createContext<(y: number) => void>(() => {});

const FAR = 80;
const FAST = 800;

function Sheet({ shown, onPull, children }: { shown: SharedValue<number>; onPull: () => void; children: ReactNode }) {
  const s = useStyles();
  const { height: screen } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const room = screen - top - 56;
  const height = useSharedValue(room);
  const pulled = useSharedValue(0);
  const [long, setLong] = useState(false);
  const content = useRef<ComponentRef<typeof ScrollView>>(null);

  const pull = usePanGesture({
    activeOffsetY: 8,
    failOffsetX: [-24, 24],
    hitSlop: long ? { top: 0, height: 44 } : undefined, // content that scrolls keeps its own touches
    onUpdate: ({ translationY }) => {
      'worklet';
      pulled.set(Math.max(0, translationY));
    },
    onDeactivate: ({ translationY, velocityY }) => {
      'worklet';
      if (translationY > FAR || velocityY > FAST) scheduleOnRN(onPull);
      else pulled.set(withTiming(0));
    },
  });
  const slide = useAnimatedStyle(() => ({
    transform: [{ translateY: (1 - shown.get()) * height.get() + pulled.get() }],
  }));

  return (
    <KeyboardAvoidingView behavior="padding" style={s.around} pointerEvents="box-none">
      <GestureDetector gesture={pull}>
        <Animated.View
          style={[s.sheet, slide, { maxHeight: room }]}
          onLayout={({ nativeEvent }) => height.set(nativeEvent.layout.height)}
        >
          <View style={s.handle} />
          <ScrollView
            ref={content}
            contentContainerStyle={{ paddingBottom: 16 + bottom }}
            keyboardShouldPersistTaps="handled"
            scrollEnabled={long}
            onContentSizeChange={(_, length) => setLong(length > room - 32)}
          >
            <SheetScroll value={(y) => content.current?.scrollTo({ y, animated: false })}>{children}</SheetScroll>
          </ScrollView>
        </Animated.View>
      </GestureDetector>
    </KeyboardAvoidingView>
  );
}

const useStyles = styles((colors) => ({
  around: { flex: 1, justifyContent: 'flex-end' },
  sheet: {
    width: '100%',
    maxWidth: 560,
    alignSelf: 'center',
    overflow: 'hidden',
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    backgroundColor: colors.content,
  },
  handle: {
    alignSelf: 'center',
    width: 40,
    height: 5,
    borderRadius: 3,
    marginVertical: 12,
    backgroundColor: colors.halfModalHandleColor,
  },
}));
