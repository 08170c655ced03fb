import { type ComponentRef, useEffect, useRef } from 'react';
import type { View } from 'react-native';

const PRESSED_BY_SPACE = '[role=switch], [role=checkbox], [role=radio], [role=tab]';

/** The space bar presses these controls, as it does in any web page. Otherwise it would scroll. */
export function listenToSpaceBar() {
  const press = (event: KeyboardEvent) => {
    const control = (event.target as HTMLElement).closest?.<HTMLElement>(PRESSED_BY_SPACE);
    if (event.key !== ' ' || control !== event.target) return;
    event.preventDefault();
    if (!event.repeat) control?.click();
  };
  document.addEventListener('keydown', press);
  return () => document.removeEventListener('keydown', press);
}

/**
 * Keeps the keyboard's place when screens change: on the title of a new one, and on what led away from one that is in view
 * again. Returns the ref of the screen's view.
 */
export function useScreenFocus(isCovered: boolean) {
  const view = useRef<ComponentRef<typeof View>>(null);
  const last = useRef<HTMLElement>(undefined);
  useEffect(() => {
    const screen = view.current as unknown as HTMLElement;
    const remember = ({ target }: FocusEvent) => {
      last.current = target as HTMLElement;
    };
    screen?.addEventListener('focusin', remember);
    return () => screen?.removeEventListener('focusin', remember);
  }, []);
  useEffect(() => {
    const screen = view.current as unknown as HTMLElement;
    if (isCovered || !screen || screen.contains(document.activeElement)) return;
    const isField = last.current?.matches('input, textarea'); // a phone would open its keyboard
    const title = screen.querySelector<HTMLElement>('[role=heading]');
    title?.setAttribute('tabindex', '-1');
    const target = last.current?.isConnected && !isField ? last.current : title;
    target?.focus({ preventScroll: true });
  }, [isCovered]);
  return view;
}
