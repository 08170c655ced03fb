// Where a block stands whose own data may come late: it never moves what the user may be aiming at.
import { useEffect, useState } from 'react';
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

/** The keys of several such blocks, in the order in which to draw them: each late one stands below the others. */
export function useSteadyOrder<Key extends string>(keys: readonly Key[]): readonly Key[] {
  const [order, setOrder] = useState<readonly Key[]>([]);
  useOnFocus(() => setOrder([]));
  const late = keys.filter((key) => !order.includes(key));
  if (!late.length) return order;
  const next = [...order, ...late];
  setOrder(next);
  return next;
}
