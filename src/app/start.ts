import { loadTranslations } from '@/i18n/t';
import { reportCrash } from '@/platform/crash';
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
export const start = (): Promise<Host> =>
  createApp().catch(async (error) => {
    await reportCrash(error); // React rethrows it while rendering, which bypasses the phones' global error handler
    throw error;
  });

async function createApp(): Promise<Host> {
  // What the first screens need comes while the store is made; most starts lead to the feed.
  const needed = Promise.all([loadTranslations(deviceLanguage()), loadSoon('Root')]);
  void loadSoon('Feed');
  const store = configureStore();
  await Promise.all([needed, store.actions.loadTheme()]);
  const host = createHost(store);
  showRoot(host);
  closePopupsWithTheirScreens(host);
  showFailures(host);
  followSession(host);
  listen(host);
  begin(store.actions);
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
