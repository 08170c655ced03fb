import { useContext, useEffectEvent, useLayoutEffect } from 'react';
import { FormHostContext } from './useOwnForm';

/** Runs `prepare`, which empties the form for a new record, when its screen opens. Not if it opens with what was typed. */
export function useNewForm(prepare: () => unknown) {
  const { isRestored } = useContext(FormHostContext)!;
  const begin = useEffectEvent(() => isRestored || prepare());
  useLayoutEffect(() => void begin(), []);
}
