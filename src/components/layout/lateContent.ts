import { createContext, useContext, useLayoutEffect, useRef, useState } from 'react';

/** Makes the screen ignore taps for a moment. */
export const HoldTapsContext = createContext(() => {});

/**
 * For a block that moves what stands below it when its own data arrives. Give it what it shows: whenever that changes, a
 * tap that was meant for what stood there a moment ago is ignored.
 */
export function useLateContent(content: string | number | boolean) {
  const holdTaps = useContext(HoldTapsContext);
  const shown = useRef(content);
  useLayoutEffect(() => {
    if (shown.current === content) return;
    shown.current = content;
    holdTaps();
  }, [content, holdTaps]);
}

/**
 * `useLateContent` for the keys of a list's rows. Those that come or go at its end leave the others in their places.
 * `search` is what the user has just typed: what it finds at once isn't late.
 */
export function useLateRows(keys: readonly (string | number)[], search = '') {
  const holdTaps = useContext(HoldTapsContext);
  const shown = useRef({ keys, search });
  useLayoutEffect(() => {
    const before = shown.current;
    shown.current = { keys, search };
    const hasMoved = before.keys.some((key, i) => i < keys.length && key !== keys[i]);
    if (hasMoved && search === before.search) holdTaps();
  }, [keys, search, holdTaps]);
}

/** For so long after a page has opened, nobody has aimed at anything on it. */
export const OPENING_MS = 400;

/**
 * Whether a block's data came when the user may have aimed at what stands in its place. Then the block's place is below
 * what is in view.
 */
export function useIsLate(isKnown: boolean) {
  const [openedAt] = useState(Date.now);
  const [isLate, setLate] = useState<boolean>();
  if (isKnown && isLate === undefined) setLate(Date.now() - openedAt > OPENING_MS);
  return !!isLate;
}
