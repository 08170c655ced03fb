/*
 * Turns a screen's navigation calls into calls on the host, which holds the layers and overlays.
 * The path and the overlays are read again at each call, so a navigator follows what opens and
 * closes after it was made. `push` and `showModal` build the new instance first, and drop it if
 * the forms continue with an open one instead.
 */
import { type RouteKey, routeOf } from '@/navigation/routes';
import type { Navigator } from '@/navigation/screen';
import type { ComponentName } from '@/navigation/screenParams';
import { debounceLeading } from '@/utils/debounceLeading';
import type { Host } from './createHost';
import { pathOf } from './layers';
import { createModal, createOverlay, createScreen, type ScreenInstance } from './screenInstance';

/** `Navigator` checks the parameters where it is called; here they are only passed on. */
type Params = [params?: unknown];

/** The navigator of one screen. Without a screen, or for a sheet or menu, it acts on the screen in view. */
export function createNavigator(host: Host, self?: ScreenInstance): Navigator {
  const path = () => pathOf(host.get().layers);
  const isOverlay = () => host.get().overlays.some((it) => it === self);
  const own = () => (self && !isOverlay() ? self.key : (path().at(-1)?.key ?? ''));
  const once = <Args extends unknown[]>(run: (...args: Args) => void) =>
    debounceLeading(async (...args: Args) => run(...args));

  /** Finds the screen by its route name, or else by its component. */
  function popToRoute(routeTarget: RouteKey) {
    const { name, component } = routeOf(routeTarget);
    // A match by name anywhere on the path wins over a nearer one by component. Of several, the
    // last is taken; without one, nothing happens.
    const target =
      path().findLast(({ route }) => route.name === name) ?? path().findLast((it) => it.component === component);
    if (target) host.popTo(target.key);
  }
  const showOverlay = (component: ComponentName, ...[params]: Params) =>
    host.showOverlay(createOverlay(component, params));

  return {
    push: once((target: RouteKey, ...[params]: Params) => {
      const screen = createScreen(target, params);
      if (!host.forms.continueInsteadOf(screen)) host.push(own(), screen);
    }),
    pop: once(() => host.pop(own())),
    popToTop: once(() => host.popToTop(own())),
    popN: once((count: number) => {
      // Counts from the screen in view, not from `self`: on the path a, b, c, d a count of 2 reads
      // `at(-3)`, which is b. A count that reaches past the first screen does nothing.
      const target = path().at(-1 - count);
      if (target) host.comeBackTo(target.key);
    }),
    popToRoute: once(popToRoute),
    resetTo: once((tab: RouteKey, above: readonly RouteKey[] = []) =>
      host.showTab(
        routeOf(tab).name,
        above.map((target) => createScreen(target)),
      ),
    ),
    getCurrentRoutes: () => path().map(({ route }) => route),
    // For a sheet or menu this is true as long as the path has a screen, since `own()` is then the
    // last one's key.
    isInView: () => own() === path().at(-1)?.key,
    ofScreenInView: () => createNavigator(host),
    showModal: once((target: RouteKey, ...[params]: Params) => {
      const screen = createModal(target, params);
      if (!host.forms.continueInsteadOf(screen)) host.showModal(screen, screen.options);
    }),
    showBottomModal: once(showOverlay),
    dismissModal: once(() => (self && isOverlay() ? host.dismissOverlay(self.key) : host.dismiss(own()))),
    showOverlay: once(showOverlay),
    dismissOverlay: once(() => {
      // A sheet or menu leaves itself; a screen leaves the last overlay in the list, if there is
      // one.
      const overlay = isOverlay() ? self : host.get().overlays.at(-1);
      if (overlay) host.leaveOverlay(overlay.key);
    }),
    dismissAllOverlays: once(host.dismissAllOverlays),
    openDrawer: once(host.openDrawer),
    closeDrawer: once(host.closeDrawer),
  };
}
