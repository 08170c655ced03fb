import { Linking } from 'react-native';

/** Opens an address in the browser, or in the app that it belongs to. One that nothing can open does nothing. */
export async function openPage(url: string) {
  if (await Linking.canOpenURL(url).catch(() => false)) await Linking.openURL(url).catch(() => {});
}
