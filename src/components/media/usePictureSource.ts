import { useEffect, useState } from 'react';

const LONGEST_WAIT_MS = 60_000;

/**
 * Lets a picture that has failed to load be tried again after 2, 4, 8 and more seconds. Until then, `source` is empty.
 * Without this, what a bad connection has kept from loading would stay blank while its page is open.
 */
export function usePictureSource(uri?: string) {
  const [last, setLast] = useState({ uri, failures: 0, isWaiting: false });
  const { failures, isWaiting } = last.uri === uri ? last : { failures: 0, isWaiting: false };
  useEffect(() => {
    if (!isWaiting) return;
    const retry = () => setLast({ uri, failures, isWaiting: false });
    const timer = setTimeout(retry, Math.min(1000 * 2 ** failures, LONGEST_WAIT_MS));
    return () => clearTimeout(timer);
  }, [uri, failures, isWaiting]);
  return {
    source: isWaiting ? undefined : uri,
    noteFailure: () => setLast({ uri, failures: failures + 1, isWaiting: true }),
  };
}
