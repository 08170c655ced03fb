import type { Navigator } from '../kit/screen';

/** Closes the page on top, and with it the one beneath if that has nothing more to offer then. */
export function leave(navigator: Navigator, alsoFrom: readonly string[]) {
  const beneath = navigator.getCurrentRoutes().at(-2)?.name ?? '';
  return navigator.popN(alsoFrom.includes(beneath) ? 2 : 1);
}
