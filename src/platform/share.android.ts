// React Native's own Share sends no picture on Android, and reports a dismissed sheet as a completed share.
import { File, Paths } from 'expo-file-system';
import Share from 'react-native-share';
import type { ShareContent, ShareResult } from './share';

/**
 * Resolves with a result only when the chosen app confirms the share. Many finish without a result, which can't be told
 * from a dismissed sheet, so nothing but statistics may depend on it. Version 12.3 gives no target: it sends the
 * chooser's report to a receiver that no manifest declares, in an immutable intent that can't carry the chosen app.
 */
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
    // Once the package reports the chosen app, the message is its component, as "package/activity".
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
