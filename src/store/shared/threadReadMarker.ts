import dayjs from 'dayjs';
import { storage } from '@/api/storage';
import { currentDate } from '@/utils/dates';

/** Stores when the user last opened a comment thread, under `key` plus the id of the thread's record. */
export const threadReadMarker = (key: string) => ({
  markRead: (id: number | string) => storage.save(key + id, currentDate()),
  /** Whether the newest comment was written after that. The stored time has whole seconds only. */
  hasUnread: async (id: number | string, newest?: { createdAt: string }): Promise<boolean> => {
    const seen = await storage.get<string>(key + id).catch(() => undefined);
    return newest !== undefined && (!seen || dayjs(newest.createdAt).isAfter(seen, 'second'));
  },
});
