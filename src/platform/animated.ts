/** By this name, as a default import doesn't: the animations are loaded when the first of them is drawn. */
export { default as Animated } from 'react-native-reanimated';
