import { startTransition, useEffect, useState } from 'react';

const SLIDE_IN_MS = 350;

/** False while a new screen slides in. What is out of sight until then can wait, so that the screen opens at once. */
export function useHasSlidIn() {
  const [hasSlidIn, setSlidIn] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => startTransition(() => setSlidIn(true)), SLIDE_IN_MS);
    return () => clearTimeout(timer);
  }, []);
  return hasSlidIn;
}
