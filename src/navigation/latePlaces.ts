// Where a block stands whose own data may come late: while a page opens, it never moves what the user may be aiming at.
import { useContext, useEffect, useLayoutEffect, useState } from 'react';
import { AppState } from 'react-native';
import { HoldTapsContext } from '@/components/layout/lateContent';
import { useOnFocus } from './focus';

/** For so long a page that opens may wait for what decides the places of its blocks. */
export const OPENING_MS = 400;

/**
 * Whether a page that opens should wait before it draws its blocks: until it `canOpen`, and then a moment longer if what
 * decides their places `isLoading`.
 */
export function useIsOpening(isLoading: boolean, canOpen = true) {
  const [isOpen, setOpen] = useState(false);
  useEffect(() => {
    if (!canOpen) return;
    const timer = setTimeout(setOpen, OPENING_MS, true);
    return () => clearTimeout(timer);
  }, [canOpen]);
  const isReady = canOpen && !isLoading;
  if (isReady && !isOpen) setOpen(true);
  return !isOpen && !isReady;
}

/** The value from when the page came into view. */
export function useFirstSeen<T>(value: T): T {
  const [seen, setSeen] = useState<{ value: T }>();
  useOnFocus(() => setSeen(undefined));
  if (!seen) setSeen({ value });
  return seen ? seen.value : value;
}

/**
 * Whether a block wasn't there yet when the page came into view. Then it stands below what is in view, or waits until the
 * page comes into view again.
 */
export const useIsLate = (isThere: boolean) => !useFirstSeen(isThere);

/**
 * The keys of several such blocks, in the order in which to draw them. While a page opens, each late one stands below the
 * others. Once the user has refreshed the page or come back to it or to the app, what is new takes its usual place, as in a
 * list.
 */
export function useSteadyOrder<Key extends string>(keys: readonly Key[], isRefreshing = false): readonly Key[] {
  const holdTaps = useContext(HoldTapsContext);
  const [order, setOrder] = useState(keys);
  const [visits, setVisits] = useState(0);
  useOnFocus(() => setVisits(visits + 1));
  useEffect(() => {
    const appState = AppState.addEventListener('change', (state) => state === 'background' && setVisits(2));
    return () => appState.remove();
  }, []);
  if (isRefreshing && visits < 2) setVisits(2);
  const next = visits < 2 ? [...new Set([...order, ...keys])] : keys;
  useLayoutEffect(() => {
    if (next.join() === order.join()) return;
    if (order.some((key, i) => key !== next[i])) holdTaps();
    setOrder(next);
  });
  return next;
}
