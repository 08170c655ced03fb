/*
 * Gives the form hooks of one screen their access to the host. The functions read the host's state
 * at the moment of the call, and much of the work goes on to `host.forms`. Two variables last
 * between calls: `steps`, the screens that last made up the form, and `sent`, the store that a
 * refusal is reported with.
 */
import type { FormHost, FormKeys } from '@/navigation/useOwnForm';
import { segments } from '@/store/kit/forms';
import type { RootState } from '@/store/kit/types';
import type { Host } from './createHost';
import { hasForm } from './hasForm';
import { pathOf, topOf } from './layers';
import { reopenForm } from './reopenForm';
import { asOpenNow, type ScreenInstance } from './screenInstance';
import { isOpenIn, whenInView } from './whenInView';

/**
 * Paths are compared by their first segment alone, so two that differ only further on count as the
 * same form.
 */
const rootsOf = (paths: readonly string[]) => paths.map((path) => segments(path)[0]!);

/** What `useSave` and `useOwnForm` need of the host, for one screen or sheet. */
export function createFormHost(host: Host, screen: ScreenInstance): FormHost {
  const { getState } = host.store;
  /** The store when the form was last saved. */
  let sent: RootState | undefined;
  const isOverlay = () => host.get().overlays.includes(screen);
  const isOpen = () => isOpenIn(host.get(), screen);
  const isInView = (it: ScreenInstance) => host.get().overlays.includes(it) || topOf(host.get().layers) === it;

  /** The last of these screens with the earlier steps of its form, but without another form that it was opened from. */
  function ownSteps(screens: readonly ScreenInstance[], keys: FormKeys) {
    // True shares a root with `keys`, false holds another form, and undefined has no keys, so it
    // can't mark a border.
    const isOwn = screens.map((it) => {
      const roots = rootsOf(it.form.keys);
      return roots.length ? rootsOf(keys).some((root) => roots.includes(root)) : undefined;
    });
    // Cuts after the nearest other form before the first own screen: [false, undefined, true]
    // gives 0 + 1, so the screen without keys stays. If there is no other form, -1 + 1 keeps them
    // all.
    return screens.slice(isOwn.lastIndexOf(false, isOwn.indexOf(true)) + 1);
  }

  let steps: readonly ScreenInstance[] = [screen];
  /** The steps of its form. Once its user has gone back, this screen isn't among them. */
  function stepsNow() {
    // The search runs from the end, so this screen is tried before the steps known so far. If none
    // is open, the last known steps stay.
    const open = [...steps, screen].map(asOpenNow).findLast((it) => isOpenIn(host.get(), it));
    if (open) steps = host.forms.stepsSavedWith(open);
    return steps;
  }

  function comeBack() {
    const path = pathOf(host.get().layers);
    if (!path.includes(screen)) return; // its user has closed it meanwhile
    const pickers = host.forms.isInterrupted(screen) ? [] : path.slice(path.indexOf(screen) + 1);
    const picker = pickers.findLast(host.forms.editOf);
    if (!picker) return host.comeBackTo(screen.key);
    // The watch below is set before the press, which may close the picker at once. Its listener
    // runs within `setState`, before the container is synced, so the next round waits for a
    // microtask.
    host.comeBackTo(picker.key);
    // It may have been opened from another one.
    createFormHost(host, picker).whenClosed((isLeaving) => isLeaving || void Promise.resolve().then(comeBack));
    const hasButton = picker.bar.get().right?.some((it) => typeof it === 'object' && !it.disabled);
    if (hasButton) host.press('onPressAction', picker);
  }

  return {
    isRestored: () => !!screen.isRestored,
    hasBegun: () => !!screen.isRestored || screen.form.keys.length > 0,
    setCover: screen.cover.set,
    isSaving: () => screen.cover.get() === 'saving',
    isCovered: () => !!screen.cover.get(),
    ownKeys: (keys, traits) => host.forms.ownKeys(screen, keys, traits),
    getInput: (name) => screen.form.inputs.get(name),
    setInput: (name, value, isFirst) => host.forms.setInput(screen, name, value, isFirst),
    lastShown: screen.form.lastShown,
    addCheck(check) {
      screen.form.checks.add(check);
      return () => screen.form.checks.delete(check);
    },
    passesChecks: () => host.forms.passesChecks(screen),
    isOpen,
    isInView: () => isInView(screen),
    isStepInView: () => stepsNow().some(isInView),
    isInterrupted: () => host.forms.isInterrupted(screen),
    watchEdits: () => host.forms.watchEdits(screen),
    isInDoubt: () => host.forms.isInDoubt(screen),
    fill: host.forms.fill,
    keepSaved: () => host.forms.keepSaved(screen),
    reportFailed: (failure) => host.forms.reportFailed(screen, failure),
    keepUnfinished: () => host.forms.keepUnfinished(screen),
    saves: screen.form.saves,
    refusals: screen.refusals,
    // Without an error, this takes the store as `sent` and clears the refusal. A later error is
    // stored with that snapshot, so what was typed in between doesn't pass for what was refused.
    // Each step holds one refusal per first root.
    setRefusal(keys, error) {
      if (!error) sent = getState();
      const roots = rootsOf(keys);
      const refused = error ? [{ roots, error, input: sent ?? getState() }] : [];
      for (const { refusals } of stepsNow())
        refusals.set([...refusals.get().filter((it) => it.roots[0] !== roots[0]), ...refused]);
    },
    openOver: (open, only) => host.forms.interrupt(() => void open(), only),
    onFailedBefore(report) {
      screen.form.takeFailure = report;
    },
    passOn(failure) {
      const now = asOpenNow(screen);
      if (now === screen) return false;
      now.form.takeFailure?.(failure);
      return true;
    },
    goOnFromLastSave(open) {
      if (isOverlay()) return; // a sheet has no room for a cover
      // Taken at the call, because the callback may run much later. The input is put back before
      // the cover goes and `open` runs.
      const filled = getState();
      host.forms.goOnFromLastSave(screen, (keys) =>
        whenInView(host, screen, isInView, () => {
          host.forms.restore(keys, filled);
          screen.cover.set(undefined);
          open();
        }),
      );
    },
    isOverForm: () => pathOf(host.get().layers).some(hasForm),
    comeBack,
    // `closeSaved` reports the change as leaving, `pop` by itself doesn't. Both leave the screen
    // open if another was pushed over it.
    close() {
      if (isOverlay()) host.dismissOverlay(screen.key);
      else if (screen.form.turnToOther) host.closeSaved(screen.key);
      else host.pop(screen.key);
    },

    whilePicking: (run) => host.forms.whilePicking(screen, run),

    whenInView: (run) => whenInView(host, screen, isInView, run),

    // Runs once, at the latest when the cover is next empty. Unsubscribing first keeps `run` from
    // being called again if it changes the cover.
    whenUncovered(run) {
      if (!screen.cover.get()) return void run();
      const unsubscribe = screen.cover.subscribe(() => {
        if (screen.cover.get()) return;
        unsubscribe();
        run();
      });
    },

    onClosed: (run) => void screen.form.onClosed.push(run),

    // A screen that has closed already counts as not left by its user. The host replaces its state
    // before it tells the listeners, so `isOpen` is up to date here.
    whenClosed(run) {
      if (!isOpen()) return void run(false);
      const unwatch = host.watch((_before, _after, isLeaving) => {
        if (isOpen()) return;
        unwatch();
        run(isLeaving);
      });
    },

    reportSent() {
      screen.form.hasGoneOn = false;
      host.forms.reportSent(screen);
    },

    // Call it while the screen is still open: its place, steps and store are taken now, but
    // `form.keys` only when the returned function runs.
    rememberScreen(keys) {
      const state = getState();
      const wasOverlay = isOverlay();
      const modal = host.get().layers.modals.find(({ screens }) => screens.includes(screen));
      const screens = modal ? ownSteps(modal.screens.slice(0, modal.screens.indexOf(screen) + 1), keys) : [screen];
      // If the modal held A, B and C and the form begins at B, B becomes the first screen and gets
      // a close button, unless its own options set `left`.
      if (modal && screens[0] !== modal.screens[0])
        screens[0] = { ...screens[0]!, options: { left: ['close'], ...screens[0]!.options } };
      const place = wasOverlay ? 'overlay' : modal ? 'modal' : 'stack';
      return () => void reopenForm(host, { screens, place, keys: screen.form.keys, state });
    },
  };
}
