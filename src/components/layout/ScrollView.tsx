import { type ComponentProps, useContext } from 'react';
// biome-ignore lint/style/noRestrictedImports: this is what replaces it
import { ScrollView as NativeScrollView, Platform } from 'react-native';
import { AreTapsHeldContext, HoldTapsContext, useHeldTaps } from './lateContent';

const isWeb = Platform.OS === 'web';
const untouchable = !isWeb && ({ pointerEvents: 'none' } as const);

interface ScrollViewProps extends ComponentProps<typeof NativeScrollView> {
  /** A long list, for the rule in public/index.html. */
  isList?: boolean;
}

/**
 * React Native's. When something in it comes late and moves the rest, its content ignores taps for a moment. On phones the
 * scroll view itself takes the touches then, so that swipes still scroll.
 */
export function ScrollView({ contentContainerStyle, isList, ...props }: ScrollViewProps) {
  const { isHeld, holdTaps } = useHeldTaps();
  const isHeldAround = useContext(AreTapsHeldContext);
  const marks = isWeb && ({ dataSet: { list: isList, held: isHeld || undefined } } as object);
  return (
    <HoldTapsContext value={holdTaps}>
      <NativeScrollView
        {...props}
        {...marks}
        contentContainerStyle={[contentContainerStyle, (isHeld || isHeldAround) && untouchable]}
      />
    </HoldTapsContext>
  );
}

/** The `renderScrollComponent` of a `FlashList`, which draws its rows as they come into view: it needs every scroll event. */
export const ListScrollView = (props: ComponentProps<typeof ScrollView>) => (
  <ScrollView isList scrollEventThrottle={0.0001} {...props} />
);
