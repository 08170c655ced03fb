import { appConstants } from '@/config/appConstants';

/** Tries until it succeeds. For the texts and icons: a browser fetches them, and no page is of use without them. */
export async function untilLoaded<T>(load: () => Promise<T>): Promise<T> {
  for (let delay: number = appConstants.RELOAD_DELAY; ; delay = Math.min(2 * delay, appConstants.MAX_RELOAD_DELAY)) {
    try {
      return await load();
    } catch {
      await new Promise((done) => setTimeout(done, delay));
    }
  }
}
