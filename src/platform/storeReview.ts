import dayjs from 'dayjs';
import { isAvailableAsync, requestReview } from 'expo-store-review';
import { storage } from '@/api/storage';
import { ActionType, addUserActivity } from './analytics';

interface Callbacks {
  success?: () => void;
  failure?: () => void;
  error?: () => void;
}
/** Shows the system's review prompt. The callbacks tell whether it was available. */
export async function showStoreReviewDialog({ success, failure, error }: Callbacks = {}): Promise<boolean> {
  try {
    const isAvailable = await isAvailableAsync();
    if (isAvailable) await requestReview();
    (isAvailable ? success : failure)?.();
    return isAvailable;
  } catch {
    error?.();
    return false;
  }
}

interface Team {
  sportId?: number;
  gender?: string;
  ageGroup?: string;
}
export function sendShowAppReviewActivity(screen: string, component: string, team: Team, user: { id?: number | null }) {
  const { sportId, gender, ageGroup } = team;
  const result = { team: { userId: user.id, sportId, gender, ageGroup } };
  void addUserActivity(screen, component, '', ActionType.ShowAppReview, result);
}

const REVIEW_COOLDOWN_MONTHS = 4;

interface ReviewRecord {
  counts: Record<string, number>;
  shownAt?: string;
}
/**
 * Call this after something went well. It counts the occasions, and asks for a store review if this is a good one:
 * `askForReview('createdEvent', { screen: 'event', team, user, isGoodTime: (count) => count > 1 })`.
 */
export async function askForReview(
  action: string,
  asked: {
    screen: string;
    component?: string;
    team: Team;
    user: { id?: number | null };
    isGoodTime?: (count: number) => boolean;
  },
): Promise<boolean> {
  const { counts, shownAt } = await storage.update<ReviewRecord>('reviews', (stored) => ({
    ...stored,
    counts: { ...stored?.counts, [action]: (stored?.counts[action] ?? 0) + 1 },
  }));
  if (shownAt && dayjs().diff(shownAt, 'month') < REVIEW_COOLDOWN_MONTHS) return false;
  if (asked.isGoodTime && !asked.isGoodTime(counts[action]!)) return false;
  if (!(await showStoreReviewDialog())) return false;
  await storage.update<ReviewRecord>('reviews', (stored) => ({ counts, ...stored, shownAt: dayjs().format() }));
  sendShowAppReviewActivity(asked.screen, asked.component ?? action, asked.team, asked.user);
  return true;
}
