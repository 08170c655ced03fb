import type { ReactNode } from 'react';
import type { Actions, RootState } from '@/store/kit/types';
import type { PlainTarget, Route, RouteArgs, RouteKey, RouteTarget } from './routes';
import type { ComponentName, ParamsArgs } from './screenParams';

type OpenRoute = <const T extends RouteTarget>(target: T, ...params: RouteArgs<T>) => Promise<void>;
type OpenOverlay = <C extends ComponentName>(component: C, ...params: ParamsArgs<C>) => Promise<void>;

/** Moves between screens. A second call of the same operation within 300 ms is dropped. */
export interface Navigator {
  push: OpenRoute;
  pop: () => Promise<void>;
  popToTop: () => Promise<void>;
  /** Back by `count` screens, out of modals too. */
  popN: (count: number) => Promise<void>;
  /** Back to the topmost screen of that route, and out of the modals above it. */
  popToRoute: (target: RouteTarget) => Promise<void>;
  /** Shows the tab that the route belongs to, at its root or with further screens on it. */
  resetTo: (tab: RouteKey, above?: readonly PlainTarget[]) => Promise<void>;
  /** The routes from the tab's root to the top. */
  getCurrentRoutes: () => readonly { name: string }[];
  /** False while another screen covers this one. */
  isInView: () => boolean;
  showModal: OpenRoute;
  /** A sheet over the present screen, by the name of its component. */
  showBottomModal: OpenOverlay;
  /** Closes the modal that the screen stands in; a sheet or menu closes itself so too. */
  dismissModal: () => Promise<void>;
  showOverlay: OpenOverlay;
  /** Closes the sheet or menu that calls it; for a screen the last one that was opened over it. */
  dismissOverlay: () => Promise<void>;
  dismissAllOverlays: () => Promise<void>;
  /** The side menu, over the first screen of a tab. */
  openDrawer: () => Promise<void>;
  closeDrawer: () => Promise<void>;
}

export interface ScreenProps<Params = object> {
  actions: Actions;
  navigator: Navigator;
  getState: () => RootState;
  route: Route<Params>;
}

/** The screen props that an opener needs to load data and navigate. */
export type Walker = Pick<ScreenProps, 'actions' | 'navigator' | 'getState'>;

/** `Params` are the route's parameters. Whoever opens the screen must give them. */
export type Screen<Params = object> = (props: ScreenProps<Params>) => ReactNode;
