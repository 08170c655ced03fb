import { createContext, useContext, useRef, useState, useSyncExternalStore } from 'react';
import { shallowEqual } from '@/utils/shallowEqual';
import type { Host, Shown } from './createHost';
import { navigatorOf } from './navigator';

export const HostContext = createContext<Host | null>(null);
export const useHost = () => useContext(HostContext)!;

/** Moves what is in view, for what stands around the screens. */
export function useNavigator() {
  const host = useHost();
  return useState(() => navigatorOf(host))[0];
}

/** What `pick` finds in what is shown; draws again only when that has changed. */
export function useShown<T>(pick: (shown: Shown) => T): T {
  const { get, watch } = useHost();
  const held = useRef<{ value: T }>(null);
  return useSyncExternalStore(watch, () => {
    const value = pick(get());
    if (!held.current || !shallowEqual(held.current.value, value)) held.current = { value };
    return held.current.value;
  });
}
