import { createContext, type ReactNode, useContext, useEffect } from 'react';
import type { ScreenProps } from './screen';
import type { ComponentName, PlainComponent } from './screenParams';

interface EmbeddedProps extends ScreenProps {
  /** As the screen table names it. */
  component: PlainComponent;
}

/** The screen table, as the host lets screens use it. */
interface Others {
  Screen: (props: EmbeddedProps) => ReactNode;
  load: (component: string) => unknown;
}
export const OthersContext = createContext<Others>({ Screen: () => null, load: () => {} });

/** Another feature's screen, as a part of this one. */
export function Embedded(props: EmbeddedProps) {
  const { Screen } = useContext(OthersContext);
  return <Screen {...props} />;
}

const AT_REST = 1000;

/** Loads a screen that people are likely to open from this one, once this one has been drawn. */
export function useSoon(component: ComponentName) {
  const { load } = useContext(OthersContext);
  useEffect(() => {
    const timer = setTimeout(load, AT_REST, component);
    return () => clearTimeout(timer);
  }, [load, component]);
}
