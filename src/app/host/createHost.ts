import { CommonActions, createNavigationContainerRef } from '@react-navigation/native';
import type { TopBarHandlers } from '@/navigation/useTopBar';
import type { AppStore } from '@/store';
import { debounceLeading } from '@/utils/debounceLeading';
import { createEmitter } from '@/utils/observable';
import { hasFormToKeep } from './hasForm';
import { keepTicks } from './keepTicks';
import * as change from './layers';
import { mirrorRoutes } from './mirrorRoutes';
import { afterSwipe, navigationState } from './navigationState';
import type { ScreenInstance } from './screenInstance';
import { trackForms } from './trackForms';

type Layers = change.Layers<ScreenInstance>;

/** Everything that is open. */
export interface HostState {
  readonly layers: Layers;
  /** Menus and sheets above everything, the last on top. */
  readonly overlays: readonly ScreenInstance[];
  readonly isDrawerOpen: boolean;
}

export interface HostStateSource {
  get: () => HostState;
  watch: (listener: (before: HostState, after: HostState) => void) => unknown;
}

interface Cause {
  isTabPress?: boolean;
  /** The user may want to go on with the forms that it closes. */
  isLeaving?: boolean;
}

/** Holds the navigation state and changes it. React Navigation only renders it. */
export function createHost(store: AppStore) {
  const container = createNavigationContainerRef();
  const changes = createEmitter<[before: HostState, after: HostState, isLeaving: boolean]>();
  let state: HostState = { layers: { tabs: [], tab: 0, modals: [] }, overlays: [], isDrawerOpen: false };
  const source: HostStateSource = { get: () => state, watch: changes.subscribe };
  const forms = trackForms(store, source);
  const keepTicksOf = keepTicks(forms, source);
  /** A back button (the top bar's, the phone's or the browser's) or a swipe is closing a form. */
  let isBackFromForm = false;
  /** The modal on top, if it holds a form: that is easily closed by accident. Another may be a picker or a search. */
  const formModal = () => {
    const modal = state.layers.modals.at(-1);
    return modal?.screens.some(hasFormToKeep) ? modal : undefined;
  };
  /**
   * The screen in view, if a form begins there. From a wizard's later steps, a back button leads to the one before; from
   * what isn't about the form beneath, or is saved by itself, to another form.
   */
  const formStart = () => {
    const [top, ...beneath] = change.pathOf(state.layers).toReversed();
    const next = beneath.find(hasFormToKeep);
    if (!top || !hasFormToKeep(top)) return undefined;
    return !next || top.form.isSingle || top.form.isApart || forms.isInterrupted(next) ? top : undefined;
  };

  function setState(
    next: Partial<HostState>,
    { isTabPress = false, isLeaving = isTabPress || isBackFromForm }: Cause = {},
  ) {
    const before = state;
    state = { ...before, ...next };
    mirrorRoutes(store.actions, before.layers, state.layers, isTabPress);
    changes.emit(before, state, isLeaving);
  }

  const startsForm = (screen: ScreenInstance) => formModal()?.screens[0] === screen || formStart() === screen;

  /** For a back button or a swipe. */
  function goBack(isFromForm: boolean, run: () => void) {
    const path = change.pathOf(state.layers);
    isBackFromForm = isFromForm;
    run();
    isBackFromForm = false;
    if (!isFromForm || path.at(-1)?.form.isPicker) keepTicksOf(path);
  }

  /** Passes the layers to the navigation container if it is mounted; otherwise they become its initial state. */
  function syncToContainer() {
    const root = container.isReady() && container.getRootState();
    if (root) container.dispatch({ ...CommonActions.reset(navigationState(state.layers)), target: root.key });
  }

  const run =
    <Args extends unknown[]>(next: (layers: Layers, ...args: Args) => Layers, options?: { isLeaving: true }) =>
    (...args: Args) => {
      const layers = next(state.layers, ...args);
      if (layers === state.layers) return;
      setState({ layers, isDrawerOpen: false }, options);
      syncToContainer();
    };

  const dismissOverlay = (key: string, isLeaving = false) =>
    setState({ overlays: state.overlays.filter((it) => it.key !== key) }, { isLeaving });
  /** For a tap beside a sheet, or the back button. */
  const leaveOverlay = (key: string) => dismissOverlay(key, true);
  const pop = run(change.pop<ScreenInstance>);
  const dismiss = run(change.dismiss<ScreenInstance>);

  /** Closing a modal's first screen closes the modal. */
  const leave = (screen: ScreenInstance) => {
    const modal = state.layers.modals.find(({ screens }) => screens[0] === screen);
    if (modal) (screen.bar.handlerOf('onPressClose') ?? (() => dismiss(modal.key)))();
    else pop(screen.key);
  };
  const defaultHandlers: { [Press in keyof TopBarHandlers]?: (screen: ScreenInstance) => void } = {
    onPressBack: leave,
    onPressClose: (screen) => (change.isInModal(state.layers, screen.key) ? dismiss(screen.key) : pop(screen.key)),
  };
  // SAVE often closes its screen, so the second tap of a double tap would hit the button that lies beneath it.
  const pressRightButton = debounceLeading((run: () => unknown) => void run());
  const runHandler = (name: keyof TopBarHandlers, screen: ScreenInstance) =>
    void (screen.bar.handlerOf(name) ?? (() => defaultHandlers[name]?.(screen)))();
  const pressBack = debounceLeading(runHandler);
  const pressClose = debounceLeading(runHandler);
  /** Runs the screen's handler for a top bar button, or the default one. A second press within 300 ms is ignored. */
  function press(name: keyof TopBarHandlers, screen: ScreenInstance) {
    if (name === 'onPressBack') goBack(startsForm(screen), () => pressBack(name, screen));
    else if (name === 'onPressClose') pressClose(name, screen);
    else pressRightButton(() => (name !== 'onPressAction' || forms.passesChecks(screen)) && runHandler(name, screen));
  }

  function canGoBack() {
    const path = change.pathOf(state.layers);
    const isOverAll = state.isDrawerOpen || state.overlays.length > 0;
    return isOverAll || path.length > 1 || !!path.at(-1)?.bar.handlerOf('onPressBack');
  }

  return {
    store,
    container,
    get: () => state,
    watch: changes.subscribe,
    formStart,
    forms,
    syncToContainer,
    /** Call this when React Navigation's state has changed: a swipe may have closed a screen. */
    syncFromContainer() {
      const root = container.getRootState();
      const layers = root && afterSwipe(state.layers, root);
      if (!layers || layers === state.layers) return;
      const [modal, start] = [formModal(), formStart()];
      const isFromForm =
        (!!modal && !layers.modals.some(({ key }) => key === modal.key)) ||
        (!!start && !change.allScreens(layers).includes(start));
      goBack(isFromForm, () => setState({ layers }));
    },

    setRoot: run((_, tabs: Layers['tabs']) => ({ tabs, tab: 0, modals: [] }), { isLeaving: true }),
    restore: run((_, layers: Layers) => layers),
    push: run(change.push<ScreenInstance>),
    pop,
    /** For a screen of which one tab is saved: the other may hold more. */
    closeSaved: run(change.pop<ScreenInstance>, { isLeaving: true }),
    popToTop: run(change.popToTop<ScreenInstance>),
    popTo: run(change.popTo<ScreenInstance>),
    /** For what closes other screens than its own: something may have been typed there. */
    comeBackTo: run(change.popTo<ScreenInstance>, { isLeaving: true }),
    showTab: run(change.showTab<ScreenInstance>),
    pressTab(name: string) {
      const before = state.layers;
      setState({ layers: change.showTab(before, name), isDrawerOpen: false }, { isTabPress: true });
      if (state.layers !== before) syncToContainer();
    },
    /** Closes everything and shows the first screen of the first tab. */
    goHome: run(
      (layers) => {
        const { tabs, modals } = layers;
        return change.showTab(modals.length ? { ...layers, modals: [] } : layers, tabs[0]?.name ?? '');
      },
      { isLeaving: true },
    ),
    showModal: run(change.showModal<ScreenInstance>),
    dismiss,

    showOverlay: (overlay: ScreenInstance) => setState({ overlays: [...state.overlays, overlay] }),
    dismissOverlay: (key: string) => dismissOverlay(key),
    leaveOverlay,
    dismissAllOverlays: () => setState({ overlays: [] }, { isLeaving: true }),
    openDrawer: () => setState({ isDrawerOpen: true }),
    closeDrawer: () => setState({ isDrawerOpen: false }),

    press,
    pressRightButton,
    canGoBack,
    /** The hardware or browser back button. */
    back() {
      if (!canGoBack()) return false;
      const overlay = state.overlays.at(-1);
      if (overlay) leaveOverlay(overlay.key);
      else if (state.isDrawerOpen) setState({ isDrawerOpen: false });
      else press('onPressBack', change.topOf(state.layers)!);
      return true;
    },
  };
}
export type Host = ReturnType<typeof createHost>;
