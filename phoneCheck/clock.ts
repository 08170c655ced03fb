/*
 * Keeps a simulated time that moves only while `advance` runs. Timers wait in one map, and
 * `advance` alternates between letting promises settle and running the earliest due timer, so code
 * after an `await` can still add a timer that comes next. Work given to `waitFor` holds the time
 * still.
 */
import { setImmediate as drainPromises } from 'node:timers/promises';

interface Timer {
  at: number;
  callback: () => void;
  interval?: number;
}

const FRAME_MS = 16;

/** Fake timers for the phone. Time jumps from timer to timer, so waiting is free and a busy machine changes no result. */
export function createClock(onError: (error: unknown) => void, onTick: (elapsed: number) => void) {
  const timers = new Map<number, Timer>();
  const pendingWork: Promise<unknown>[] = [];
  let now = 0;
  let lastId = 0;

  function add(callback: () => void, delay = 0, interval?: number) {
    // A missing, zero or negative delay becomes 1 ms. A callback that keeps scheduling itself
    // therefore moves on in time, and `advance` reaches its end.
    timers.set(++lastId, { at: now + Math.max(delay || 0, 1), callback, interval });
    return lastId;
  }
  const clear = (id: number) => void timers.delete(id);

  function runNext(until: number): boolean {
    // The sort is stable and the map keeps its order, so timers due at the same time run in the
    // order they were added.
    const [id, timer] = [...timers].sort(([, a], [, b]) => a.at - b.at)[0] ?? [];
    if (!id || !timer || timer.at > until) return false;
    now = timer.at;
    onTick(now);
    // Done before the callback runs, so that an interval can clear itself from inside its
    // callback.
    if (timer.interval) timer.at += timer.interval;
    else clear(id);
    try {
      timer.callback();
    } catch (error) {
      onError(error);
    }
    return true;
  }

  return {
    now: () => now,
    after: (ms: number, callback: () => void) => add(callback, ms),
    /** The clock stops until this work outside the phone is done. */
    waitFor: (work: Promise<unknown>) => void pendingWork.push(work),
    async advance(ms: number) {
      const until = now + ms;
      do {
        await drainPromises();
        while (pendingWork.length) await pendingWork.shift()?.then(() => drainPromises());
      } while (runNext(until));
      // The last timer may have run earlier than `until`, or none at all.
      now = until;
    },
    globals: {
      setTimeout: (callback: (...args: unknown[]) => void, ms?: number, ...args: unknown[]) =>
        add(() => callback(...args), ms),
      setInterval: (callback: () => void, ms?: number) => add(callback, ms, ms || 1),
      requestAnimationFrame: (callback: (time: number) => void) => add(() => callback(now), FRAME_MS),
      clearTimeout: clear,
      clearInterval: clear,
      cancelAnimationFrame: clear,
      nativePerformanceNow: () => now,
    },
  };
}
export type Clock = ReturnType<typeof createClock>;
