import { addEventListener, getInitialURL } from 'expo-linking';

/** Calls back with each link that the system hands to the app, starting with the one that opened it. */
export function onLink(take: (url: string) => void) {
  getInitialURL().then(
    (url) => url && take(url),
    () => {},
  );
  const subscription = addEventListener('url', ({ url }) => take(url));
  return () => subscription.remove();
}
