import type { ReactNode } from 'react';
import type { Actions, RootState } from '@/store/kit/types';
import type { Route, To } from './routes';

/** Moves between screens. A second call of the same operation within 300 ms is dropped. */
export interface Navigator {
  push: (route: To, extras?: object) => Promise<void>;
  pop: () => Promise<void>;
  popToTop: () => Promise<void>;
  /** Back by `count` screens, out of modals too. */
  popN: (count: number) => Promise<void>;
  /** Back to the topmost screen of that route, and out of the modals above it. */
  popToRoute: (route: To) => Promise<void>;
  /** Shows the tab that the route belongs to, at its root or with further screens on it. */
  resetTo: (route: To, above?: readonly { route: To; extras?: object }[]) => Promise<void>;
  /** The routes from the tab's root to the top. */
  getCurrentRoutes: () => readonly { name: string }[];
  /** False while another screen covers this one. */
  isInView: () => boolean;
  showModal: (route: To, extras?: object) => Promise<void>;
  /** A sheet over the present screen, by the name of its component. */
  showBottomModal: (component: string, props?: object) => Promise<void>;
  /** Closes the modal that the screen stands in; a sheet or menu closes itself so too. */
  dismissModal: () => Promise<void>;
  showOverlay: (component: string, props?: object) => Promise<void>;
  /** Closes the sheet or menu that calls it; for a screen the last one that was opened over it. */
  dismissOverlay: () => Promise<void>;
  dismissAllOverlays: () => Promise<void>;
  /** The side menu, over the first screen of a tab. */
  openDrawer: () => Promise<void>;
  closeDrawer: () => Promise<void>;
}

export interface ScreenProps {
  actions: Actions;
  navigator: Navigator;
  getState: () => RootState;
  route: Route;
}

/** What a road from one feature to another is walked with: any screen has it. */
export type Walker = Pick<ScreenProps, 'actions' | 'navigator' | 'getState'>;

export type Screen<Props = object> = (props: ScreenProps & Props) => ReactNode;

/** A row of the screen table: a screen by its component's name, loaded when it is first shown. */
// biome-ignore lint/suspicious/noExplicitAny: each screen says itself what further props it takes
export type ScreenRows = Record<string, () => Promise<Screen<any>>>;
