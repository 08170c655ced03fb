import { useRef, useState } from 'react';

/** Runs one task at a time: `run` does nothing while the last one is under way. */
export function useBusy() {
  const [isBusy, setBusy] = useState(false);
  const isRunning = useRef(false);
  async function run(task: () => unknown) {
    if (isRunning.current) return;
    isRunning.current = true;
    setBusy(true);
    try {
      await task();
    } finally {
      isRunning.current = false;
      setBusy(false);
    }
  }
  return [isBusy, run] as const;
}
