import { routeOf, type To } from '@/screens/kit/routes';
import type { Navigator } from '@/screens/kit/screen';
import { leading } from '@/utils/leading';
import type { Host } from './createHost';
import { pathOf } from './layers';
import { type Opened, open, openOverlay } from './open';

/** The navigator of one opened screen; without one, or for a sheet or menu, it moves what is in view. */
export function navigatorOf(host: Host, self?: Opened): Navigator {
  const path = () => pathOf(host.get().layers);
  const isOverlay = () => host.get().overlays.some((it) => it === self);
  const own = () => (self && !isOverlay() ? self.key : (path().at(-1)?.key ?? ''));
  const once = <Args extends unknown[]>(run: (...args: Args) => void) => leading(async (...args: Args) => run(...args));

  /** By the route's name where it is open under it, else by the component. */
  function popToRoute(to: To) {
    const { name, component } = routeOf(to);
    const target =
      path().findLast(({ route }) => route.name === name) ?? path().findLast((it) => it.component === component);
    if (target) host.popTo(target.key);
  }
  const showOverlay = (component: string, props?: object) => host.showOverlay(openOverlay(component, props));

  return {
    push: once((to: To, extras?: object) => host.push(own(), open('push', to, extras))),
    pop: once(() => host.pop(own())),
    popToTop: once(() => host.popToTop(own())),
    popN: once((count: number) => {
      const target = path().at(-1 - count);
      if (target) host.popTo(target.key);
    }),
    popToRoute: once(popToRoute),
    resetTo: once((to: To, above: readonly { route: To; extras?: object }[] = []) =>
      host.showTab(
        routeOf(to).name,
        above.map(({ route, extras }) => open('push', route, extras)),
      ),
    ),
    getCurrentRoutes: () => path().map(({ route }) => ({ name: route.name })),
    isInView: () => own() === path().at(-1)?.key,
    showModal: once((to: To, extras?: object) => {
      const screen = open('modal', to, extras);
      host.showModal(screen, screen.look);
    }),
    showBottomModal: once(showOverlay),
    dismissModal: once(() => (self && isOverlay() ? host.dismissOverlay(self.key) : host.dismiss(own()))),
    showOverlay: once(showOverlay),
    dismissOverlay: once(() => {
      const overlay = isOverlay() ? self : host.get().overlays.at(-1);
      if (overlay) host.dismissOverlay(overlay.key);
    }),
    dismissAllOverlays: once(host.dismissAllOverlays),
    openDrawer: once(host.openDrawer),
    closeDrawer: once(host.closeDrawer),
  };
}
