import type { Host, HostState } from './createHost';
import { allScreens } from './layers';
import type { ClosedForm } from './reopenForm';
import type { ScreenInstance } from './screenInstance';

/** Closed screens that are continued together. */
export type ClosedPart = Pick<ClosedForm, 'place' | 'screens' | 'picker'>;

/**
 * The screens that have closed, by form. What a link has opened over a form is apart from it, because both may keep their
 * input in the same place. A picker goes with the form beneath, which gets what is ticked there.
 */
export function closedParts({ editOf, isOpenedOver }: Host['forms'], before: HostState, after: HostState) {
  const open = [...allScreens(after.layers), ...after.overlays];

  function splitAtLinks(screens: readonly ScreenInstance[]): (readonly ScreenInstance[])[] {
    const at = screens.findIndex((screen, i) => i > 0 && isOpenedOver(screen, screens[i - 1]!));
    return at < 0 ? [screens] : [screens.slice(0, at), ...splitAtLinks(screens.slice(at))];
  }
  const partsOf = (place: ClosedPart['place'], screens: readonly ScreenInstance[]) =>
    splitAtLinks(screens.filter((screen) => !open.includes(screen)))
      .filter((part) => part.length)
      .map((part, i): ClosedPart => ({ place: i ? 'stack' : place, screens: part }));

  const isPicker = ({ place, screens }: ClosedPart) =>
    place === 'modal' && screens.some(editOf) && screens.every(({ form }) => !form.keys.length);
  function addPart(parts: readonly ClosedPart[], part: ClosedPart): readonly ClosedPart[] {
    const beneath = parts.at(-1);
    if (!beneath || beneath.picker || !isPicker(part)) return [...parts, part];
    const screens = [...beneath.screens, ...part.screens];
    return [...parts.slice(0, -1), { ...beneath, screens, picker: part.screens[0] }];
  }

  const { tabs, modals } = before.layers;
  return [
    ...tabs.flatMap(({ screens }) => partsOf('stack', screens.slice(1))),
    ...modals
      .filter(({ closing }) => !closing)
      .flatMap(({ screens }) => partsOf(open.includes(screens[0]!) ? 'stack' : 'modal', screens)),
    ...before.overlays.flatMap((overlay) => partsOf('overlay', [overlay])),
  ].reduce(addPart, []);
}
