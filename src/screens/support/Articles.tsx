/*
 * Shows the help centre as a web page inside the app and ties the top bar to it. The menu opens
 * the same address outside this page or shows the user's tickets, and on Android the bar's back
 * handler acts on the web page through a shared ref.
 */
import { useRef } from 'react';
import { Platform } from 'react-native';
import { openMenu } from '@/components/menus/menu';
import { appConfig } from '@/config/appConfig';
import { locale, t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { openPage } from '@/platform/openPage';
import type { WebPageHandle } from '@/platform/WebPage';
import { RetryableWebPage } from './RetryableWebPage';

/** The help centre in the app's language. Its menu leads to the user's tickets. */
export const Articles: Screen = ({ navigator }) => {
  const page = useRef<WebPageHandle>(null);
  // English needs the regional form "en-us" in the path; any other language code is used
  // unchanged, so "fr" gives "hc/fr".
  const url = `${appConfig.zendeskURL}hc/${locale.language === 'en' ? 'en-us' : locale.language}`;
  // Neither call is awaited, so logging the tap can't hold up the modal.
  const openTickets = () => {
    void navigator.showModal('myTickets');
    void addUserActivity('help', 'Zendesk/menu/MenuOption', 'InquiryHistory', ActionType.Tap);
  };
  useTopBar({
    onPressMenu: () =>
      openMenu([
        { label: 'zendeskMenu.openInBrowser', icon: 'open-in-new', action: () => openPage(url) },
        { label: 'zendeskMenu.inquiry', icon: 'FontAwesome:question-circle', action: openTickets },
      ]),
    // Android's back button goes through the visited pages; only the close button leaves.
    ...(Platform.OS === 'android' && { onPressBack: () => page.current?.goBack() }),
  });
  // The ref is passed on to the web page with the other props. Without it `goBack` would have
  // nothing to act on and the optional call would do nothing.
  return <RetryableWebPage ref={page} url={url} name={t('support')} hasHistoryGestures />;
};
