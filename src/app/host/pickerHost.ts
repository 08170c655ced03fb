import type { PickerHost } from '@/components/media/PickerHost';
import type { Host } from './createHost';
import { topOf } from './layers';
import type { PendingPick, ScreenInstance } from './screenInstance';
import { whenInView } from './whenInView';

/** Lets the user pick files for the form on this screen. */
export function createPickerHost(host: Host, screen: ScreenInstance): PickerHost {
  /** Whether a page of the form that begins with `first` is in view. */
  function isFormInView(first: ScreenInstance) {
    const inView = topOf(host.get().layers);
    return !!inView && host.forms.firstStepOf(inView) === first;
  }

  return {
    pickFiles(open, onPick, field) {
      const first = host.forms.firstStepOf(screen);
      const { picks } = first.form;
      async function run(pick: PendingPick) {
        const files = await open();
        if (!files.length) return;
        await new Promise<void>((resolve) => whenInView(host, first, isFormInView, resolve));
        if (!picks.has(pick)) return; // a later one has taken its place
        const earlier = [...picks].slice(0, [...picks].indexOf(pick));
        for (const it of earlier) if (field && it.field === field) picks.delete(it);
        onPick(files);
      }
      return host.forms.whilePicking(screen, run, field);
    },
  };
}
