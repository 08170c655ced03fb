import { loadTranslations } from '@/i18n/t';
import { reportCrash } from '@/platform/reportCrash';
import '@/img/icons/iconSets'; // starts loading the icon fonts; each icon appears when its font has loaded
import { initAnalytics } from '@/platform/analytics';
import { deviceLanguage } from '@/platform/language';
import { configureStore } from '@/store';
import { requestSession } from '@/store/account/session';
import type { Actions } from '@/store/kit/types';
import { createHost, type Host } from './host/createHost';
import { createNavigator } from './host/navigator';
import { showRoot } from './layouts';
import { keepLeftForms } from './leftForms';
import { startListeners } from './listeners';
import { preloadScreen } from './loadScreen';
import { closePopupsWithTheirScreens, showWrites, tellLostMembership } from './popups';
import { followSession, watchOtherTabs } from './session';

/** Resolves with the host once texts and theme are loaded. */
export const start = (): Promise<Host> =>
  createApp().catch(async (error) => {
    await reportCrash(error); // React rethrows it while rendering, which bypasses the phones' global error handler
    throw error;
  });

async function createApp(): Promise<Host> {
  // All these are under way while the store is created.
  const texts = loadTranslations(deviceLanguage());
  const session = requestSession();
  const needed = Promise.all([texts, preloadScreen('Root')]);
  const store = configureStore();
  await Promise.all([needed, store.actions.loadTheme()]);
  const host = createHost(store);
  showRoot(host);
  closePopupsWithTheirScreens(host);
  showWrites(host);
  tellLostMembership(host);
  keepLeftForms(host);
  followSession(host);
  watchOtherTabs(host);
  startListeners(host);
  loadUser(store.actions, session);
  void preloadScreen('Feed'); // most starts lead there, and the user's reply takes a while
  if (__DEV__) exposeForConsole(host);
  return host;
}

/** Loads the user, and which guides they have seen. */
function loadUser(actions: Actions, session: ReturnType<typeof requestSession>) {
  initAnalytics();
  void actions.launchApp();
  void actions.fetchMe(session);
  void actions.getShownCircleAnimation();
  void actions.getShownBadges();
  void actions.getIsShowedEventPublishSettingPop();
}

/** For the developer console and screenshots: `app.actions.…`, `app.navigator.push('teamSettings')`. */
const exposeForConsole = (host: Host) =>
  Object.assign(globalThis, { app: { ...host.store, navigator: createNavigator(host) } });
