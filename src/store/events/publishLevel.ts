import type { ContentPublicLevel } from '@/api/records';
import { storage } from '@/api/storage';

const key = (teamId?: number, userId?: number) => `${teamId}-${userId}-EventDefaultPublishLevel`;

/** The user's last choice in this team, which new events start with. */
export const storedPublishLevel = {
  get: async (teamId?: number, userId?: number) =>
    (await storage.get<ContentPublicLevel>(key(teamId, userId))) ?? 'fan',
  save: (level: ContentPublicLevel, teamId?: number, userId?: number) => storage.save(key(teamId, userId), level),
};
