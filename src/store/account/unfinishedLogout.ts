// A sign-out may wait for saves. Whoever closes the app meanwhile is signed out at its next start.
import { storage } from '@/api/storage';
import { hasEnded, ownRun } from '@/platform/appRun';

const STORAGE_KEY = 'loggingOut';

export const noteLogout = () => storage.save(STORAGE_KEY, ownRun);
export const forgetUnfinishedLogout = () => storage.delete(STORAGE_KEY);

/** Whether the app was closed while it was signing its user out. */
export async function isLogoutUnfinished(): Promise<boolean> {
  const run = await storage.get<string>(STORAGE_KEY);
  return !!run && hasEnded(run);
}
