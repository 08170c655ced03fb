import type { ReactNode } from 'react';
import type { Actions, RootState } from '@/store/kit/types';
import type { Route, RouteKey } from './routes';

/** Moves between screens. A second call of the same operation within 300 ms is dropped. */
export interface Navigator {
  push: (route: RouteKey, extras?: object) => Promise<void>;
  pop: () => Promise<void>;
  popToTop: () => Promise<void>;
  /** Back by `count` screens. */
  popN: (count: number) => Promise<void>;
  /** Back to the topmost screen of that route. */
  popToRoute: (route: RouteKey) => Promise<void>;
  /** Shows the tab that the route belongs to, at its root. */
  resetTo: (route: RouteKey) => Promise<void>;
  /** The routes from the tab's root to the top. */
  getCurrentRoutes: () => readonly { name: string }[];
  showModal: (route: RouteKey, extras?: object) => Promise<void>;
  /** A sheet over the present screen, by the name of its component. */
  showBottomModal: (component: string, props?: object) => Promise<void>;
  dismissModal: () => Promise<void>;
  showOverlay: (component: string, props?: object) => Promise<void>;
  dismissOverlay: () => Promise<void>;
  dismissAllOverlays: () => Promise<void>;
}

export interface ScreenProps {
  actions: Actions;
  navigator: Navigator;
  getState: () => RootState;
  route: Route;
}

export type Screen<Props = object> = (props: ScreenProps & Props) => ReactNode;

/** A row of the screen table: a screen by its component's name, loaded when it is first shown. */
// biome-ignore lint/suspicious/noExplicitAny: each screen says itself what further props it takes
export type ScreenRows = Record<string, () => Promise<Screen<any>>>;
