import { Linking } from 'react-native';
import { appConfig } from '@/config/appConfig';

/** What the app links to on our server. The help centre and the ads' pages are there only with the stand-in. */
const ownPages = /^\/((terms|terms_point|privacy)\.html|hc\/[\w/-]+|media\/page\/\w+)$/;

/** Whether an address may be a request to our server. A browser in which the user is signed in sends it in their name. */
function isRequest(url: string) {
  try {
    const { host, pathname } = new URL(url);
    return host === appConfig.domain && !ownPages.test(pathname);
  } catch {
    return false;
  }
}

let follow = (_url: string) => false;
/** `take` follows a link into this app and returns true. iOS would open it in the browser, and a browser in a new tab. */
export function onOwnLink(take: typeof follow) {
  follow = take;
}

/**
 * Opens an address in the browser, or in the app that it belongs to. One that nothing can open does nothing, like one that
 * would make a request: others may have written it.
 * It doesn't ask `canOpenURL` first, which refuses every scheme that the app's manifest doesn't list.
 */
export async function openPage(url: string) {
  if (!follow(url) && !isRequest(url)) await Linking.openURL(url).catch(() => {});
}

/** Opens an address that came from a server, if it is a web link or a link of this app. Other schemes can run code. */
export async function openServerLink(url?: string | null) {
  if (url && /^(https?|zorpa):\/\//i.test(url)) await openPage(url);
}
