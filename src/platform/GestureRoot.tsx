/** Phones follow gestures only below one of these: one lies round the app, one round each window of its own. */
export { GestureHandlerRootView as GestureRoot } from 'react-native-gesture-handler';
