import { storage } from '@/api/storage';
import type { ChatChange } from './chatOutbox';

export const STORAGE_KEY = 'chatOutbox';
/** By user, and by the run of the app in which they were made. Each tab of a browser is a run. */
export type StoredChanges = Record<number, Record<string, ChatChange[]>>;

/** Keeps the user's unsent changes on the device. `app/keepChatOutbox.ts` sends those of runs that have ended. */
export const storeChanges = (userId: number, run: string, changes: ChatChange[]) =>
  storage.update<StoredChanges>(STORAGE_KEY, (all) => ({ ...all, [userId]: { ...all?.[userId], [run]: changes } }));
