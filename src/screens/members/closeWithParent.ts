import type { Navigator } from '@/navigation/screen';

/** Runs `close`, which closes the screen on top. The one beneath closes too if its route name is in `alsoFrom`. */
export function closeWithParent(navigator: Navigator, close: () => unknown, alsoFrom: readonly string[]) {
  const beneath = navigator.getCurrentRoutes().at(-2)?.name ?? '';
  close();
  if (alsoFrom.includes(beneath)) void navigator.popN(1);
}
