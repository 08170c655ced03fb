import type { AppStore } from '@/store';
import { segments, valueAt } from '@/store/kit/forms';
import type { LoadState } from '@/store/kit/loads';
import { subjectOf } from '@/store/kit/slice';
import type { RootState } from '@/store/kit/types';
import type { HostStateSource } from './createHost';
import { allScreens, pathOf, topOf } from './layers';
import { restoreForm } from './restoreForm';
import { formAt, isAboutSaveOf, type ScreenInstance } from './screenInstance';

/** The screens that something unrelated was opened over, and the store as it was then. */
interface Interruption {
  screens: readonly ScreenInstance[];
  state: RootState;
  savedKeys: string[];
  /** Only these keys are put back. */
  only?: readonly string[];
  /** The sheets that it opened. They don't hide the screen beneath, which comes back when they close. */
  overlays: readonly ScreenInstance[];
}

/**
 * Forms of one kind keep their input in the same place of the store. When a link has opened something over a form, its
 * input is put back as it was once the user comes back to it.
 */
export function trackInterruptions(store: AppStore, navigation: HostStateSource) {
  const { getState, requests } = store;
  let interruptions: Interruption[] = [];
  /** The screens that an interruption has opened, with those that it was opened over. */
  const openedOver = new WeakMap<ScreenInstance, readonly ScreenInstance[]>();

  /** A form whose record was still loading held no input yet, and may be filled by now. A pick from a list is input. */
  function wasLoading(path: string, earlier: RootState) {
    const [key, field = 'formData'] = segments(path) as [string, string?];
    if (field !== 'formData') return false;
    const slice = valueAt(earlier, [key]) as Partial<LoadState<unknown>> | undefined;
    return slice?.loading && !slice.loaded && subjectOf(slice) === subjectOf(valueAt(getState(), [key]));
  }

  navigation.watch((_, after) => {
    const open = allScreens(after.layers);
    const top = topOf(after.layers);
    const ended = interruptions.filter(
      ({ screens, overlays }) => top && screens.includes(top) && !overlays.some((it) => after.overlays.includes(it)),
    );
    interruptions = interruptions.filter((it) => !ended.includes(it) && it.screens.some((one) => open.includes(one)));
    // The oldest wins, since the later ones were taken while the form was covered.
    for (const { screens, state, savedKeys, only } of ended.reverse()) {
      const keys = screens
        .filter((screen) => open.includes(screen))
        .flatMap(({ form }) => (form.isOnDevice ? [] : form.keys))
        .filter((key) => !savedKeys.includes(key) && !wasLoading(key, state) && (only?.includes(key) ?? true));
      restoreForm(store, keys, state);
    }
  });

  requests.formNotes.subscribe((key, note, save) => {
    for (const it of interruptions) {
      const holder = formAt(it.screens, key);
      if (holder && isAboutSaveOf([holder], save)) it.state = note(it.state);
    }
  });

  return {
    isInterrupted: (screen: ScreenInstance) => interruptions.some(({ screens }) => screens.includes(screen)),
    /** Whether something unrelated to `form` has opened this screen over it. */
    isOpenedOver: (screen: ScreenInstance, form: ScreenInstance) => !!openedOver.get(screen)?.includes(form),
    /** Putting back what was saved meanwhile would bring back the record as it was before. */
    keepSaved(screen: ScreenInstance) {
      for (const it of interruptions) if (it.screens.includes(screen)) it.savedKeys.push(...screen.form.keys);
    },

    /** Runs `open`, which shows something unrelated over the open screens. Their forms are restored on the way back. */
    interrupt(open: () => void, only?: readonly string[]) {
      const screens = pathOf(navigation.get().layers);
      const state = getState();
      open();
      const { layers, overlays } = navigation.get();
      for (const screen of pathOf(layers)) if (!screens.includes(screen)) openedOver.set(screen, screens);
      if (topOf(layers) !== screens.at(-1) || overlays.length)
        interruptions.push({ screens, overlays, state, savedKeys: [], only });
    },
  };
}
