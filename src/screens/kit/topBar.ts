import { createContext, useContext, useEffect, useLayoutEffect } from 'react';
import type { TextKey } from '@/i18n/t';

export type BarIcon = 'close' | 'kebabMenu' | 'share' | 'search' | 'settings' | 'help' | 'download';
/** A text button is the screen's main action; the others are known by their icons. */
export type BarButton = BarIcon | { text: TextKey; disabled?: boolean };

export interface TopBar {
  title?: string;
  left?: readonly BarButton[];
  right?: readonly BarButton[];
}

/** What a press in the top bar does. Without an `onPressClose` the close button closes the modal. */
export interface BarPresses {
  onPressAction?: () => unknown;
  onPressClose?: () => unknown;
  onPressMenu?: () => unknown;
  onPressShare?: () => unknown;
  onPressSearch?: () => unknown;
  onPressSettings?: () => unknown;
  onPressHelp?: () => unknown;
  onPressDownload?: () => unknown;
}

/** The bar of the screen that stands in this context; the host gives it. */
export interface BarOfScreen {
  show: (bar: TopBar) => void;
  presses: { current: BarPresses };
}
export const BarContext = createContext<BarOfScreen>({ show: () => {}, presses: { current: {} } });

/**
 * Says what the screen's top bar shows and does. What is left out stays as the route's look has it:
 *   useTopBar({ right: canSave ? [{ text: 'saveNavButton' }] : [], onPressAction: save });
 */
export function useTopBar({ title, left, right, ...presses }: TopBar & BarPresses) {
  const bar = useContext(BarContext);
  const look = JSON.stringify({ title, left, right });
  useLayoutEffect(() => bar.show(JSON.parse(look)), [bar, look]);
  // What one component of the screen says stands beside what another says.
  useEffect(() => {
    bar.presses.current = { ...bar.presses.current, ...presses };
  });
}
