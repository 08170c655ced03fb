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
  // The tabs' own: they know themselves what they do.
  | 'drawer'
  | 'todos'
  | 'notifications'
  | 'chatRooms';
/** A text button is the screen's main action; the others are known by their icons. */
export type BarButton = BarIcon | { text: TextKey; disabled?: boolean };

export interface TopBar {
  title?: string;
  /** In place of the way back. */
  left?: readonly BarButton[];
  right?: readonly BarButton[];
  /** The screen fills the window. */
  hidden?: boolean;
  /** White on black, for media. */
  isBlack?: boolean;
  /** No tab bar below this screen. */
  noTabs?: boolean;
}

/** What a press in the top bar does. Without an `onPressClose` the close button closes the modal. */
export interface BarPresses {
  /** The text button; the team's logo too. */
  onPressAction?: () => unknown;
  onPressClose?: () => unknown;
  /** In place of going back, for the bar's arrow and the phone's own back button. */
  onPressBack?: () => unknown;
  onPressMenu?: () => unknown;
  onPressShare?: () => unknown;
  onPressSearch?: () => unknown;
  onPressSettings?: () => unknown;
  onPressHelp?: () => unknown;
  onPressDownload?: () => unknown;
}

/** The bar of the screen that stands in this context; the host gives it. */
export interface BarOfScreen {
  say: (part: { readonly current: BarPresses }, bar: TopBar) => void;
  unsay: (part: { readonly current: BarPresses }) => void;
}
export const BarContext = createContext<BarOfScreen>({ say: () => {}, unsay: () => {} });

/**
 * Says what the screen's top bar shows and does. What is left out stays as the route's look has it:
 *   useTopBar({ right: canSave ? [{ text: 'saveNavButton' }] : [], onPressAction: save });
 * Each part of a screen may say its own; what it said goes with it.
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
