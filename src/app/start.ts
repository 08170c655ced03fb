import { loadTranslations } from '@/i18n/t';
import { iconsReady } from '@/img/icons/iconSets';
import { initAnalytics } from '@/platform/analytics';
import { deviceLanguage } from '@/platform/language';
import { configureStore } from '@/store';
import type { Actions } from '@/store/kit/types';
import { createHost, type Host } from './host/createHost';
import { navigatorOf } from './host/navigator';
import { showRoot } from './layouts';
import { listen } from './listeners';
import { followSession } from './session';

/** Gives the app's host once it can be drawn: with texts, theme and icons. */
export async function start(): Promise<Host> {
  const store = configureStore();
  await Promise.all([loadTranslations(deviceLanguage()), store.actions.loadTheme(), iconsReady]);
  const host = createHost(store);
  showRoot(host);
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
