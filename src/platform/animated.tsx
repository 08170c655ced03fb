// All animations are imported from here, because browsers get a smaller implementation: animated.web.tsx.
export type { SharedValue } from 'react-native-reanimated';
/** A named export keeps the require inline, so the package loads only when something first uses it. */
export {
  BounceIn,
  default as Animated,
  useAnimatedStyle,
  /** For what doesn't follow the system's setting by itself, such as styles with keyframes. */
  useReducedMotion,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
export { scheduleOnRN } from 'react-native-worklets';
