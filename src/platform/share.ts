import { shareAsync } from 'expo-sharing';
import { Platform, Share } from 'react-native';

/** What somebody sends out of the app. */
export interface Shared {
  text?: string;
  /** A web page. */
  link?: string;
  /** A picture on the phone. */
  picture?: string;
  title?: string;
  /** For apps that have such a line, as mail does. */
  subject?: string;
}

/** How it left the app: a browser without a share sheet copies texts and saves pictures. */
export type Way = 'shared' | 'copied' | 'saved';

/** Opens the phone's share sheet. Gives nothing when the user closed it, or when it couldn't open. */
export async function share({ text = '', link, picture, title, subject }: Shared): Promise<Way | undefined> {
  try {
    if (Platform.OS === 'ios') {
      const { action } = await Share.share({ message: text, url: picture ?? link, title }, { subject });
      return action === Share.dismissedAction ? undefined : 'shared';
    }
    // Android's sheet takes a file or a text.
    if (picture) await shareAsync(picture, { dialogTitle: title, mimeType: 'image/png' });
    else await Share.share({ message: withLink(text, link), title: subject ?? title }, { dialogTitle: title });
    return 'shared';
  } catch {
    return undefined;
  }
}

const withLink = (text: string, link?: string) => [text, link].filter(Boolean).join('\n');
