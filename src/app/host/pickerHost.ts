import type { PickerHost } from '@/components/media/useFilePicker';
import type { Host } from './createHost';
import { allScreens, topOf } from './layers';
import type { PendingPick, ScreenInstance } from './screenInstance';

/** Lets the user pick files for the form on this screen. */
export function createPickerHost(host: Host, screen: ScreenInstance): PickerHost {
  /** Resolves once a page of the form that begins with `first` is in view, or when the form is opened again. */
  async function awaitForm(first: ScreenInstance): Promise<void> {
    const { layers } = host.get();
    const { onReopened, reopenedAs } = first.form;
    const inView = topOf(layers);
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
    pickFiles(open, onPick, field) {
      const first = host.forms.firstStepOf(screen);
      const { picks } = first.form;
      async function run(pick: PendingPick) {
        const files = await open();
        if (!files.length) return;
        await awaitForm(first);
        if (!picks.has(pick)) return; // a later one has taken its place
        const earlier = [...picks].slice(0, [...picks].indexOf(pick));
        for (const it of earlier) if (field && it.field === field) picks.delete(it);
        onPick(files);
      }
      return host.forms.whilePicking(screen, run, field);
    },
  };
}
