import { setStringAsync } from 'expo-clipboard';
import { formFilePart, savePhoto } from './files';
import type { ShareContent, ShareResult } from './share';

export async function share({ text, link, picture, title }: ShareContent): Promise<ShareResult | undefined> {
  try {
    const files = picture ? [(await formFilePart(picture, 'picture.png', 'image/png')) as File] : undefined;
    const content = { title, text, url: link, files };
    if (navigator.canShare?.(content)) {
      await navigator.share(content);
      return { method: 'shared' };
    }
    if (picture) {
      await savePhoto(picture);
      return { method: 'saved' };
    }
    await setStringAsync([text, link].filter(Boolean).join('\n'));
    return { method: 'copied' };
  } catch {
    return undefined;
  }
}
