import { addEventListener, getInitialURL } from 'expo-linking';

/** Takes the links that the system hands to the app: first the one that opened it, if one did. */
export function onLink(take: (url: string) => void) {
  getInitialURL().then(
    (url) => url && take(url),
    () => {},
  );
  const subscription = addEventListener('url', ({ url }) => take(url));
  return () => subscription.remove();
}
