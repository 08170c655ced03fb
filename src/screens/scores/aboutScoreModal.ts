import { storage } from '@/api/storage';
import type { Actions } from '@/store/kit/types';

const KEY = 'launchScore';

/** Opens the introduction until the user has once gone past it on this device. */
export async function showAboutScoreModalIfNeeded(actions: Actions) {
  const launch = await storage.get<{ forTheFirstTime: boolean }>(KEY);
  if (!launch || launch.forTheFirstTime) actions.setAboutScoreModalVisible(true);
}

export const markAboutScoreModalSeen = () => storage.save(KEY, { forTheFirstTime: false });
