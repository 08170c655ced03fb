import { createContext, useContext, useEffect, useEffectEvent, useRef } from 'react';
import { storage } from '@/api/storage';
import { promptLater } from '@/utils/promptLater';

export interface Appearance {
  /** The screen has come into view. */
  appears?: () => void;
  /** The screen has left the view, or a sheet or menu has opened over it. */
  leaves?: () => void;
  /** The last sheet or menu over the screen has closed. */
  onOverlaysClosed?: () => void;
}
/** Provided by the navigation host. */
export const AppearContext = createContext<(react: Appearance) => () => void>(() => () => {});

/** Runs `react` each time the screen comes into view: when it opens, and when the screen above it closes. */
export function useAppears(react: () => unknown) {
  const onAppear = useContext(AppearContext);
  const appear = useEffectEvent(() => void react());
  useEffect(() => onAppear({ appears: () => appear() }), [onAppear]);
}

/** Runs `react` each time another screen, a sheet or a menu covers the screen. */
export function useLeaves(react: () => unknown) {
  const onAppear = useContext(AppearContext);
  const leave = useEffectEvent(() => void react());
  useEffect(() => onAppear({ leaves: () => leave() }), [onAppear]);
}

/** Runs `react` each time the last sheet or menu over the screen closes. The screen has kept the focus meanwhile. */
export function useOnOverlaysClosed(react: () => unknown) {
  const onAppear = useContext(AppearContext);
  const handleClose = useEffectEvent(() => void react());
  useEffect(() => onAppear({ onOverlaysClosed: () => handleClose() }), [onAppear]);
}

/** Opens a feature's welcome slides on the first visit from this device. `key` is their storage key. */
export function useWelcome(key: string, open: () => unknown) {
  const isHere = useRef(false);
  useLeaves(() => {
    isHere.current = false;
  });
  useAppears(async () => {
    isHere.current = true;
    if (await storage.get(key)) return;
    promptLater(700, () => {
      if (!isHere.current) return; // they are shown at the next visit instead
      open();
      void storage.save(key, 1);
    });
  });
}
