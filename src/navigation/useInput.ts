import { useCallback, useContext, useState } from 'react';
import { isSame } from '@/store/kit/merge';
import { FormHostContext } from './useOwnForm';

type Change<T> = (next: T | ((now: T) => T)) => void;

/**
 * Like `useState`, for what the user types, ticks or picks on a screen and no store key holds. "Continue" opens the
 * screen with it again. `name` tells it from the screen's other inputs. The value is plain data. `take` puts the first value
 * back and returns the last one, so that a second tap has nothing to send.
 */
export function useInput<T>(name: string, first: T): [value: T, change: Change<T>, take: () => T] {
  const { getInput, setInput } = useContext(FormHostContext)!;
  const [initial] = useState(first);
  const [value, setValue] = useState(() => (getInput(name) as T | undefined) ?? initial);
  const change = useCallback<Change<T>>(
    (next) => {
      const now = (getInput(name) as T | undefined) ?? initial;
      const value = typeof next === 'function' ? (next as (now: T) => T)(now) : next;
      setInput(name, value, isSame(value, initial));
      setValue(() => value);
    },
    [getInput, setInput, name, initial],
  );
  const take = () => {
    const last = (getInput(name) as T | undefined) ?? initial;
    change(() => initial);
    return last;
  };
  return [value, change, take];
}
