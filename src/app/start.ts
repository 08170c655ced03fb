import { loadTranslations } from '@/i18n/t';
import '@/img/icons/iconSets'; // begins to load its fonts: each icon is drawn when its own has come
import { initAnalytics } from '@/platform/analytics';
import { deviceLanguage } from '@/platform/language';
import { configureStore } from '@/store';
import type { Actions } from '@/store/kit/types';
import { createHost, type Host } from './host/createHost';
import { navigatorOf } from './host/navigator';
import { showRoot } from './layouts';
import { listen } from './listeners';
import { closePopupsWithTheirScreens, showFailures } from './popups';
import { loadSoon } from './screens';
import { followSession } from './session';

/** Gives the app's host once it can be drawn: with texts and theme. */
export async function start(): Promise<Host> {
  // These load while the store is made.
  const needed = Promise.all([loadTranslations(deviceLanguage()), loadSoon('Root')]);
  const store = configureStore();
  await Promise.all([needed, store.actions.loadTheme()]);
  const host = createHost(store);
  showRoot(host);
  closePopupsWithTheirScreens(host);
  showFailures(host);
  followSession(host);
  listen(host);
  begin(store.actions);
  void loadSoon('Feed'); // most starts lead there; its code loads while the user and the teams do
  if (__DEV__) inspect(host);
  return host;
}

/** Who the user is, and what they have seen already. */
function begin(actions: Actions) {
  initAnalytics();
  void actions.launchApp();
  void actions.fetchMeIfNeeded();
  void actions.getShownCircleAnimation();
  void actions.getShownBadges();
  void actions.getShownMatchOfferTutorial();
  void actions.getIsShowedEventPublishSettingPop();
}

/** For the developer's console and for pictures: `app.actions.…`, `app.navigator.push('teamSettings')`. */
const inspect = (host: Host) => Object.assign(globalThis, { app: { ...host.store, navigator: navigatorOf(host) } });
