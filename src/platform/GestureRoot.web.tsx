/** Browsers need no root view, which keeps the gesture code out of the first bundle. */
export { View as GestureRoot } from 'react-native';
