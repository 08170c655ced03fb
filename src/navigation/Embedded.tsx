import { createContext, type ReactNode, useContext, useEffect } from 'react';
import type { Route } from './routes';
import type { ScreenContext, ScreenProps } from './screen';
import type { ComponentName, ParamsOf } from './screenParams';

interface EmbeddedProps<C extends ComponentName> extends ScreenContext {
  /** The screen's name in the screen table. */
  component: C;
  route: Route<ParamsOf<C>>;
}

/** Lets screens render and preload other screens without importing their features. */
interface ScreenLoader {
  Screen: (props: ScreenProps & { component: ComponentName }) => ReactNode;
  load: (component: ComponentName) => unknown;
}
export const ScreenLoaderContext = createContext<ScreenLoader>({ Screen: () => null, load: () => {} });

/** Renders another feature's screen inside this one. */
export function Embedded<C extends ComponentName>(props: EmbeddedProps<C>) {
  const { Screen } = useContext(ScreenLoaderContext);
  return <Screen {...props} />;
}

const PRELOAD_DELAY_MS = 1000;

/** Preloads a screen that is likely to be opened from this one, once this one has rendered. */
export function usePreload(component: ComponentName, delay = PRELOAD_DELAY_MS) {
  const { load } = useContext(ScreenLoaderContext);
  useEffect(() => {
    const timer = setTimeout(load, delay, component);
    return () => clearTimeout(timer);
  }, [load, component, delay]);
}
