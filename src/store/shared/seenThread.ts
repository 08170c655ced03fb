import dayjs from 'dayjs';
import { storage } from '@/api/storage';
import { currentDate } from '@/utils/dates';

/** When the user last looked at a thread, kept on the phone under this key and the id of what it is about. */
export const seenThread = (key: string) => ({
  look: (id: number | string) => storage.save(key + id, currentDate()),
  /** Whether its newest comment came after that look, which is known to the second. */
  hasNews: async (id: number | string, newest?: { createdAt: string }): Promise<boolean> => {
    const seen = await storage.get<string>(key + id).catch(() => undefined);
    return newest !== undefined && (!seen || dayjs(newest.createdAt).isAfter(seen, 'second'));
  },
});
