import { setStringAsync } from 'expo-clipboard';
import { formFilePart, savePhoto } from './files';
import type { ShareContent, ShareResult } from './share';

export async function share({ text, link, picture, title }: ShareContent): Promise<ShareResult | undefined> {
  try {
    const files = picture ? [(await formFilePart(picture, 'picture.png', 'image/png')) as File] : undefined;
    const content = { title, text, url: link, files };
    if (navigator.canShare?.(content) && (await openShareSheet(content))) return { method: 'shared' };
    // The text goes first: a download's dialog takes the focus, without which a page may not copy.
    const message = [text, link].filter(Boolean).join('\n');
    const isCopied = !!message && (await setStringAsync(message));
    if (!picture) return isCopied ? { method: 'copied' } : undefined;
    await savePhoto(picture);
    return { method: isCopied ? 'savedAndCopied' : 'saved' };
  } catch {
    return undefined;
  }
}

/** Resolves with false if the browser refuses, as it does when taking the picture has outlasted the user's tap. */
async function openShareSheet(content: ShareData) {
  try {
    await navigator.share(content);
    return true;
  } catch (error) {
    if ((error as Error).name === 'NotAllowedError') return false;
    throw error;
  }
}
