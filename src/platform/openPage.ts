import { Linking } from 'react-native';

/**
 * Opens an address in the browser, or in the app that it belongs to. One that nothing can open does nothing.
 * It doesn't ask `canOpenURL` first, which refuses every scheme that the app's manifest doesn't list.
 */
export async function openPage(url: string) {
  await Linking.openURL(url).catch(() => {});
}
