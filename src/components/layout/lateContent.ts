import { createContext, useContext, useLayoutEffect, useRef } from 'react';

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
