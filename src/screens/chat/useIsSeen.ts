import { useEffect, useState } from 'react';
import { AppState } from 'react-native';
import { useOnBlur, useOnFocus } from '@/navigation/focus';
import type { Navigator } from '@/navigation/screen';

/** Whether the user can see the screen: no other screen covers it, and the app isn't in the background. */
export function useIsSeen(navigator: Navigator) {
  const check = () => navigator.isInView() && AppState.currentState !== 'background';
  const [isSeen, setSeen] = useState(check);
  const update = () => setSeen(check());
  useOnFocus(update);
  useOnBlur(update);
  useEffect(() => {
    const subscription = AppState.addEventListener('change', update);
    return () => subscription.remove();
  });
  return isSeen;
}
