// The browser's back and forward buttons. The page has three history entries and stays on the middle one, so a move to
// either side means that a button was pressed: the app navigates, and the page returns to the middle. Opening and
// closing screens never touches the history, because the browser applies such changes late, and a press in between
// could leave the page.
import type { Host, HostState } from './createHost';

const middle = { side: 'middle' };
const ahead = { side: 'ahead' };

/** Closes an open dialog or menu, as the Escape key does. */
function closeDialog() {
  const isOpen = document.querySelector('[aria-modal="true"]') !== null;
  if (isOpen) document.dispatchEvent(new KeyboardEvent('keyup', { key: 'Escape' }));
  return isOpen;
}

export function handleBrowserBack(host: Host) {
  /** For the forward button: the layers after and before each press of back. */
  let closed: { at: HostState['layers']; before: HostState['layers'] }[] = [];
  let hasEntries = history.state?.side === middle.side; // true after a reload

  /**
   * Waits until there is a screen to go back from: browsers skip history entries that were added without a user
   * gesture.
   */
  const addEntries = () => {
    if (hasEntries || !host.canGoBack()) return;
    hasEntries = true;
    history.pushState(middle, '');
    history.pushState(ahead, '');
    history.back();
  };

  function back() {
    if (closeDialog()) return history.forward();
    const before = host.get().layers;
    const form = host.formStart();
    if (!host.back()) {
      hasEntries = false;
      return history.back(); // leaves the app
    }
    const at = host.get().layers;
    // A closed modal isn't reopened, because its form has been cleared, nor a form with input: "Continue" does that.
    const isLeft = !!form && !!host.forms.editOf(form);
    if (closed.at(-1)?.at !== before) closed = []; // something else was opened since, so nothing leads forward to them
    if (at !== before && at.modals.length === before.modals.length && !isLeft) closed.push({ at, before });
    history.forward();
  }
  function forward() {
    const last = closed.pop();
    if (last?.at === host.get().layers) host.restore(last.before);
    else closed = [];
    history.back();
  }
  const handlePopState = ({ state }: PopStateEvent) => {
    if (state?.side === ahead.side) forward();
    else if (state?.side !== middle.side) back();
  };

  window.addEventListener('popstate', handlePopState);
  const unwatch = host.watch(addEntries);
  /** The forms to sign in with are steps of one screen. They have a way back once they have drawn. */
  const followSteps = () => void setTimeout(addEntries);
  host.store.subscribeKey('auth', followSteps);
  return () => {
    window.removeEventListener('popstate', handlePopState);
    unwatch();
    host.store.unsubscribeKey('auth', followSteps);
  };
}
