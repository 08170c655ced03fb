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
// biome-ignore lint/style/noRestrictedImports: only the store's type
import type { AppStore } from '..';
import { segments, valueAt } from './forms';
import type { FormPath, RootState } from './types';

export const StoreContext = createContext<AppStore | null>(null);
export const useAppStore = () => useContext(StoreContext)!;

/** A screen that can't be seen doesn't render store changes until it is visible again. Its watchers still run. */
export interface Visibility {
  isHidden: () => boolean;
  onVisible: (render: () => void) => () => void;
  /** Whether the user looks at it now. What has changed meanwhile on other screens is loaded once they get there. */
  isInView: () => boolean;
}
export const VisibilityContext = createContext<Visibility>({
  isHidden: () => false,
  onVisible: () => () => {},
  isInView: () => true,
});

/**
 * Selects from the state, and renders again only when the result changes, so select only what you show:
 * `useStore(({ event }) => only(event.formData, 'isGame', 'season'))`.
 */
export function useStore<T>(pick: (state: RootState) => T): T {
  const { freshness, getState, subscribeKey, unsubscribeKey } = useAppStore();
  const visibility = useContext(VisibilityContext);
  const selection = useRef<Selection<T>>({ value: undefined as T, keys: new Set() });
  // Subscribes only to the root keys that `pick` has read, so that other changes cost nothing.
  const subscribe = useCallback(
    (render: () => void) => {
      const current = selection.current;
      const listener = () => {
        if (!visibility.isHidden()) render();
      };
      current.subscribeTo = (key) => subscribeKey(key, listener, visibility.isInView);
      current.keys.forEach(current.subscribeTo);
      freshness.check();
      const unsubscribe = visibility.onVisible(render);
      return () => {
        unsubscribe();
        current.subscribeTo = undefined;
        for (const key of current.keys) unsubscribeKey(key, listener);
      };
    },
    [freshness, subscribeKey, unsubscribeKey, visibility],
  );
  return useSyncExternalStore(subscribe, () => {
    const value = pick(trackKeys(selection.current, getState()));
    if (!shallowEqual(selection.current.value, value)) selection.current.value = value;
    return selection.current.value;
  });
}

interface Selection<T> {
  value: T;
  keys: Set<string>;
  /** Set while the component is subscribed. */
  subscribeTo?: (key: string) => void;
}

/** A proxy of the state that records which root keys are read. */
const trackKeys = <T extends object>({ keys, subscribeTo }: Selection<unknown>, record: T) =>
  new Proxy(record, {
    get(_, key) {
      if (!keys.has(key as string)) {
        keys.add(key as string);
        subscribeTo?.(key as string);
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

/** Runs `handler` whenever `flag` turns true, even if the next dispatch lowers it again before a render. */
export function useTurnedTrue(flag: (state: RootState) => unknown, handler: (state: RootState) => void) {
  const { watch } = useAppStore();
  const onChange = useEffectEvent((before: RootState, after: RootState) => {
    if (!flag(before) && flag(after)) handler(after);
  });
  useLayoutEffect(() => watch((before, after) => onChange(before, after)), [watch]);
}
