// All gestures are imported from here, because browsers get a smaller implementation: gestures.web.tsx.
export {
  GestureDetector,
  usePanGesture,
  usePinchGesture,
  useSimultaneousGestures,
  useTapGesture,
} from 'react-native-gesture-handler';
