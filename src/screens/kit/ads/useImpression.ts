import { useEffect } from 'react';

/** Counts that an ad has been shown. Each showing counts, so no cache may answer. */
export function useImpression(url: string) {
  useEffect(() => {
    fetch(url, { mode: 'no-cors', cache: 'reload', headers: { 'Cache-Control': 'no-cache' } }).catch(() => {});
  }, [url]);
}
