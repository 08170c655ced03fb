import { Linking } from 'react-native';

/** Opens LINE with a text to send; tells whether it is there. */
export const shareByLine = (text: string): Promise<boolean> =>
  Linking.openURL(`line://msg/text/${encodeURIComponent(text)}`).then(
    () => true,
    () => false,
  );
