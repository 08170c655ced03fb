import { Linking } from 'react-native';

/** The same by LINE's own page, which passes it on to the app where there is one. */
export const shareByLine = (text: string): Promise<boolean> =>
  Linking.openURL(`https://line.me/R/share?text=${encodeURIComponent(text)}`).then(
    () => true,
    () => false,
  );
