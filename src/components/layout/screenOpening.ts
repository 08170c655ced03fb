// What a new screen may leave for later, so that it opens at once.
import { startTransition, useEffect, useState } from 'react';

const SLIDE_IN_MS = 350;

type Callback = () => void;

/**
 * Components that appear together also end their wait together, in one transition. React would render one transition
 * for each of them after the other.
 */
function createGroupedWait(wait: (then: Callback) => unknown) {
  let group: Set<Callback> | undefined;
  function startGroup() {
    const callbacks = new Set<Callback>();
    wait(() =>
      startTransition(() => {
        for (const callback of callbacks) callback();
      }),
    );
    queueMicrotask(() => {
      group = undefined;
    });
    return callbacks;
  }
  return (callback: Callback) => {
    group ??= startGroup();
    const joined = group.add(callback);
    return () => {
      joined.delete(callback);
    };
  };
}

function useHasWaited(wait: ReturnType<typeof createGroupedWait>) {
  const [hasWaited, setWaited] = useState(false);
  useEffect(() => wait(() => setWaited(true)), [wait]);
  return hasWaited;
}

const waitForFrame = createGroupedWait((then) => requestAnimationFrame(then));
const waitForSlideIn = createGroupedWait((then) => setTimeout(then, SLIDE_IN_MS));

/** False in the first frame: what takes long to render can wait for the next one. */
export const useHasPainted = () => useHasWaited(waitForFrame);
/** False while a new screen slides in: what is out of sight until then can wait. */
export const useHasSlidIn = () => useHasWaited(waitForSlideIn);
