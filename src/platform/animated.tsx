// All animations are imported from here, because browsers get a smaller implementation: animated.web.tsx.
export type { SharedValue } from 'react-native-reanimated';
/** A named export keeps the require inline, so the package loads only when the first animation renders. */
export {
  BounceIn,
  default as Animated,
  useAnimatedStyle,
  /** For styles with keyframes, which don't follow the system's setting by themselves. */
  useReducedMotion,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
export { scheduleOnRN } from 'react-native-worklets';
