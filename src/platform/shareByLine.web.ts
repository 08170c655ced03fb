import { Linking } from 'react-native';

/** Uses LINE's share page, which hands over to the app if it is installed. */
export const shareByLine = (text: string): Promise<boolean> =>
  Linking.openURL(`https://line.me/R/share?text=${encodeURIComponent(text)}`).then(
    () => true,
    () => false,
  );
