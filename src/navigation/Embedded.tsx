import { createContext, type ReactNode, useContext, useEffect } from 'react';
import type { ScreenProps } from './screen';
import type { ComponentName, PlainComponent } from './screenParams';

interface EmbeddedProps extends ScreenProps {
  /** The screen's name in the screen table. */
  component: PlainComponent;
}

/** Lets screens render and preload other screens without importing their features. */
interface ScreenLoader {
  Screen: (props: EmbeddedProps) => ReactNode;
  load: (component: ComponentName) => unknown;
}
export const ScreenLoaderContext = createContext<ScreenLoader>({ Screen: () => null, load: () => {} });

/** Renders another feature's screen inside this one. */
export function Embedded(props: EmbeddedProps) {
  const { Screen } = useContext(ScreenLoaderContext);
  return <Screen {...props} />;
}

const PRELOAD_DELAY_MS = 1000;

/** Preloads a screen that is likely to be opened from this one, once this one has rendered. */
export function usePreload(component: ComponentName) {
  const { load } = useContext(ScreenLoaderContext);
  useEffect(() => {
    const timer = setTimeout(load, PRELOAD_DELAY_MS, component);
    return () => clearTimeout(timer);
  }, [load, component]);
}
