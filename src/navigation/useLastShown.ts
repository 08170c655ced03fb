import { useContext, useEffect, useState } from 'react';
import { FormHostContext } from './useOwnForm';

/**
 * What a form needs beside its input: the value `now`, or the last one if somebody else has deleted it since. So what was
 * typed stays in view, and is there again if "Edit" opens the form anew. `name` tells it from the screen's others.
 *
 * With `onlyIfTyped`, it isn't kept for an untouched form: that says that the record is gone, so that nobody types in vain.
 */
export function useLastShown<T>(name: string, now: T | undefined, { onlyIfTyped = false } = {}): T | undefined {
  const { isRestored, lastShown, watchEdits } = useContext(FormHostContext)!;
  const [last, setLast] = useState(() => lastShown.get(name) as T | undefined);
  const [getEdits] = useState(watchEdits);
  if (now !== undefined && now !== last) setLast(() => now);
  useEffect(() => void lastShown.set(name, last), [lastShown, name, last]);
  const isNeeded = !onlyIfTyped || isRestored() || getEdits() !== 'nothing';
  return now ?? (isNeeded ? last : undefined);
}
