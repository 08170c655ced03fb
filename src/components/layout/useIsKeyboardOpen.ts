/*
 * Keeps a boolean in step with the keyboard's show and hide events, starting from its state at
 * mount, and removes both listeners on unmount.
 */
import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';

/** Whether the phone shows its keyboard. Browsers don't tell. */
export function useIsKeyboardOpen() {
  const [isOpen, setOpen] = useState(() => Keyboard.isVisible());
  useEffect(() => {
    const listeners = [
      Keyboard.addListener('keyboardDidShow', () => setOpen(true)),
      Keyboard.addListener('keyboardDidHide', () => setOpen(false)),
    ];
    return () => listeners.forEach((it) => void it.remove());
  }, []);
  return isOpen;
}
