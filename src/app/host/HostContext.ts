import { createContext, useContext, useRef, useState, useSyncExternalStore } from 'react';
import { shallowEqual } from '@/utils/shallowEqual';
import type { Host, Shown } from './createHost';
import { navigatorOf } from './navigator';

export const HostContext = createContext<Host | null>(null);
export const useHost = () => useContext(HostContext)!;

/** A navigator for components outside any screen, such as the side menu. It acts on the screen in view. */
export function useNavigator() {
  const host = useHost();
  return useState(() => navigatorOf(host))[0];
}

/** Selects from the host's state, and renders again only when the result changes. */
export function useShown<T>(pick: (shown: Shown) => T): T {
  const { get, watch } = useHost();
  const held = useRef<{ value: T }>(null);
  return useSyncExternalStore(watch, () => {
    const value = pick(get());
    if (!held.current || !shallowEqual(held.current.value, value)) held.current = { value };
    return held.current.value;
  });
}
