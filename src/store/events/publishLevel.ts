import type { PublishLevel } from '@/api/records';
import { storage } from '@/api/storage';

const key = (teamId?: number, userId?: number) => `${teamId}-${userId}-EventDefaultPublishLevel`;

/** The user's last choice in this team, which new events start with. */
export const chosenLevel = {
  get: async (teamId?: number, userId?: number) => (await storage.get<PublishLevel>(key(teamId, userId))) ?? 'fan',
  save: (level: PublishLevel, teamId?: number, userId?: number) => storage.save(key(teamId, userId), level),
};
