import { useContext } from 'react';
import { FormHostContext } from './useOwnForm';

/**
 * For a question about what others may just have entered: returns a function that covers the screen while `read` finds out, and
 * then passes that on to `ask`, unless the user has left. `read` is to end after some seconds also without an answer.
 */
export function useLook() {
  const { isInView, setCover } = useContext(FormHostContext)!;
  return async <Found>(read: () => Promise<Found>, ask: (found: Found) => unknown) => {
    setCover('looking');
    const found = await read().finally(() => setCover(undefined));
    if (isInView()) ask(found);
  };
}
