import { useEffect, useEffectEvent } from 'react';
import { appConstants } from '@/config/appConstants';
import { useIsFocused } from '@/navigation/focus';
import { useAppStore } from '@/store/kit/hooks';
import { reload } from '@/store/kit/reload';

/** While the screen is in view, `refresh` loads again and again what others may be entering for the same game. */
export function useOtherScorers(refresh: () => unknown, interval: number = appConstants.LIVE_SCORE_INTERVAL) {
  const { dispatch } = useAppStore();
  const isFocused = useIsFocused();
  const load = useEffectEvent(async () => dispatch(reload(refresh)));
  useEffect(() => {
    if (!isFocused) return;
    let timer: ReturnType<typeof setTimeout>;
    const schedule = () => {
      timer = setTimeout(() => void load().then(() => isOpen && schedule()), interval);
    };
    let isOpen = true;
    schedule();
    return () => {
      isOpen = false;
      clearTimeout(timer);
    };
  }, [isFocused, interval]);
}
