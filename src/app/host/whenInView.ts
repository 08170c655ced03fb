import type { Host, HostState } from './createHost';
import { allScreens } from './layers';
import type { ScreenInstance } from './screenInstance';

export const isOpenIn = ({ layers, overlays }: HostState, screen: ScreenInstance) =>
  overlays.includes(screen) || allScreens(layers).includes(screen);

/** Runs `run` at once if the screen is in view by `isInView`, else when it comes back into view, or is opened again. */
export function whenInView(
  host: Host,
  screen: ScreenInstance,
  isInView: (screen: ScreenInstance) => boolean,
  run: () => unknown,
): void {
  const { onReopened, reopenedAs } = screen.form;
  if (isInView(screen)) return void run();
  if (reopenedAs) return void whenInView(host, reopenedAs, isInView, run);
  if (!isOpenIn(host.get(), screen)) return void onReopened.push(run);
  const unwatch = host.watch((_, after) => {
    if (isOpenIn(after, screen) && !isInView(screen)) return;
    unwatch();
    // The other listeners have seen this change by then.
    void Promise.resolve().then(() => whenInView(host, screen, isInView, run));
  });
}
