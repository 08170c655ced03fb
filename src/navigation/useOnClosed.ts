import { useContext, useEffect, useEffectEvent } from 'react';
import { FormHostContext } from './useOwnForm';

/**
 * For a form that clears its fields: runs `clear` once the screen has closed. The cleanup of an effect would be too early
 * after a swipe: the screen unmounts before the app has kept what was typed.
 */
export function useOnClosed(clear: () => unknown) {
  const { whenClosed } = useContext(FormHostContext)!;
  const onClosed = useEffectEvent(clear);
  useEffect(() => whenClosed(() => onClosed()), [whenClosed]);
}
