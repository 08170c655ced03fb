import { storage } from '@/api/storage';
import { appConfig } from '@/config/appConfig';
import { appConstants } from '@/config/appConstants';
import { logMissingSetting } from '@/config/logMissingSetting';
import { uuid } from '@/utils/ids';
import { displayName } from './device';

// Activity records: what users do in the app. They are stored on the device and sent in batches.

export const ActionType = {
  None: 'none',
  Tap: 'tap',
  Scroll: 'scroll',
  NextScene: 'nextScene',
  BackScene: 'backScene',
  ChangeTab: 'changeTab',
  CloseApp: 'closeApp',
  ShowAppReview: 'showAppReview',
} as const;
export type ActionType = (typeof ActionType)[keyof typeof ActionType];

const STORAGE_KEY = 'userActivity';
const BATCH_SIZE = 10;
/** While the server can't be reached, only this many of the newest are kept. */
const MAX_STORED = 200;

let isOn = false;
let addedSinceFlush = 0;
const identity: { userId?: number | null; teamId?: number | null } = {};

export function initAnalytics() {
  isOn = !!appConfig.KolvaneAnalyticsAPI;
  if (!isOn) logMissingSetting('User activity', 'EXPO_PUBLIC_ANALYTICS_HOST');
}
export const setAnalyticsUserId = (id?: number | null) => {
  identity.userId = id;
};
export const setAnalyticsTeamId = (id?: number | null) => {
  identity.teamId = id;
};

/** Records a user action. It never rejects, and needn't be awaited. */
export async function addUserActivity(
  screen = '',
  component = '',
  target = '',
  action: ActionType | '' = '',
  result: string | object = '',
  referral = true,
): Promise<void> {
  if (!isOn) return;
  const record = { actionId: uuid(), screen, target, action, result, component, referral, ...identity, at: Date.now() };
  const waiting = await storage.update<object[]>(STORAGE_KEY, (list = []) => [...list, record].slice(-MAX_STORED));
  // While the server can't be reached, it is tried again at every tenth record.
  if (waiting.length === BATCH_SIZE || ++addedSinceFlush >= BATCH_SIZE) void flushUserActivity();
}

let sending: Promise<void> | undefined;
/** Sends the stored records. Those that fail go with the next batch. */
export function flushUserActivity(): Promise<void> {
  addedSinceFlush = 0;
  sending ??= send()
    .catch(() => {})
    .finally(() => {
      sending = undefined;
    });
  return sending;
}

async function send() {
  const records = (await storage.get<object[]>(STORAGE_KEY)) ?? [];
  if (!appConfig.KolvaneAnalyticsAPI || !records.length) return;
  const reply = await fetch(appConfig.KolvaneAnalyticsAPI, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ appName: displayName, records }),
    signal: AbortSignal.timeout(appConstants.TIMEOUT),
  });
  if (reply.ok)
    await storage.update<object[]>(STORAGE_KEY, (list = []) => list.filter((record) => !records.includes(record)));
}
