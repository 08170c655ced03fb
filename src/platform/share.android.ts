// React Native's own Share sends no picture on Android, and reports a dismissed sheet as a completed share.
import { File, Paths } from 'expo-file-system';
import Share from 'react-native-share';
import type { ShareContent, ShareResult } from './share';

export async function share({ text, link, picture, title, subject }: ShareContent): Promise<ShareResult | undefined> {
  try {
    const { success, message } = await Share.open({
      message: [text, link].filter(Boolean).join('\n'),
      title,
      subject,
      ...(picture && { url: await inInternalCache(picture) }),
      failOnCancel: false,
    });
    if (!success) return undefined;
    // The message is the chosen component, as "package/activity", or else a word like "OK".
    return { method: 'shared', target: message?.includes('/') ? message : undefined };
  } catch {
    return undefined;
  }
}

/** The package can only hand out files of the internal cache, and a captured view may lie in the external one. */
async function inInternalCache(uri: string) {
  if (uri.startsWith(Paths.cache.uri)) return uri;
  const copy = new File(Paths.cache, Paths.basename(uri));
  await new File(uri).copy(copy, { overwrite: true });
  return copy.uri;
}
