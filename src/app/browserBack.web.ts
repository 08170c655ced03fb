// One spare history entry stands above the page while there is something to go back to. It is never taken away by
// program: history.back() is asynchronous, and a push that comes before its popstate ends with the user thrown off the page.
import { back, canGoBack, on } from './nav';
export function browserBack(): () => void {
  let armed = window.history.state?.nav === 1;
  const arm = () => {
    if (!armed && canGoBack()) {
      armed = true;
      window.history.pushState({ nav: 1 }, '');
    }
  };
  const onPop = () => {
    armed = false;
    if (back()) arm();
    else window.history.back();
  };
  window.addEventListener('popstate', onPop);
  const off = [on('appear', arm), on('drawer', arm)];
  return () => {
    off.forEach((f) => f());
    window.removeEventListener('popstate', onPop);
  };
}
