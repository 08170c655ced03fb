import { createContext, useContext, useEffect, useEffectEvent, useRef } from 'react';
import { storage } from '@/api/storage';
import { promptLater } from '@/utils/promptLater';

export interface Appearance {
  /** The screen in this context comes into view. */
  appears: () => void;
  /** It leaves the view, or something comes over it. */
  leaves?: () => void;
}
/** Tells of it; the host gives it. */
export const AppearContext = createContext<(react: Appearance) => () => void>(() => () => {});

/** Runs `react` each time the screen comes into view: when it opens, and when what lay over it has gone. */
export function useAppears(react: () => unknown) {
  const onAppear = useContext(AppearContext);
  const appear = useEffectEvent(() => void react());
  useEffect(() => onAppear({ appears: () => appear() }), [onAppear]);
}

/** Runs `react` each time that another screen, a sheet or a menu takes the place of the screen. */
export function useLeaves(react: () => unknown) {
  const onAppear = useContext(AppearContext);
  const leave = useEffectEvent(() => void react());
  useEffect(() => onAppear({ appears: () => {}, leaves: () => leave() }), [onAppear]);
}

/** Opens a feature's welcome on the first visit with this phone: `useWelcome('WELCOME_EVENTS', () => navigator.showModal(…))`. */
export function useWelcome(key: string, open: () => unknown) {
  const isHere = useRef(false);
  useLeaves(() => {
    isHere.current = false;
  });
  useAppears(async () => {
    isHere.current = true;
    if (await storage.get(key)) return;
    promptLater(700, () => {
      if (!isHere.current) return; // the next visit is as good
      open();
      void storage.save(key, 1);
    });
  });
}
