import type { BarOfScreen, BarPresses, TopBar } from '@/screens/kit/topBar';
import { createEmitter } from '@/utils/observable';

/** A screen's top bar: the route's options, overridden by the screen's `useTopBar` calls. */
export interface Bar extends BarOfScreen {
  get: () => TopBar;
  watch: (draw: () => void) => () => void;
  /** The screen's handler of this name, if it has one. */
  pressOf: (name: keyof BarPresses) => (() => unknown) | undefined;
}

export function createBar(look: TopBar): Bar {
  const parts = new Map<{ readonly current: BarPresses }, TopBar>();
  const changes = createEmitter();
  let shown = look;
  const draw = () => {
    shown = Object.assign({}, look, ...parts.values());
    changes.emit();
  };
  return {
    get: () => shown,
    watch: changes.subscribe,
    say(part, bar) {
      parts.set(part, bar);
      draw();
    },
    unsay(part) {
      parts.delete(part);
      draw();
    },
    pressOf: (name) => [...parts.keys()].findLast(({ current }) => current[name])?.current[name],
  };
}
