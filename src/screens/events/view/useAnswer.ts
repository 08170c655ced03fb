import { useEffect, useRef } from 'react';
import { snackbar } from '@/components/ask';

/**
 * Gives a person's answer. One that the server refuses is told, with a way to give it again, until they answer anew or
 * the page closes; what fails after that is told by the app itself.
 */
export function useAnswer() {
  const message = useRef(() => {});
  const isOpen = useRef(false);
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
      message.current();
    };
  }, []);
  return async function give(answer: () => Promise<boolean>, failure: () => string) {
    message.current();
    if ((await answer()) || !isOpen.current) return;
    message.current = snackbar(failure(), { action: { text: 'retry', run: () => give(answer, failure) } });
  };
}
