import { useEffect, useState } from 'react';

/**
 * The promise's value, or undefined while it is pending. A rejection is thrown to the nearest error boundary.
 * Use this instead of `use`: React keeps a Suspense fallback on screen for 300 ms, however soon the promise settles.
 */
export function useAwaited<T>(promise: Promise<T> | undefined): T | undefined {
  const [value, setValue] = useState<T>();
  useEffect(() => {
    promise?.then(
      (result) => setValue(() => result),
      (error) =>
        setValue(() => {
          throw error;
        }),
    );
  }, [promise]);
  return value;
}
