import { appConstants } from '@/config/appConstants';
import type { FormKeys } from '@/navigation/useOwnForm';
import type { AppStore } from '@/store';
import { segments, valueAt, withValueAt } from '@/store/kit/forms';
import type { LoadState } from '@/store/kit/loads';
import { restoreState } from '@/store/kit/rootActions';
import { subjectOf } from '@/store/kit/slice';
import type { RootState } from '@/store/kit/types';
import { createEmitter } from '@/utils/observable';
import type { HostState } from './createHost';
import { allScreens, pathOf, topOf } from './layers';
import type { ScreenInstance } from './screenInstance';

/** These say how a form works, and hold no input. */
const SETTINGS = ['activeForm'];

interface HostStateSource {
  get: () => HostState;
  watch: (listener: (before: HostState, after: HostState) => void) => unknown;
}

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
 * Forms keep their input in the store, one place for each kind of record. This knows which open screen owns which
 * keys, so that input neither leaks into the next form nor is overwritten by what a link opens.
 */
export function trackForms({ actions, dispatch, freshness, getState, watch }: AppStore, navigation: HostStateSource) {
  const keysByScreen = new WeakMap<ScreenInstance, FormKeys>();
  /** The screens that have put their first values into their forms. What changes from then on is the user's. */
  const filled = new WeakSet<ScreenInstance>();
  /** The store as it was after the user's last change of a screen's form. */
  const edits = new WeakMap<ScreenInstance, RootState>();
  const openScreens = () => {
    const { layers, overlays } = navigation.get();
    return [...allScreens(layers), ...overlays];
  };
  const keysOf = (screens: readonly ScreenInstance[]) => screens.flatMap((screen) => keysByScreen.get(screen) ?? []);
  const saves = createEmitter<[ScreenInstance]>();
  let interruptions: Interruption[] = [];
  /** The app itself changes the forms, and not their user. */
  let isFilling = false;
  function fill(run: () => unknown) {
    isFilling = true;
    try {
      run();
    } finally {
      isFilling = false;
    }
  }
  /** The screens that an interruption has opened, with those that it was opened over. */
  const openedOver = new WeakMap<ScreenInstance, readonly ScreenInstance[]>();

  /** Puts these keys and paths back as they are in `earlier`, and with a form the record that it was filled from. */
  function restore(paths: readonly string[], earlier: RootState) {
    let state: unknown = getState();
    const originals = paths
      .filter((path) => path.endsWith('.formData'))
      .map((path) => path.replace(/formData$/, 'formOriginal'))
      .filter((path) => valueAt(state, segments(path)) || valueAt(earlier, segments(path)));
    for (const path of [...paths, ...originals].map(segments)) state = withValueAt(state, path, valueAt(earlier, path));
    dispatch(restoreState(state as RootState));
  }

  /** A slice that was still loading held no input yet, and may have got its reply by now. */
  function wasLoading(path: string, earlier: RootState) {
    const key = segments(path)[0]!;
    const slice = valueAt(earlier, [key]) as Partial<LoadState<unknown>> | undefined;
    return slice?.loading && !slice.loaded && subjectOf(slice) === subjectOf(valueAt(getState(), [key]));
  }

  // A list in which an open form has ticked rows is loaded again only once the form has closed. A form over a record
  // (it has a `formOriginal`) takes newer values over itself.
  freshness.heldKeys = () => {
    const state = getState() as unknown as Record<string, unknown>;
    return keysOf(openScreens()).filter((key) => !('formOriginal' in Object(state[key])));
  };

  watch((before, after, changed, { type, isOfRequest }) => {
    if (isFilling || type.startsWith('store/')) return;
    if (before.auth.user?.id !== after.auth.user?.id) return; // the session has ended, which empties `auth`
    const isEdited = (path: string) => {
      const keys = segments(path);
      return changed.includes(keys[0]!) && !SETTINGS.includes(path) && valueAt(before, keys) !== valueAt(after, keys);
    };
    const covered = interruptions.flatMap(({ screens }) => screens);
    const isForm = (screen: ScreenInstance) =>
      filled.has(screen) &&
      !covered.includes(screen) &&
      (!isOfRequest || edits.has(screen)) && // a reply may bring the id under which the form has been stored
      keysByScreen.get(screen)?.some(isEdited);
    // A form beneath may have the same keys. The steps of one form are on one stack.
    const { layers, overlays } = navigation.get();
    const stacks = [...layers.tabs, ...layers.modals].map(({ screens }) => screens);
    const edited = [...stacks, ...overlays.map((it) => [it])].findLast((screens) => screens.some(isForm));
    for (const screen of edited?.filter(isForm) ?? []) edits.set(screen, after);
  });

  navigation.watch((before, after) => {
    freshness.check();
    const open = allScreens(after.layers);
    const hadFiles = keysOf([...allScreens(before.layers), ...before.overlays]).includes('files');
    if (hadFiles && !keysOf([...open, ...after.overlays]).includes('files')) actions.clearFiles();

    const top = topOf(after.layers);
    const ended = interruptions.filter(
      ({ screens, overlays }) => top && screens.includes(top) && !overlays.some((it) => after.overlays.includes(it)),
    );
    interruptions = interruptions.filter((it) => !ended.includes(it) && it.screens.some((one) => open.includes(one)));
    // The oldest wins, since the later ones were taken while the form was covered.
    for (const { screens, state, savedKeys, only } of ended.reverse()) {
      const formKeys = keysOf(screens.filter((screen) => open.includes(screen))).filter(
        (key) => !savedKeys.includes(key) && !wasLoading(key, state) && (only?.includes(key) ?? true),
      );
      restore(formKeys, state);
    }
  });

  return {
    restore,
    fill,
    /** For a covered form whose save has succeeded: restoring it would bring back the record as it was before. */
    keepSaved(screen: ScreenInstance) {
      saves.emit(screen);
      const { layers } = navigation.get();
      const steps = [...layers.tabs, ...layers.modals].find(({ screens }) => screens.includes(screen))?.screens ?? [];
      const saved = keysOf([screen]);
      edits.delete(screen);
      for (const step of steps) if (keysOf([step]).some((key) => saved.includes(key))) edits.delete(step);
      for (const it of interruptions) if (it.screens.includes(screen)) it.savedKeys.push(...keysOf([screen]));
    },
    onSaved: saves.subscribe,
    ownKeys(screen: ScreenInstance, keys: FormKeys) {
      if (!keysByScreen.has(screen)) {
        setTimeout(() => filled.add(screen), appConstants.DRAWING_TIME);
        if (screen.isRestored) edits.set(screen, getState()); // what it was opened again with isn't saved yet either
      }
      keysByScreen.set(screen, keys);
    },
    /** The store after the user's last change of this form. Undefined if there is none that wasn't saved. */
    editOf: (screen: ScreenInstance) => edits.get(screen),
    /** Whether something unrelated to `form` has opened this screen over it. */
    isOpenedOver: (screen: ScreenInstance, form: ScreenInstance) => !!openedOver.get(screen)?.includes(form),
    keysOf: (screen: ScreenInstance): readonly string[] => keysByScreen.get(screen) ?? [],

    /** Runs `open`, which shows something unrelated over the open screens. Their forms are restored on the way back. */
    interrupt(open: () => void, only?: readonly string[]) {
      const screens = pathOf(navigation.get().layers);
      const state = getState();
      fill(open);
      const { layers, overlays } = navigation.get();
      for (const screen of pathOf(layers)) if (!screens.includes(screen)) openedOver.set(screen, screens);
      if (topOf(layers) !== screens.at(-1) || overlays.length)
        interruptions.push({ screens, overlays, state, savedKeys: [], only });
    },
  };
}
