import type { FormKeys, FormTraits } from '@/navigation/useOwnForm';
import type { AppStore } from '@/store';
import type { WriteFailure } from '@/store/kit/failures';
import type { RootState } from '@/store/kit/types';
import { createEmitter } from '@/utils/observable';
import type { HostState, HostStateSource } from './createHost';
import { isAbout } from './isAbout';
import { allScreens } from './layers';
import { restoreForm } from './restoreForm';
import { formAt, isAboutSaveOf, type ScreenInstance } from './screenInstance';
import { trackEdits } from './trackEdits';
import { trackInterruptions } from './trackInterruptions';

/**
 * Forms keep their input in the store, one place for each kind of record. This knows which open screen owns which
 * keys, so that input neither leaks into the next form nor is overwritten by what a link opens.
 */
export function trackForms(store: AppStore, navigation: HostStateSource) {
  const { actions, freshness, getState, requests } = store;
  const openScreens = ({ layers, overlays }: HostState) => [...allScreens(layers), ...overlays];
  const keysOfOpenForms = (state: HostState) => openScreens(state).flatMap(({ form }) => form.keys);

  // A list in which an open form has ticked rows is loaded again only once the form has closed. A form over a record
  // (it has a `formOriginal`) takes newer values over itself.
  freshness.heldKeys = () => {
    const state = getState() as unknown as Record<string, unknown>;
    return keysOfOpenForms(navigation.get()).filter((key) => !('formOriginal' in Object(state[key])));
  };
  requests.isBeingEdited = (kind, id) => {
    const now = navigation.get();
    return isAbout({ screens: openScreens(now), keys: keysOfOpenForms(now), state: getState() }, kind, id);
  };
  requests.mayNoteIn = (key, save) => {
    const holder = formAt(openScreens(navigation.get()), key);
    return !holder || isAboutSaveOf([holder], save);
  };
  requests.formNotes.subscribe((_, note, save) => {
    for (const screen of openScreens(navigation.get()))
      if (screen.form.edit && isAboutSaveOf([screen], save)) screen.form.edit = note(screen.form.edit);
  });
  navigation.watch((before, after) => {
    const open = openScreens(after);
    const closed = openScreens(before).filter((screen) => !open.includes(screen));
    for (const run of closed.flatMap(({ form }) => form.onClosed)) run();
    freshness.markOld();
    if (keysOfOpenForms(before).includes('files') && !keysOfOpenForms(after).includes('files')) actions.clearFiles();
  });

  const interruptions = trackInterruptions(store, navigation);
  const edits = trackEdits(store, navigation, interruptions);
  const sends = createEmitter<[ScreenInstance]>();
  const saves = createEmitter<[ScreenInstance]>();
  const openings = createEmitter();
  const picks = createEmitter();
  const failures = createEmitter<[ScreenInstance, WriteFailure]>();

  return {
    ...edits,
    ownKeys(screen: ScreenInstance, keys: FormKeys, traits: FormTraits) {
      const { keys: lastKeys, isIdle } = screen.form;
      edits.ownKeys(screen, keys);
      if (!lastKeys.length) {
        // A step of a wizard that is opened anew still says what was refused there.
        const [first] = edits.stepsSavedWith(screen);
        if (first !== screen) screen.refusals.set(first!.refusals.get());
      }
      Object.assign(screen.form, traits);
      if (!lastKeys.length || isIdle !== screen.form.isIdle) openings.emit();
    },
    /** Runs the listener when an open screen has turned out to hold a form, or has begun or ended one. */
    onOpened: openings.subscribe,
    whilePicking: (...args: Parameters<typeof edits.whilePicking>) => edits.whilePicking(...args).finally(picks.emit),
    /** What was being picked for a form, or ticked in it, is now elsewhere, or its user has cancelled that. */
    reportPicked: picks.emit,
    onPicked: picks.subscribe,
    isInterrupted: interruptions.isInterrupted,
    isOpenedOver: interruptions.isOpenedOver,
    restore: (paths: readonly string[], earlier: RootState) => restoreForm(store, paths, earlier),
    interrupt: (open: () => void, only?: readonly string[]) => interruptions.interrupt(() => edits.open(open), only),
    /** If the user can go on with a closed form where this new screen is to open, opens that instead and returns true. */
    continueInsteadOf: (_: ScreenInstance): boolean => false,
    /** For `FormHost.goOnFromLastSave`. */
    goOnFromLastSave: (_: ScreenInstance, _onEnded: (keys: readonly string[]) => unknown): void => {},
    /** Its user saves the form. Whether that succeeds will show. */
    reportSent: sends.emit,
    onSent: sends.subscribe,
    keepSaved(screen: ScreenInstance) {
      edits.keepSaved(screen);
      interruptions.keepSaved(screen);
      if (screen.form.edit) screen.cover.set(undefined); // the other tab can be continued
      saves.emit(screen);
    },
    onSaved: saves.subscribe,
    /** The screen's save has failed, and a message says so until the failure is closed. */
    reportFailed(screen: ScreenInstance, failure: WriteFailure) {
      screen.form.failure = failure;
      failure.onClose(() => {
        if (screen.form.failure === failure) screen.form.failure = undefined;
      });
      failures.emit(screen, failure);
    },
    onFailed: failures.subscribe,
  };
}
