/**
 * Gestures work only inside one of these. The app has one, and so does each overlay, since it is a window of its own.
 */
export { GestureHandlerRootView as GestureRoot } from 'react-native-gesture-handler';
