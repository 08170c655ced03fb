import { Linking } from 'react-native';

/**
 * Opens an address in the browser, or in the app that it belongs to. One that nothing can open does nothing.
 * It doesn't ask `canOpenURL` first, which refuses every scheme that the app's manifest doesn't list.
 */
export async function openPage(url: string) {
  await Linking.openURL(url).catch(() => {});
}

/** Opens an address that came from a server, if it is a web link or a link of this app. Other schemes can run code. */
export async function openServerLink(url?: string | null) {
  if (url && /^(https?|zorpa):\/\//i.test(url)) await openPage(url);
}
