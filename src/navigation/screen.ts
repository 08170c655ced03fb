import type { ReactNode } from 'react';
import type { Actions, RootState } from '@/store/kit/types';
import type { PlainRoute, Route, RouteArgs, RouteKey, RouteParams, TabRoute } from './routes';
import type { ComponentName, ParamsArgs } from './screenParams';

type OpenRoute = <const T extends RouteKey>(target: T, ...params: RouteArgs<T>) => Promise<void>;
type OpenOverlay = <C extends ComponentName>(component: C, ...params: ParamsArgs<C>) => Promise<void>;

/** Moves between screens. A second call of the same operation within 300 ms is dropped. */
export interface Navigator {
  push: OpenRoute;
  pop: () => Promise<void>;
  popToTop: () => Promise<void>;
  /** Goes back `count` screens, closing modals on the way. */
  popN: (count: number) => Promise<void>;
  /** Goes back to the topmost screen of that route, closing the modals above it. */
  popToRoute: (target: RouteKey) => Promise<void>;
  /** Shows a tab's first screen, with the screens `above` pushed onto it. */
  resetTo: (tab: TabRoute, above?: readonly PlainRoute[]) => Promise<void>;
  /** The routes from the tab's root to the top. */
  getCurrentRoutes: () => readonly Route[];
  /** False while another screen covers this one. */
  isInView: () => boolean;
  /** The navigator of whichever screen is in view. A screen that has closed itself opens the next one with it. */
  ofScreenInView: () => Navigator;
  showModal: OpenRoute;
  /** Opens a sheet by its component's name. */
  showBottomModal: OpenOverlay;
  /** Closes the screen's modal. Called by a sheet or menu, it closes that. */
  dismissModal: () => Promise<void>;
  showOverlay: OpenOverlay;
  /** Closes the sheet or menu that calls it. Called by a screen, it closes the topmost one. */
  dismissOverlay: () => Promise<void>;
  dismissAllOverlays: () => Promise<void>;
  /** Opens the side menu, which only a tab's first screen has. */
  openDrawer: () => Promise<void>;
  closeDrawer: () => Promise<void>;
}

export interface ScreenProps<Params extends RouteParams = object> {
  actions: Actions;
  navigator: Navigator;
  getState: () => RootState;
  route: Route<Params>;
}

/** The screen props that an opener needs to load data and navigate. */
export type ScreenContext = Pick<ScreenProps, 'actions' | 'navigator' | 'getState'>;

/** `Params` are the route's parameters. Whoever opens the screen must give them. */
export interface Screen<Params extends RouteParams = object> {
  (props: ScreenProps<Params>): ReactNode;
  /**
   * Runs before the screen first renders, to put the store into the state in which it begins: a form for a new record is
   * empty, a search starts afresh. Doesn't run if a form opens with what was typed.
   */
  prepare?(props: ScreenProps<Params>): unknown;
}
