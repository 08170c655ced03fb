import { createContext, useContext, useLayoutEffect, useRef } from 'react';
import type { TextKey } from '@/i18n/t';

export type BarIcon =
  | 'close'
  | 'kebabMenu'
  | 'meatballsMenu'
  | 'share'
  | 'download'
  | 'search'
  | 'settings'
  | 'help'
  | 'teamLogo'
  // These appear on the tabs' first screens and handle their own presses.
  | 'drawer'
  | 'todos'
  | 'notifications'
  | 'chatRooms';
/** An icon button, or a text button for the screen's main action. */
export type BarButton = BarIcon | { text: TextKey; disabled?: boolean };

export interface TopBar {
  title?: string;
  /** Replaces the back button. */
  left?: readonly BarButton[];
  right?: readonly BarButton[];
  /** No top bar: the screen fills the window. */
  hidden?: boolean;
  /** White on black, for media. */
  isBlack?: boolean;
  /** Hides the tab bar. */
  noTabs?: boolean;
}

/** The top bar's handlers. Without `onPressClose` the close button closes the modal. */
export interface BarPresses {
  /** For the text button and the team's logo. */
  onPressAction?: () => unknown;
  onPressClose?: () => unknown;
  /** Replaces going back, for both the back arrow and the hardware back button. */
  onPressBack?: () => unknown;
  onPressMenu?: () => unknown;
  onPressShare?: () => unknown;
  onPressSearch?: () => unknown;
  onPressSettings?: () => unknown;
  onPressHelp?: () => unknown;
  onPressDownload?: () => unknown;
}

/** Provided by the navigation host for each screen. */
export interface BarOfScreen {
  say: (part: { readonly current: BarPresses }, bar: TopBar) => void;
  unsay: (part: { readonly current: BarPresses }) => void;
}
export const BarContext = createContext<BarOfScreen>({ say: () => {}, unsay: () => {} });

/**
 * Sets the screen's top bar: `useTopBar({ right: [{ text: 'saveNavButton' }], onPressAction: save })`. What is left out
 * keeps the route's screen options. Several components of a screen may call it; each one's settings end when it
 * unmounts.
 */
export function useTopBar({ title, left, right, hidden, isBlack, noTabs, ...presses }: TopBar & BarPresses) {
  const bar = useContext(BarContext);
  const part = useRef<BarPresses>({});
  const look = JSON.stringify({ title, left, right, hidden, isBlack, noTabs });
  useLayoutEffect(() => {
    part.current = presses;
  });
  useLayoutEffect(() => bar.say(part, JSON.parse(look)), [bar, look]);
  useLayoutEffect(() => () => bar.unsay(part), [bar]);
}
