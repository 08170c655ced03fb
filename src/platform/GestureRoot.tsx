import type { ComponentProps } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { isStrayTap } from '@/utils/strayTaps';

const takeStrayTap = ({ timeStamp, nativeEvent: { pageX, pageY } }: GestureResponderEvent) =>
  isStrayTap(timeStamp, pageX, pageY);

/**
 * Gestures work only inside one of these. The app has one, and so does each overlay, since it is a window of its own. Stray taps
 * go no further.
 */
export const GestureRoot = (props: ComponentProps<typeof GestureHandlerRootView>) => (
  <GestureHandlerRootView onStartShouldSetResponderCapture={takeStrayTap} {...props} />
);
