import type { PickerHost } from '@/components/media/useFilePicker';
import type { Host } from './createHost';
import { allScreens, topOf } from './layers';
import type { ScreenInstance } from './screenInstance';

/** Lets the user pick files for the form on this screen. */
export function createPickerHost(host: Host, screen: ScreenInstance): PickerHost {
  /** Resolves once a page of the form that begins with `first` is in view, or when the form is opened again. */
  async function awaitForm(first: ScreenInstance): Promise<void> {
    const { layers, overlays } = host.get();
    const { onReopened, reopenedAs } = first.form;
    const inView = overlays.includes(first) ? first : topOf(layers);
    if (inView && host.forms.firstStepOf(inView) === first) return;
    if (reopenedAs) return awaitForm(reopenedAs);
    if (!allScreens(layers).includes(first)) return new Promise((resolve) => onReopened.push(resolve));
    await new Promise<void>((resolve) => {
      const unwatch = host.watch(() => {
        unwatch();
        resolve();
      });
    });
    return awaitForm(first);
  }

  return {
    pickFiles(open, onPick) {
      const first = host.forms.firstStepOf(screen);
      return host.forms.whilePicking(screen, async () => {
        const files = await open();
        if (!files.length) return;
        await awaitForm(first);
        onPick(files);
      });
    },
  };
}
