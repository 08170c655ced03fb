import { createContext, useContext, useRef, useState, useSyncExternalStore } from 'react';
import { shallowEqual } from '@/utils/shallowEqual';
import type { Host, HostState } from './createHost';
import { createNavigator } from './navigator';

export const HostContext = createContext<Host | null>(null);
export const useHost = () => useContext(HostContext)!;

/** A navigator for components outside any screen, such as the side menu. It acts on the screen in view. */
export function useNavigator() {
  const host = useHost();
  return useState(() => createNavigator(host))[0];
}

/** Selects from the host's state, and renders again only when the result changes. */
export function useHostState<T>(pick: (state: HostState) => T): T {
  const { get, watch } = useHost();
  const last = useRef<{ value: T }>(null);
  return useSyncExternalStore(watch, () => {
    const value = pick(get());
    if (!last.current || !shallowEqual(last.current.value, value)) last.current = { value };
    return last.current.value;
  });
}
