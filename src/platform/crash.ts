import { nativeApplicationVersion } from 'expo-application';
import { Platform } from 'react-native';
import { appConfig } from '@/config/appConfig';

/** Milliseconds that a report may hold up the phone's own handling of the crash. */
const PATIENCE = 3000;

const who: { userId?: string; teamId?: string } = {};
export const setUserId = (id?: number | null) => {
  who.userId = id == null ? undefined : String(id);
};
export const setTeamId = (id?: number | null) => {
  who.teamId = id == null ? undefined : String(id);
};

/** Tells the crash service what nobody caught, and who it happened to. */
export async function reportCrash(thrown: unknown): Promise<void> {
  if (!appConfig.crashReports) return;
  const error = thrown instanceof Error ? thrown : new Error(String(thrown || 'Unknown'));
  await fetch(appConfig.crashReports, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({
      name: `App Fatal: ${error.message}`,
      stack: error.stack,
      platform: Platform.OS,
      version: nativeApplicationVersion,
      ...who,
    }),
    signal: AbortSignal.timeout(PATIENCE),
  }).catch(() => {});
}
