import { useEffect } from 'react';
import { afterPaint } from '@/utils/afterPaint';

/** Reports an impression. Each one counts, so the request must bypass caches. */
export function useImpression(url: string) {
  useEffect(
    () =>
      afterPaint(() => {
        fetch(url, { mode: 'no-cors', cache: 'reload', headers: { 'Cache-Control': 'no-cache' } }).catch(() => {});
      }),
    [url],
  );
}
