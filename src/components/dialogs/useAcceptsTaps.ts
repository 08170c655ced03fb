import { useEffect, useState } from 'react';
import { appConstants } from '@/config/appConstants';

/** False just after `content` has changed, so that the second tap of a double tap doesn't land on what has come there. */
export function useAcceptsTaps(content: string | boolean) {
  const [settled, setSettled] = useState<typeof content>();
  useEffect(() => {
    const timer = setTimeout(setSettled, appConstants.DOUBLE_TAP_DELAY, content);
    return () => {
      clearTimeout(timer);
      setSettled(undefined);
    };
  }, [content]);
  return settled === content || !appConstants.DOUBLE_TAP_DELAY;
}
