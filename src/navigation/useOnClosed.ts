import { useContext, useEffect, useEffectEvent } from 'react';
import { FormHostContext } from './useOwnForm';

/**
 * For a form that clears its fields: runs `clear` once the screen has closed, but before the app puts back what a form
 * beneath holds in the same place. The cleanup of an effect would be too early after a swipe: the screen unmounts before
 * the app has kept what was typed.
 */
export function useOnClosed(clear: () => unknown) {
  const { onClosed } = useContext(FormHostContext)!;
  const run = useEffectEvent(clear);
  useEffect(() => onClosed(() => run()), [onClosed]);
}
