import { useSyncExternalStore } from 'react';

/** A list of listeners. `subscribe` returns the function that unsubscribes. */
export function createEmitter<Args extends unknown[] = []>() {
  const listeners = new Set<(...args: Args) => unknown>();
  return {
    subscribe(listener: (...args: Args) => unknown) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    emit(...args: Args) {
      for (const listener of [...listeners]) listener(...args);
    },
  };
}

export interface Observable<T> {
  get: () => T;
  set: (value: T) => void;
  subscribe: (listener: () => unknown) => () => void;
}

/** A value outside React and the store that components can follow with `useObservable`. */
export function createObservable<T>(initial: T): Observable<T> {
  const { subscribe, emit } = createEmitter();
  let value = initial;
  return {
    get: () => value,
    set(next) {
      value = next;
      emit();
    },
    subscribe,
  };
}

export const useObservable = <T>({ subscribe, get }: Observable<T>) => useSyncExternalStore(subscribe, get, get);
