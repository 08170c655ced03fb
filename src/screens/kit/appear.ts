import { createContext, useContext, useEffect, useEffectEvent } from 'react';
import { storage } from '@/api/storage';
import { promptLater } from '@/utils/promptLater';

/** Tells whenever the screen in this context comes into view; the host gives it. */
export const AppearContext = createContext<(react: () => void) => () => void>(() => () => {});

/** Runs `react` each time the screen comes into view: when it opens, and when what lay over it has gone. */
export function useAppears(react: () => unknown) {
  const onAppear = useContext(AppearContext);
  const appear = useEffectEvent(() => void react());
  useEffect(() => onAppear(() => appear()), [onAppear]);
}

/** Opens a feature's welcome on the first visit with this phone: `useWelcome('WELCOME_EVENTS', () => navigator.showModal(…))`. */
export function useWelcome(key: string, open: () => unknown) {
  useAppears(async () => {
    if (await storage.get(key)) return;
    promptLater(700, () => {
      open();
      void storage.save(key, 1);
    });
  });
}
