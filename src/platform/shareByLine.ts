import { Linking } from 'react-native';

/** Opens LINE with a text to send. Resolves with false if LINE isn't installed. */
export const shareByLine = (text: string): Promise<boolean> =>
  Linking.openURL(`line://msg/text/${encodeURIComponent(text)}`).then(
    () => true,
    () => false,
  );
