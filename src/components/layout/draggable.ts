// For elements that can be dragged and tapped. A `Pressable` would take the touch from the drag.
import { type AccessibilityActionInfo, Platform } from 'react-native';

/** Keeps a browser from scrolling the page under the finger, and from selecting text. */
export const draggable = { touchAction: 'none', userSelect: 'none', cursor: 'grab' } as object;

/** On iOS, which has `onAccessibilityTap`, this would be read out as an action called "activate". */
export const activation: AccessibilityActionInfo[] = Platform.OS === 'ios' ? [] : [{ name: 'activate' }];

/** Props that let a screen reader's double tap and the Enter key do what a tap does. */
export function tapProps(onPress: () => unknown) {
  const keyboard: object = { tabIndex: 0, onKeyDown: ({ key }: { key: string }) => key === 'Enter' && onPress() };
  return {
    accessible: true,
    role: 'button',
    accessibilityActions: activation,
    onAccessibilityAction: onPress,
    onAccessibilityTap: onPress,
    ...keyboard,
  } as const;
}
