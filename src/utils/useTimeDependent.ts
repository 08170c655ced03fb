import { useSyncExternalStore } from 'react';
import { formatDay } from './dates';
import { createEmitter } from './observable';

/** Reports each minute, and that the user is back in the app, which phones keep in memory for days. */
export const clock = createEmitter();

/**
 * What `read` makes of the current time, also on a screen that stays open. Without it a component keeps what it made of
 * the time at first, because the compiler takes functions to give the same result for the same input.
 */
export const useTimeDependent = <T extends string | boolean>(read: () => T): T =>
  useSyncExternalStore(clock.subscribe, read);

export const useToday = () => useTimeDependent(() => formatDay(new Date()));
