import { Share } from 'react-native';

/** What somebody sends out of the app. */
export interface ShareContent {
  text?: string;
  /** A web page. */
  link?: string;
  /** A picture on the phone. */
  picture?: string;
  title?: string;
  /** For apps that have such a line, as mail does. */
  subject?: string;
}

export interface ShareResult {
  /** A browser without a share sheet copies texts and saves pictures. */
  method: 'shared' | 'copied' | 'saved' | 'savedAndCopied';
  /** The app or activity that the user chose, where the system reports it. */
  target?: string;
}

/** Opens the share sheet (this file is iOS's). Resolves with nothing when it was dismissed or couldn't open. */
export async function share({
  text = '',
  link,
  picture,
  title,
  subject,
}: ShareContent): Promise<ShareResult | undefined> {
  // The sheet takes one address: beside a picture, the link goes into the text.
  const message = picture ? [text, link].filter(Boolean).join('\n') : text;
  try {
    const result = await Share.share({ message, url: picture || link || undefined, title }, { subject });
    if (result.action === Share.dismissedAction) return undefined;
    return { method: 'shared', target: result.activityType ?? undefined };
  } catch {
    return undefined;
  }
}
