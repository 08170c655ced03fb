// A sign-out may wait for saves. Whoever closes the app meanwhile is signed out at its next start.
import { storage } from '@/api/storage';
import { holdLock, isHeldByOtherTab } from '@/platform/tabLock';
import { shortId } from '@/utils/ids';

const STORAGE_KEY = 'loggingOut';
/** Each tab of a browser is a run of the app, as is each start on a phone. */
const ownRun = shortId();

export const forgetUnfinishedLogout = () => storage.delete(STORAGE_KEY);

/** Returns the function that ends it. */
export function noteLogout(): () => void {
  const unlock = holdLock(ownRun);
  void storage.save(STORAGE_KEY, ownRun);
  return () => {
    void forgetUnfinishedLogout();
    unlock();
  };
}

/** Whether the app was closed while it was signing its user out. */
export async function isLogoutUnfinished(): Promise<boolean> {
  const run = await storage.get<string>(STORAGE_KEY);
  return !!run && run !== ownRun && !(await isHeldByOtherTab(run));
}
