// Phones move views on a thread of their own. All animations of the app go through here: browsers have a small twin of it.
export type { SharedValue } from 'react-native-reanimated';
/** By this name, as a default import doesn't: the animations are loaded when the first of them is drawn. */
export { BounceIn, default as Animated, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
export { scheduleOnRN } from 'react-native-worklets';
