import type { TopBarHandlers, TopBarOptions, TopBarSetter } from '@/navigation/useTopBar';
import { createEmitter } from '@/utils/observable';

/** A screen's top bar: the route's options, overridden by the screen's `useTopBar` calls. */
export interface TopBarState extends TopBarSetter {
  get: () => TopBarOptions & { hasAction?: boolean };
  watch: (update: () => void) => () => void;
  /** The screen's handler of this name, if it has one. */
  handlerOf: (name: keyof TopBarHandlers) => (() => unknown) | undefined;
}

/** `false` and `''` draw the same bar as a missing option. */
const lookOf = (bar: TopBarOptions) => JSON.stringify(bar, (_, value) => value || undefined);

export function createTopBarState(defaults: TopBarOptions): TopBarState {
  const overrides = new Map<{ readonly current: TopBarHandlers }, TopBarOptions>();
  const changes = createEmitter();
  const handlerOf: TopBarState['handlerOf'] = (name) =>
    [...overrides.keys()].findLast(({ current }) => current[name])?.current[name];
  let merged: ReturnType<TopBarState['get']> = defaults;
  const update = () => {
    const next = Object.assign({}, defaults, ...overrides.values(), { hasAction: !!handlerOf('onPressAction') });
    if (lookOf(next) === lookOf(merged)) return; // most screens only add handlers
    merged = next;
    changes.emit();
  };
  return {
    get: () => merged,
    watch: changes.subscribe,
    set(handlersRef, bar) {
      overrides.set(handlersRef, bar);
      update();
    },
    unset(handlersRef) {
      overrides.delete(handlersRef);
      update();
    },
    handlerOf,
  };
}
