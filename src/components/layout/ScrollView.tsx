import { type ComponentProps, useContext } from 'react';
// biome-ignore lint/style/noRestrictedImports: this is what replaces it
import { ScrollView as NativeScrollView, Platform } from 'react-native';
import { AreTapsHeldContext, HoldTapsContext, heldInBrowser, useHeldTaps } from './lateContent';

const untouchable = Platform.OS !== 'web' && ({ pointerEvents: 'none' } as const);

/**
 * React Native's. When something in it comes late and moves the rest, its content ignores taps for a moment. On phones the
 * scroll view itself takes the touches then, so that swipes still scroll.
 */
export function ScrollView({ contentContainerStyle, ...props }: ComponentProps<typeof NativeScrollView>) {
  const { isHeld, holdTaps } = useHeldTaps();
  const isHeldAround = useContext(AreTapsHeldContext);
  return (
    <HoldTapsContext value={holdTaps}>
      <NativeScrollView
        {...props}
        {...(isHeld && heldInBrowser)}
        contentContainerStyle={[contentContainerStyle, (isHeld || isHeldAround) && untouchable]}
      />
    </HoldTapsContext>
  );
}

/** The `renderScrollComponent` of a `FlashList`, which draws its rows as they come into view: it needs every scroll event. */
export const ListScrollView = (props: ComponentProps<typeof ScrollView>) => (
  <ScrollView scrollEventThrottle={0.0001} {...props} />
);
