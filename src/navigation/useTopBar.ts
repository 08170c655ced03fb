import { createContext, useContext, useLayoutEffect, useRef } from 'react';
import type { TextKey } from '@/i18n/t';

export type BarIcon =
  // For a screen whose `onPressBack` closes only a part of it. It also turns off the swipe back on iOS.
  | 'back'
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

export interface TopBarOptions {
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
export interface TopBarHandlers {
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
export interface TopBarSetter {
  set: (handlersRef: { readonly current: TopBarHandlers }, bar: TopBarOptions) => void;
  unset: (handlersRef: { readonly current: TopBarHandlers }) => void;
}
export const TopBarContext = createContext<TopBarSetter>({ set: () => {}, unset: () => {} });

/**
 * Sets the screen's top bar: `useTopBar({ right: [{ text: 'saveNavButton' }], onPressAction: save })`. What is left out
 * keeps the route's screen options. Several components of a screen may call it; each one's settings end when it
 * unmounts.
 */
export function useTopBar({
  title,
  left,
  right,
  hidden,
  isBlack,
  noTabs,
  ...handlers
}: TopBarOptions & TopBarHandlers) {
  const bar = useContext(TopBarContext);
  const handlersRef = useRef<TopBarHandlers>({});
  const optionsJson = JSON.stringify({ title, left, right, hidden, isBlack, noTabs });
  useLayoutEffect(() => {
    handlersRef.current = handlers;
  });
  const hasAction = !!handlers.onPressAction;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the bar looks for the handler
  useLayoutEffect(() => bar.set(handlersRef, JSON.parse(optionsJson)), [bar, optionsJson, hasAction]);
  useLayoutEffect(() => () => bar.unset(handlersRef), [bar]);
}
