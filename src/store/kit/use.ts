import {
  createContext,
  useCallback,
  useContext,
  useEffectEvent,
  useLayoutEffect,
  useMemo,
  useRef,
  useSyncExternalStore,
} from 'react';
import { shallowEqual } from '@/utils/shallowEqual';
import type { AppStore } from '..';
import { segments, valueAt } from './forms';
import type { FormPath, RootState } from './types';

export const StoreContext = createContext<AppStore | null>(null);
export const useAppStore = () => useContext(StoreContext)!;

/** A screen that can't be seen doesn't render store changes until it is visible again. Its watchers still run. */
export interface Sight {
  isHidden: () => boolean;
  onSeen: (draw: () => void) => () => void;
}
export const SightContext = createContext<Sight>({ isHidden: () => false, onSeen: () => () => {} });

/**
 * Selects from the state, and renders again only when the result changes, so select only what you show: `useStore(({
 * event }) => only(event.formData, 'isGame', 'season'))`.
 */
export function useStore<T>(pick: (state: RootState) => T): T {
  const { getState, subscribeKey, unsubscribeKey } = useAppStore();
  const sight = useContext(SightContext);
  const held = useRef<Reading<T>>({ value: undefined as T, keys: new Set() });
  // Subscribes only to the root keys that `pick` has read, so that other changes cost nothing.
  const subscribe = useCallback(
    (draw: () => void) => {
      const reading = held.current;
      const reader = () => {
        if (!sight.isHidden()) draw();
      };
      reading.follow = (key) => subscribeKey(key, reader);
      reading.keys.forEach(reading.follow);
      const unsee = sight.onSeen(draw);
      return () => {
        unsee();
        reading.follow = undefined;
        for (const key of reading.keys) unsubscribeKey(key, reader);
      };
    },
    [subscribeKey, unsubscribeKey, sight],
  );
  return useSyncExternalStore(subscribe, () => {
    const value = pick(noting(held.current, getState()));
    if (!shallowEqual(held.current.value, value)) held.current.value = value;
    return held.current.value;
  });
}

interface Reading<T> {
  value: T;
  keys: Set<string>;
  /** Set while the component is subscribed. */
  follow?: (key: string) => void;
}

/** A proxy of the state that records which root keys are read. */
const noting = <T extends object>({ keys, follow }: Reading<unknown>, record: T) =>
  new Proxy(record, {
    get(_, key) {
      if (!keys.has(key as string)) {
        keys.add(key as string);
        follow?.(key as string);
      }
      return record[key as keyof T];
    },
  });

export const only = <T extends object, K extends keyof T>(of: T, ...fields: K[]) =>
  Object.fromEntries(fields.map((field) => [field, of[field]])) as Pick<T, K>;

/** The value at a form's path, and its setter. The field components check the path's type. */
export function useField<T>(path: string): [T, (value: T) => void] {
  const { actions } = useAppStore();
  const keys = useMemo(() => segments(path), [path]);
  const value = useStore((state) => valueAt(state, keys) as T);
  const write = useCallback((next: T) => void actions.change(path as FormPath, next), [actions, path]);
  return [value, write];
}

/** Runs `react` whenever `flag` turns true, even if the next dispatch lowers it again before a render. */
export function useTurnedTrue(flag: (state: RootState) => unknown, react: (state: RootState) => void) {
  const { watch } = useAppStore();
  const look = useEffectEvent((before: RootState, after: RootState) => {
    if (!flag(before) && flag(after)) react(after);
  });
  useLayoutEffect(() => watch((before, after) => look(before, after)), [watch]);
}
