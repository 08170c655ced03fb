import { createContext, type ReactNode, useContext, useEffect } from 'react';
import type { ScreenProps } from './screen';
import type { ComponentName, PlainComponent } from './screenParams';

interface EmbeddedProps extends ScreenProps {
  /** Its name in the screen table. */
  component: PlainComponent;
}

/** Lets screens render and preload other screens without importing their features. */
interface Others {
  Screen: (props: EmbeddedProps) => ReactNode;
  load: (component: string) => unknown;
}
export const OthersContext = createContext<Others>({ Screen: () => null, load: () => {} });

/** Renders another feature's screen inside this one. */
export function Embedded(props: EmbeddedProps) {
  const { Screen } = useContext(OthersContext);
  return <Screen {...props} />;
}

const AT_REST = 1000;

/** Preloads a screen that is likely to be opened from this one, once this one has rendered. */
export function useSoon(component: ComponentName) {
  const { load } = useContext(OthersContext);
  useEffect(() => {
    const timer = setTimeout(load, AT_REST, component);
    return () => clearTimeout(timer);
  }, [load, component]);
}
