import type { PublishLevel } from '@/api/records';
import { storage } from '@/api/storage';

const key = (teamId?: number, userId?: number) => `${teamId}-${userId}-EventDefaultPublishLevel`;

/** What the user chose last in this team, for the next new event. */
export const chosenLevel = {
  get: async (teamId?: number, userId?: number) => (await storage.get<PublishLevel>(key(teamId, userId))) ?? 'fan',
  save: (level: PublishLevel, teamId?: number, userId?: number) => storage.save(key(teamId, userId), level),
};
