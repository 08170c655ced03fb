import { createContext, useContext, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { storage } from '@/api/storage';
import { schedulePrompt } from '@/utils/schedulePrompt';

export interface FocusHandlers {
  /** The screen has come into view. */
  onFocus?: () => void;
  /** The screen has left the view, or a sheet or menu has opened over it. */
  onBlur?: () => void;
  /** The last sheet or menu over the screen has closed. */
  onOverlaysClosed?: () => void;
}
/** Provided by the navigation host. */
export const FocusContext = createContext<(handlers: FocusHandlers) => () => void>(() => () => {});

/** Runs `handler` each time the screen comes into view: when it opens, and when the screen above it closes. */
export function useOnFocus(handler: () => unknown) {
  const subscribe = useContext(FocusContext);
  const handleFocus = useEffectEvent(() => void handler());
  useEffect(() => subscribe({ onFocus: () => handleFocus() }), [subscribe]);
}

/** Runs `handler` before the screen is first seen. That is later if it was opened again beneath others. */
export function useOnFirstFocus(handler: () => unknown) {
  const subscribe = useContext(FocusContext);
  const hasRun = useRef(false);
  const handleFocus = useEffectEvent(() => {
    if (hasRun.current) return;
    hasRun.current = true;
    void handler();
  });
  useLayoutEffect(() => subscribe({ onFocus: () => handleFocus() }), [subscribe]);
}

/** Runs `handler` each time another screen, a sheet or a menu covers the screen. */
export function useOnBlur(handler: () => unknown) {
  const subscribe = useContext(FocusContext);
  const handleBlur = useEffectEvent(() => void handler());
  useEffect(() => subscribe({ onBlur: () => handleBlur() }), [subscribe]);
}

/** Runs `handler` each time the last sheet or menu over the screen closes. The screen has kept the focus meanwhile. */
export function useOnOverlaysClosed(handler: () => unknown) {
  const subscribe = useContext(FocusContext);
  const handleClose = useEffectEvent(() => void handler());
  useEffect(() => subscribe({ onOverlaysClosed: () => handleClose() }), [subscribe]);
}

/** Whether the screen is in view, with no sheet or menu over it. */
export function useIsFocused() {
  const [isFocused, setFocused] = useState(true);
  useOnFocus(() => setFocused(true));
  useOnOverlaysClosed(() => setFocused(true));
  useOnBlur(() => setFocused(false));
  return isFocused;
}

/** Opens a feature's welcome slides on the first visit from this device. `key` is their storage key. */
export function useWelcome(key: string, open: () => unknown) {
  const isFocused = useRef(false);
  useOnBlur(() => {
    isFocused.current = false;
  });
  useOnFocus(async () => {
    isFocused.current = true;
    if (await storage.get(key)) return;
    schedulePrompt(700, () => {
      if (!isFocused.current) return; // they are shown at the next visit instead
      open();
      void storage.save(key, 1);
    });
  });
}
