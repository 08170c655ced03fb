import { createContext, type ReactNode, useContext } from 'react';
import type { ScreenProps } from './screen';

interface EmbeddedProps extends ScreenProps {
  /** As the screen table names it. */
  component: string;
}

/** Draws a screen by its name; the host gives it. */
export const EmbedContext = createContext<(props: EmbeddedProps) => ReactNode>(() => null);

/** Another feature's screen, as a part of this one. */
export function Embedded(props: EmbeddedProps) {
  const Screen = useContext(EmbedContext);
  return <Screen {...props} />;
}
