import { useContext, useEffect, useState } from 'react';
import { FormHostContext } from './useOwnForm';

/**
 * What a form needs beside its input: the value `now`, or the last one if somebody else has deleted it since. So what was
 * typed stays in view, and is there again if "Edit" opens the form anew. `name` tells it from the screen's others.
 */
export function useLastShown<T>(name: string, now: T | undefined): T | undefined {
  const { lastShown } = useContext(FormHostContext)!;
  const [last, setLast] = useState(() => lastShown.get(name) as T | undefined);
  if (now !== undefined && now !== last) setLast(() => now);
  useEffect(() => void lastShown.set(name, last), [lastShown, name, last]);
  return now ?? last;
}
