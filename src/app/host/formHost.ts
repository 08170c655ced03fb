import type { FormHost, FormKeys } from '@/navigation/useOwnForm';
import { segments, withValueAt } from '@/store/kit/forms';
import type { RootState } from '@/store/kit/types';
import { closePopups } from '../popups';
import type { Host } from './createHost';
import { allScreens, topOf } from './layers';
import { recreateScreen, type ScreenInstance } from './screenInstance';

/** What `useSave` and `useOwnForm` need of the host, for one screen or sheet. */
export function createFormHost(host: Host, screen: ScreenInstance): FormHost {
  const { actions, getState } = host.store;
  const isOverlay = () => host.get().overlays.includes(screen);
  const isOpen = () => isOverlay() || allScreens(host.get().layers).includes(screen);
  const isInView = () => isOverlay() || topOf(host.get().layers) === screen;

  /** Puts `paths` back as they are in `state`, and stores `error` under the root key of the form's first key. */
  function restoreWithError(paths: readonly string[], keys: FormKeys, state: RootState, error: unknown) {
    const errorPath = [segments(keys[0])[0]!, 'error'];
    host.forms.restore([...paths, errorPath.join('.')], withValueAt(state, errorPath, error) as RootState);
  }

  /** The last of these screens with the earlier steps of its form, but without another form that it was opened from. */
  function ownSteps(screens: readonly ScreenInstance[], keys: FormKeys) {
    const rootsOf = (paths: readonly string[]) => paths.map((path) => segments(path)[0]);
    const isOwn = screens.map((it) => {
      const roots = rootsOf(host.forms.keysOf(it));
      return roots.length ? rootsOf(keys).some((root) => roots.includes(root)) : undefined;
    });
    return screens.slice(isOwn.lastIndexOf(false, isOwn.indexOf(true)) + 1);
  }

  return {
    isRestored: !!screen.isRestored,
    setCover: screen.cover.set,
    isCovered: () => !!screen.cover.get(),
    ownKeys: (keys) => host.forms.ownKeys(screen, keys),
    isOpen,
    isInView,
    keepSaved: () => host.forms.keepSaved(screen),
    showError: (keys, error) => restoreWithError([], keys, getState(), error),
    openOver: (open, only) => host.forms.interrupt(() => void open(), only),
    comeBack: () => host.popTo(screen.key),
    close: () => (isOverlay() ? host.dismissOverlay(screen.key) : host.pop(screen.key)),

    whenInView(run) {
      if (isInView()) return void run();
      if (!isOpen()) return;
      const unwatch = host.watch(() => {
        if (isOpen() && !isInView()) return;
        unwatch();
        if (isOpen()) void Promise.resolve().then(run); // after the other listeners have seen this change
      });
    },

    rememberScreen(keys) {
      const sent = getState();
      const teamId = sent.currentTeam.id;
      const wasOverlay = isOverlay();
      const modal = host.get().layers.modals.find(({ screens }) => screens.includes(screen));
      const screens = modal ? ownSteps(modal.screens.slice(0, modal.screens.indexOf(screen) + 1), keys) : [screen];
      if (modal && screens[0] !== modal.screens[0])
        screens[0] = { ...screens[0]!, options: { left: ['close'], ...screens[0]!.options } };
      const show = () => {
        const [first, ...others] = screens.map(recreateScreen) as [ScreenInstance, ...ScreenInstance[]];
        if (wasOverlay) host.showOverlay(first);
        else if (modal) host.showModal(first, first.options);
        else host.push('', first);
        if (others.length) host.push(first.key, ...others);
      };
      return (error) => {
        if (teamId && teamId !== getState().currentTeam.id) {
          const team = getState().myTeams.data.find(({ id }) => id === teamId);
          if (!team) return; // the user has left it
          void actions.setCurrentTeamIfNeeded(team);
        }
        closePopups(host);
        host.forms.interrupt(() => {
          restoreWithError(keys, keys, sent, error);
          show();
        });
      };
    },
  };
}
