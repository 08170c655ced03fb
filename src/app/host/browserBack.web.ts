// The browser's back and forward buttons. The page has three history entries, and stands on the middle one: a step to
// either side is a press on a button. The app moves, and the page steps back to the middle. Opening and closing screens
// never touches the history, which the browser changes only later: an own press could come in between and leave the page.
import type { Host, Shown } from './createHost';

const middle = { side: 'middle' };
const ahead = { side: 'ahead' };

/** A dialog or a menu over the app goes as it does at the Escape key. */
function closeDialog() {
  const isOpen = document.querySelector('[aria-modal="true"]') !== null;
  if (isOpen) document.dispatchEvent(new KeyboardEvent('keyup', { key: 'Escape' }));
  return isOpen;
}

export function followBrowser(host: Host) {
  /** What back has closed: where one stood then, and where before. */
  let closed: { at: Shown['layers']; before: Shown['layers'] }[] = [];
  let isSet = history.state?.side === middle.side; // after a reload

  /** Not before there is a way back: browsers pass over entries that came without a touch. */
  const set = () => {
    if (isSet || !host.canGoBack()) return;
    isSet = true;
    history.pushState(middle, '');
    history.pushState(ahead, '');
    history.back();
  };

  function back() {
    if (closeDialog()) return history.forward();
    const before = host.get().layers;
    if (!host.back()) {
      isSet = false;
      return history.back(); // out of the app
    }
    const at = host.get().layers;
    // The form of a closed modal has been cleared: it isn't opened again.
    if (at !== before && at.modals.length === before.modals.length) closed.push({ at, before });
    history.forward();
  }
  function forward() {
    const last = closed.pop();
    if (last?.at === host.get().layers) host.restore(last.before);
    else closed = [];
    history.back();
  }
  const step = ({ state }: PopStateEvent) => {
    if (state?.side === ahead.side) forward();
    else if (state?.side !== middle.side) back();
  };

  window.addEventListener('popstate', step);
  const unwatch = host.watch(set);
  return () => {
    window.removeEventListener('popstate', step);
    unwatch();
  };
}
