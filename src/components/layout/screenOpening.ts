// What a new screen may leave for later, so that it opens at once.
import { startTransition, useEffect, useState } from 'react';

const SLIDE_IN_MS = 350;

const waitForFrame = (then: () => void) => {
  const frame = requestAnimationFrame(then);
  return () => cancelAnimationFrame(frame);
};
const waitForSlideIn = (then: () => void) => {
  const timer = setTimeout(then, SLIDE_IN_MS);
  return () => clearTimeout(timer);
};

function useHasWaited(wait: typeof waitForFrame) {
  const [hasWaited, setWaited] = useState(false);
  useEffect(() => wait(() => startTransition(() => setWaited(true))), [wait]);
  return hasWaited;
}

/** False in the first frame: what takes long to render can wait for the next one. */
export const useHasPainted = () => useHasWaited(waitForFrame);
/** False while a new screen slides in: what is out of sight until then can wait. */
export const useHasSlidIn = () => useHasWaited(waitForSlideIn);
