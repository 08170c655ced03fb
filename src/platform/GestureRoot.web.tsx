/** Browsers need none: the gestures are loaded with the first screen that follows one. */
export { View as GestureRoot } from 'react-native';
