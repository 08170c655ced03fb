import { CommonActions, createNavigationContainerRef } from '@react-navigation/native';
import type { BarPresses } from '@/screens/kit/topBar';
import type { AppStore } from '@/store';
import { leading } from '@/utils/leading';
import { createEmitter } from '@/utils/observable';
import { trackForms } from './forms';
import * as change from './layers';
import { mirrorRoutes } from './mirrorRoutes';
import { afterSwipe, navigationState } from './navigationState';
import type { Opened } from './open';

type Layers = change.Layers<Opened>;

/** Everything that is open. */
export interface Shown {
  readonly layers: Layers;
  /** Menus and sheets above everything, the last on top. */
  readonly overlays: readonly Opened[];
  readonly hasDrawer: boolean;
}

/** Holds the navigation state and changes it. React Navigation only renders it. */
export function createHost(store: AppStore) {
  const container = createNavigationContainerRef();
  const changes = createEmitter<[before: Shown, after: Shown]>();
  let shown: Shown = { layers: { tabs: [], tab: 0, modals: [] }, overlays: [], hasDrawer: false };

  function show(next: Partial<Shown>, isTabPress = false) {
    const before = shown;
    shown = { ...before, ...next };
    mirrorRoutes(store.actions, before.layers, shown.layers, isTabPress);
    changes.emit(before, shown);
  }

  /** Passes the layers to the navigation container if it is mounted; otherwise they become its initial state. */
  function draw() {
    const root = container.isReady() && container.getRootState();
    if (root) container.dispatch({ ...CommonActions.reset(navigationState(shown.layers)), target: root.key });
  }

  const run =
    <Args extends unknown[]>(next: (layers: Layers, ...args: Args) => Layers) =>
    (...args: Args) => {
      const layers = next(shown.layers, ...args);
      if (layers === shown.layers) return;
      show({ layers, hasDrawer: false });
      draw();
    };

  const dismissOverlay = (key: string) => show({ overlays: shown.overlays.filter((it) => it.key !== key) });
  const pop = run(change.pop<Opened>);
  const dismiss = run(change.dismiss<Opened>);

  /** Closing a modal's first screen closes the modal. */
  const leave = (screen: Opened) => {
    const modal = shown.layers.modals.find(({ screens }) => screens[0] === screen);
    if (modal) (screen.bar.pressOf('onPressClose') ?? (() => dismiss(modal.key)))();
    else pop(screen.key);
  };
  const usual: { [Press in keyof BarPresses]?: (screen: Opened) => void } = {
    onPressBack: leave,
    onPressClose: (screen) => (change.isInModal(shown.layers, screen.key) ? dismiss(screen.key) : pop(screen.key)),
  };
  // SAVE often closes its screen, so the second tap of a double tap would hit the button that lies beneath it.
  const pressRightButton = leading((run: () => unknown) => void run());
  const presses = new Map<string, (screen: Opened) => void>();
  /** Runs the screen's handler for a top bar button, or the default one. A second press within 300 ms is ignored. */
  function press(name: keyof BarPresses, screen: Opened) {
    if (!usual[name]) return pressRightButton(() => screen.bar.pressOf(name)?.());
    const once =
      presses.get(name) ?? leading((on: Opened) => void (on.bar.pressOf(name) ?? (() => usual[name]?.(on)))());
    presses.set(name, once);
    once(screen);
  }

  return {
    store,
    container,
    get: () => shown,
    watch: changes.subscribe,
    forms: trackForms(store, { get: () => shown, watch: changes.subscribe }),
    draw,
    /** Call this when React Navigation's state has changed: a swipe may have closed a screen. */
    follow() {
      const root = container.getRootState();
      const layers = root && afterSwipe(shown.layers, root);
      if (layers && layers !== shown.layers) show({ layers });
    },

    setRoot: run((_, tabs: Layers['tabs']) => ({ tabs, tab: 0, modals: [] })),
    restore: run((_, layers: Layers) => layers),
    push: run(change.push<Opened>),
    pop,
    popToTop: run(change.popToTop<Opened>),
    popTo: run(change.popTo<Opened>),
    showTab: run(change.showTab<Opened>),
    pressTab(name: string) {
      const before = shown.layers;
      show({ layers: change.showTab(before, name), hasDrawer: false }, true);
      if (shown.layers !== before) draw();
    },
    /** Closes everything and shows the first screen of the first tab. */
    goHome: run((layers) => {
      const { tabs, modals } = layers;
      return change.showTab(modals.length ? { ...layers, modals: [] } : layers, tabs[0]?.name ?? '');
    }),
    showModal: run(change.showModal<Opened>),
    dismiss,

    showOverlay: (overlay: Opened) => show({ overlays: [...shown.overlays, overlay] }),
    dismissOverlay,
    dismissAllOverlays: () => show({ overlays: [] }),
    openDrawer: () => show({ hasDrawer: true }),
    closeDrawer: () => show({ hasDrawer: false }),

    press,
    pressRightButton,
    canGoBack: () => shown.hasDrawer || shown.overlays.length > 0 || change.pathOf(shown.layers).length > 1,
    /** The hardware or browser back button. */
    back() {
      const overlay = shown.overlays.at(-1);
      const path = change.pathOf(shown.layers);
      const top = path.at(-1);
      if (overlay) dismissOverlay(overlay.key);
      else if (shown.hasDrawer) show({ hasDrawer: false });
      else if (top && (path.length > 1 || top.bar.pressOf('onPressBack'))) press('onPressBack', top);
      else return false;
      return true;
    },
  };
}
export type Host = ReturnType<typeof createHost>;
