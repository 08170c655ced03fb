import type { ComponentRef } from 'react';
import type { View } from 'react-native';

// The systems do both by themselves.
export const listenToKeyboard = () => () => {};
export const useScreenFocus = (_isCovered: boolean): React.RefObject<ComponentRef<typeof View> | null> | undefined =>
  undefined;
