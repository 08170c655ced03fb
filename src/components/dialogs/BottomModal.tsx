import { type ComponentRef, createContext, type ReactNode, useContext, useEffect, useRef, useState } from 'react';
import { KeyboardAvoidingView, useWindowDimensions, View } from 'react-native';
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
import { ScrollView } from '../layout/ScrollView';
import { Backdrop } from './Backdrop';
import { Overlay } from './Overlay';

/** Closes the sheet, and calls `then` after the animation. */
type Close = (then?: () => unknown) => void;

interface BottomModalProps {
  /** The accessibility label. */
  name: string;
  /** A link over its screen doesn't close it. The caller hides it until the screen is back in view. */
  keepsInput?: boolean;
  /** Unmount the sheet here, or call `navigator.dismissOverlay` if the navigator showed it. */
  onClosed: () => unknown;
  children: ReactNode | ((close: Close) => ReactNode);
}

/** Gets the name of a sheet that the navigator showed, which has no top bar with a title. */
export const SheetNameContext = createContext<(name: string) => void>(() => {});

/** A bottom sheet that opens on mount. A backdrop tap, a pull down, Escape and back close it. */
export function BottomModal({ name, keepsInput, onClosed, children }: BottomModalProps) {
  const [open, setOpen] = useState(true);
  const reportName = useContext(SheetNameContext);
  useEffect(() => reportName(name), [reportName, name]);
  const afterClose = useRef<() => unknown>(undefined);
  const close: Close = (then) => {
    afterClose.current = then;
    setOpen(false);
  };
  const closed = async () => {
    await onClosed();
    afterClose.current?.();
  };
  return (
    <Overlay open={open} name={name} keepsInput={keepsInput} onClose={() => close()} onClosed={closed}>
      {(progress) => (
        <>
          <Backdrop progress={progress} onPress={() => close()} />
          <Sheet progress={progress} onPull={() => close()}>
            {typeof children === 'function' ? children(close) : children}
          </Sheet>
        </>
      )}
    </Overlay>
  );
}

/** Lets the sheet's content scroll it to an offset. */
export const SheetScrollContext = createContext<(y: number) => void>(() => {});

const DISMISS_DISTANCE = 80;
const DISMISS_VELOCITY = 800;

function Sheet({
  progress,
  onPull,
  children,
}: {
  progress: SharedValue<number>;
  onPull: () => void;
  children: ReactNode;
}) {
  const s = useStyles();
  const { height: screen } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const maxHeight = screen - top - 56;
  const height = useSharedValue(maxHeight);
  const pulled = useSharedValue(0);
  const [isScrollable, setScrollable] = useState(false);
  const content = useRef<ComponentRef<typeof ScrollView>>(null);

  const pull = usePanGesture({
    activeOffsetY: 8,
    failOffsetX: [-24, 24],
    hitSlop: isScrollable ? { top: 0, height: 44 } : undefined, // scrollable content is dragged by the handle only
    onUpdate: ({ translationY }) => {
      'worklet';
      pulled.set(Math.max(0, translationY));
    },
    onDeactivate: ({ translationY, velocityY }) => {
      'worklet';
      if (translationY > DISMISS_DISTANCE || velocityY > DISMISS_VELOCITY) scheduleOnRN(onPull);
      else pulled.set(withTiming(0));
    },
  });
  const slide = useAnimatedStyle(() => ({
    transform: [{ translateY: (1 - progress.get()) * height.get() + pulled.get() }],
  }));

  return (
    <KeyboardAvoidingView behavior="padding" style={s.container} pointerEvents="box-none">
      <GestureDetector gesture={pull}>
        <Animated.View
          style={[s.sheet, slide, { maxHeight }]}
          onLayout={({ nativeEvent }) => height.set(nativeEvent.layout.height)}
        >
          <View style={s.handle} />
          <ScrollView
            ref={content}
            contentContainerStyle={{ paddingBottom: 16 + bottom }}
            keyboardShouldPersistTaps="handled"
            scrollEnabled={isScrollable}
            onContentSizeChange={(_, length) => setScrollable(length > maxHeight - 32)}
          >
            <SheetScrollContext value={(y) => content.current?.scrollTo({ y, animated: false })}>
              {children}
            </SheetScrollContext>
          </ScrollView>
        </Animated.View>
      </GestureDetector>
    </KeyboardAvoidingView>
  );
}

const useStyles = styles((colors) => ({
  container: { flex: 1, justifyContent: 'flex-end' },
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
