import { isSame } from '@/store/kit/merge';
import type { HostStateSource } from './createHost';
import { allScreens, pathOf, topOf } from './layers';
import type { ScreenInstance } from './screenInstance';
import type { trackForms } from './trackForms';

/**
 * What is ticked in a picker is in no store key until DONE. If a back button or a swipe closes it, the same picker has its
 * ticks again once it is opened anew from the page beneath.
 */
export function keepTicks({ setInput, reportPicked }: ReturnType<typeof trackForms>, navigation: HostStateSource) {
  navigation.watch((before, { layers }) => {
    const [top, beneath] = pathOf(layers).toReversed();
    const picker = beneath?.form.leftPicker;
    if (!top || !picker || allScreens(before.layers).includes(top) || !isSame(top.route, picker.route)) return;
    beneath.form.leftPicker = undefined;
    if (!picker.form.inputEdit || picker.cover.get()) return; // it was saved since, or is being saved
    for (const [name, value] of picker.form.inputs) setInput(top, name, value, false);
    picker.form.inputEdit = undefined;
    reportPicked();
  });

  /** Call it with the screens that were open before the user went back. */
  return (path: readonly ScreenInstance[]) => {
    const [top, beneath] = path.toReversed();
    const hasTicks = !!top?.form.inputEdit && !top.form.isDroppedOnBack;
    if (hasTicks && beneath && topOf(navigation.get().layers) === beneath) beneath.form.leftPicker = top;
  };
}
